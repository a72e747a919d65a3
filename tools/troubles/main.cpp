// Plays a file of steps again and again, each time with half a minute of trouble from another step
// on. Fails if the player gets no explanation or no way back to the lobby, or loses something.
//
//   troubles [--phone] FILE                    every trouble before every step
//   troubles [--phone] FILE TROUBLE [LINE]     one trouble, before every step or the one in LINE
//
// The troubles are offline, lost, silent, maintenance, restarted and wiped: the last two restart
// the server, with its players or without.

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

// All cases, or those of one trouble and one line. Steps for the server are left out: the player
// has no part in them.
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
  std::printf("ok\n");
  return true;
}

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  qputenv("SDL_AUDIODRIVER", "dummy");
  const QGuiApplication application(argc, argv);
  QStringList arguments = QCoreApplication::arguments();
  const bool hasPhone = arguments.removeAll("--phone") > 0;
  if (arguments.size() < 2 || arguments[1].startsWith('-')) {
    std::fprintf(stderr, "Usage: troubles [--phone] FILE [TROUBLE [LINE]]\n");
    return 2;
  }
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
