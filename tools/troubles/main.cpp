// Plays a file of steps again and again, each time with a trouble that begins before another step
// and lasts half a minute. Ends with an error when it leaves the player without a word, a way on or
// something that is his.
// troubles [--phone] FILE           every trouble before every step
// troubles [--phone] FILE TROUBLE [LINE]
//                                   cut, lost, silent or maintenance; before one step

#include <QGuiApplication>
#include <cstdio>

#include "platform/Error.h"
#include "tools/troubles/Day.h"

namespace {

bool survives(const std::vector<driver::Step>& steps, std::size_t at, const Trouble& trouble,
              bool hasPhone) {
  std::printf("%s at line %d: %s: ", trouble.name, steps[at].line, qUtf8Printable(steps[at].words));
  std::fflush(stdout);
  try {
    Day(hasPhone).play(steps, at, trouble);
  } catch (const platform::Error& error) {
    std::printf("%s\n", qUtf8Printable(error.message()));
    return false;
  }
  std::printf("well\n");
  return true;
}

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  QStringList arguments = QCoreApplication::arguments();
  const bool hasPhone = arguments.removeAll("--phone") > 0;
  const QString name = arguments.value(2);
  const int line = arguments.value(3).toInt();
  bool isWell = true;
  try {
    const std::vector<driver::Step> steps = driver::readSteps(arguments.value(1));
    for (const Trouble& trouble : kTroubles) {
      if (!name.isEmpty() && name != trouble.name) continue;
      for (std::size_t at = 0; at < steps.size(); ++at) {
        if (line && line != steps[at].line) continue;
        if (!steps[at].words.startsWith("server")) isWell &= survives(steps, at, trouble, hasPhone);
      }
    }
  } catch (const platform::Error& error) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(error.message()));
    return 2;
  }
  return isWell ? 0 : 1;
}
