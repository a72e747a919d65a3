#pragma once

#include <QCommandLineParser>

#include "platform/Runtime.h"

// What the game and the tools that run it can be told at their start.
class Launch {
 public:
  explicit Launch(const QString& description);

  QCommandLineParser arguments;

  // Ends the program with a message when an argument makes no sense.
  platform::Runtime::Options read();
  // Makes the game and puts it on the stage.
  void start(platform::Runtime& runtime) const;
};
