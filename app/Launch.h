#pragma once

#include <QCommandLineParser>
#include <QSize>

#include "app/simulated/Phone.h"

// The command line of the game, and of the tools that run it.
class Launch {
 public:
  using CreateDocument = std::function<platform::Ref<platform::Container>()>;

  explicit Launch(const QString& description);

  QCommandLineParser arguments;
  // Makes the root object: the game's, unless a tool sets its own.
  CreateDocument createDocument;
  // The size of the screen, unless the arguments name one.
  QSize size{1200, 800};
  // The device's services with `--phone`. They keep their state from run to run.
  const simulated::Phone phone;

  // Reads the arguments. Ends the program with a message if one of them makes no sense.
  platform::Runtime::Options read();
  // Makes the document and puts it on the stage.
  void start(platform::Runtime& runtime) const;
};

// A whole program: shows the document in a window until it ends, and returns the exit code.
int playInWindow(int argc, char** argv, const QString& name, const QString& description,
                 const Launch::CreateDocument& createDocument);
