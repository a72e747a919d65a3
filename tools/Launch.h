#pragma once

#include <QCommandLineParser>
#include <QSize>

#include "tests/doubles/Doubles.h"

// What the game and the tools that run it can be told at their start.
class Launch {
 public:
  using CreateDocument = std::function<platform::Ref<platform::Container>()>;

  explicit Launch(const QString& description);

  QCommandLineParser arguments;
  // The game's, or that of a tool.
  CreateDocument createDocument;
  // Of the screen, unless the arguments have it.
  QSize size{1200, 800};
  // What `--phone` gives the device, run after run.
  const doubles::Doubles phone;

  // Ends the program with a message when an argument makes no sense.
  platform::Runtime::Options read();
  // Makes the document and puts it on the stage.
  void start(platform::Runtime& runtime) const;
};

// A whole program: shows the document in a window until it ends, and gives the exit code.
int playInWindow(int argc, char** argv, const QString& name, const QString& description,
                 const Launch::CreateDocument& createDocument);
