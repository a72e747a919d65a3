// The game in its window.

#include <QGuiApplication>

#include "Launch.h"

int main(int argc, char** argv) {
  // Positions are real pixels of the screen: the system must not scale them.
  if (qEnvironmentVariableIsEmpty("QT_ENABLE_HIGHDPI_SCALING")) {
    qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  }
  const QGuiApplication application(argc, argv);
  QGuiApplication::setApplicationName("der2");
  Launch launch("Der 2, a Big Two card game for four.");
  platform::Runtime runtime(launch.read());
  launch.start(runtime);
  return runtime.run();
}
