// The game in its window.

#include <QGuiApplication>
#include <cstdio>
#include <cstdlib>

#include "Launch.h"
#include "client/setting/GameSettings.h"

namespace {

// Qt ends the program when it finds no screen, with advice that does not help.
void explainNoScreen(QtMsgType type, const QMessageLogContext&, const QString& text) {
  if (type != QtFatalMsg) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(text));
    return;
  }
  std::fputs(
      "The game cannot open its window: no screen answers where DISPLAY or "
      "WAYLAND_DISPLAY points.\n",
      stderr);
  std::_Exit(1);
}

}  // namespace

int main(int argc, char** argv) {
  // Positions are real pixels of the screen: the system must not scale them.
  if (qEnvironmentVariableIsEmpty("QT_ENABLE_HIGHDPI_SCALING")) {
    qputenv("QT_ENABLE_HIGHDPI_SCALING", "0");
  }
  const QtMessageHandler usual = qInstallMessageHandler(explainNoScreen);
  const QGuiApplication application(argc, argv);
  qInstallMessageHandler(usual);
  QGuiApplication::setApplicationName("der2");
  Launch launch("Der 2, a Big Two card game for four.");
  const platform::Runtime::Options options = launch.read();
  launch.phone.store->outcome = launch.phone.network->outcome = "asks";
  int code = 0;
  do {
    platform::Runtime runtime(options);
    launch.start(runtime);
    code = runtime.run();
  } while (code == der2::setting::GameSettings::RESTART);
  return code;
}
