// Plays a file of steps again and again, each time with a trouble that begins before another step
// and lasts half a minute. Ends with an error when it leaves the player without a word, a way on or
// something that is his.
// troubles [--phone] FILE           every trouble before every step
// troubles [--phone] FILE TROUBLE [LINE]
//                                   cut, lost, silent, maintenance, restarted or forgotten (the
//                                   server begins anew, with its players or without); before one
//                                   step

#include <QGuiApplication>
#include <cstdio>

#include "platform/Error.h"
#include "tools/troubles/Day.h"

namespace {

using Steps = std::vector<driver::Step>;

struct Case {
  std::size_t step;
  Trouble trouble;
};

// By the name of the trouble and the step's line, if they are given. What steps tell the server
// goes on behind the player's back.
std::vector<Case> casesOf(const Steps& steps, const QString& name, int line) {
  std::vector<Case> cases;
  for (const Trouble& trouble : kTroubles) {
    if (!name.isEmpty() && name != trouble.name) continue;
    for (std::size_t step = 0; step < steps.size(); ++step) {
      const bool isWanted = !line || line == steps[step].line;
      if (isWanted && !steps[step].words.startsWith("server")) cases.push_back({step, trouble});
    }
  }
  return cases;
}

bool survives(const Steps& steps, const Case& one, bool hasPhone) {
  const auto& [line, words, run] = steps[one.step];
  std::printf("%s at line %d: %s: ", one.trouble.name, line, qUtf8Printable(words));
  std::fflush(stdout);
  try {
    Day(hasPhone).play(steps, one.step, one.trouble);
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
  try {
    const Steps steps = driver::readSteps(arguments.value(1));
    const std::vector<Case> cases = casesOf(steps, arguments.value(2), arguments.value(3).toInt());
    if (cases.empty()) throw platform::Error("There is no such trouble or step");
    bool isWell = true;
    for (const Case& each : cases) isWell &= survives(steps, each, hasPhone);
    return isWell ? 0 : 1;
  } catch (const platform::Error& error) {
    std::fprintf(stderr, "%s\n", qUtf8Printable(error.message()));
    return 2;
  }
}
