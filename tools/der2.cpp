// The game in its window.

#include <QGuiApplication>

#include "Launch.h"
#include "client/setting/GameSettings.h"

int main(int argc, char** argv) {
  // Positions are real pixels of the screen: the system must not scale them.
  if (qEnvironmentVariableIsEmpty("QT_ENABLE_HIGHDPI_SCALING")) {
    qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  }
  const QGuiApplication application(argc, argv);
  QGuiApplication::setApplicationName("der2");
  Launch launch("Der 2, a Big Two card game for four.");
  const platform::Runtime::Options options = launch.read();
  int code = 0;
  do {
    platform::Runtime runtime(options);
    launch.start(runtime);
    code = runtime.run();
  } while (code == der2::setting::GameSettings::RESTART);
  return code;
}
