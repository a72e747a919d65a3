// What a lobby at rest costs the battery: its share of a processor core, and how often it wakes the
// processor, with music and without. The reference is an empty window with the same music.
//
//   rest [PART OF A NAME]

#include <sys/resource.h>

#include <QTemporaryDir>
#include <cstdio>

#include "bench/Offscreen.h"
#include "bench/Server.h"
#include "client/Document.h"
#include "client/common/IMVCActor.h"
#include "client/core/OptionsProxy.h"
#include "platform/Sound.h"
#include "platform/net/Address.h"
#include "tools/driver/Steps.h"

namespace {

// Seconds to measure, and seconds until the sound device has closed.
constexpr double kMeasured = 10;
constexpr double kSettling = 13;

struct Cost {
  double share = 0;  // percent of a core
  double wakeUps = 0;
};

Cost spent() {
  rusage all{};
  getrusage(RUSAGE_SELF, &all);
  const auto seconds = [](const timeval& time) {
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_usec) / 1e6;
  };
  return {100 * (seconds(all.ru_utime) + seconds(all.ru_stime)), static_cast<double>(all.ru_nvcsw)};
}

platform::Runtime::Options optionsFor(const QTemporaryDir& storage) {
  platform::Runtime::Options options;
  options.storage = storage.path();
  options.log = storage.filePath("log");
  return options;
}

// Measures a running application, first with music, then without.
std::array<Cost, 2> measure(platform::Runtime& runtime, const std::function<void()>& endMusic) {
  std::array<Cost, 2> costs;
  double begin = 1;
  for (Cost& cost : costs) {
    platform::after(1000 * begin, platform::callback([&cost] { cost = spent(); }));
    platform::after(
        1000 * (begin + kMeasured), platform::callback([&cost] {
          const Cost now = spent();
          cost = {(now.share - cost.share) / kMeasured, (now.wakeUps - cost.wakeUps) / kMeasured};
        }));
    begin += kMeasured + kSettling;
  }
  platform::after(1000 * (1 + kMeasured) + 1, platform::callback(endMusic));
  platform::after(1000 * begin, platform::callback([&runtime] { runtime.exit(); }));
  runtime.run();
  return costs;
}

std::array<Cost, 2> emptyWindow() {
  const QTemporaryDir storage;
  platform::Runtime runtime(optionsFor(storage));
  const auto music = platform::Sound::of(*platform::readResource("static/sounds/lobby_music.mp3"));
  const auto playing = music->play(0, 100);
  return measure(runtime, [playing] { playing->stop(); });
}

std::array<Cost, 2> lobby() {
  const bench::Server server;
  const QTemporaryDir storage;
  platform::Runtime runtime(optionsFor(storage));
  driver::Driver player(runtime);
  runtime.setDocument(der2::createDocument());
  for (const char* step :
       {"wait text \"GUEST LOGIN\" within 20", "tap text \"GUEST LOGIN\"",
        "wait notification lobbyReady within 20", "wait id tutorial_next_button within 20",
        "send showTutorial to Core", "pass 3"}) {
    driver::parseStep(1, step).run(player);
  }
  return measure(runtime, [] { der2::common::IMVCActor::options()->setMusic(false); });
}

bool report(const char* name, double value, double reference, double limit) {
  const bool holds = value <= limit;
  std::printf("%-52s %12.2f %10.2f %8.2f%s\n", name, value, value / reference, limit,
              holds ? "" : "  too much");
  return holds;
}

constexpr const char* kNames[] = {
    "% of a core, idle lobby with music", "wake-ups per second, idle lobby with music",
    "% of a core, idle lobby without music", "wake-ups per second, idle lobby without music"};

bool measureAll() {
  const auto [heard, silent] = lobby();
  const auto [heardAlone, silentAlone] = emptyWindow();
  // How much processor time music takes depends on the machine, so the first limit is relative to
  // the empty window.
  const bool holds[] = {report(kNames[0], heard.share, heardAlone.share, heardAlone.share + 0.1),
                        report(kNames[1], heard.wakeUps, heardAlone.wakeUps, 30),
                        report(kNames[2], silent.share, silentAlone.share, 0.3),
                        report(kNames[3], silent.wakeUps, silentAlone.wakeUps, 5)};
  return std::ranges::all_of(holds, std::identity());
}

}  // namespace

int main(int argc, char** argv) {
  const QString part = argc > 1 ? argv[1] : "";
  const auto isMeant = [&](const char* name) { return QString(name).contains(part); };
  if (std::ranges::none_of(kNames, isMeant)) return 0;
  QGuiApplication::setQuitOnLastWindowClosed(false);
  return bench::runOffscreen(argc, argv, &measureAll);
}
