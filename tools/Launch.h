#pragma once

#include <QCommandLineParser>

#include "tests/doubles/Doubles.h"

// What the game and the tools that run it can be told at their start.
class Launch {
 public:
  explicit Launch(const QString& description);

  QCommandLineParser arguments;
  // What `--phone` gives the device, run after run.
  const doubles::Doubles phone;

  // Ends the program with a message when an argument makes no sense.
  platform::Runtime::Options read();
  // Makes the game and puts it on the stage.
  void start(platform::Runtime& runtime) const;
};
