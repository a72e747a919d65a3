// Logs in with Facebook on a phone and opens every screen, with the local server in a process of
// its own. Measures how long the screen freezes at most, and the memory in use at the main view and
// after all screens were opened twice.
//
//   start [PART OF A NAME]

#include <sys/wait.h>
#include <unistd.h>

#include <QFile>
#include <QImage>
#include <QTemporaryDir>
#include <chrono>
#include <cstdio>
#include <span>

#include "bench/Offscreen.h"
#include "bench/Server.h"
#include "client/Document.h"
#include "client/common/StageCover.h"
#include "tools/driver/Steps.h"

namespace {

constexpr double kMostStandstill = 60;   // milliseconds
constexpr double kMostAtMainView = 120;  // megabytes
constexpr double kMostAfterAll = 150;    // megabytes
constexpr QSize kScreens[] = {{1200, 800}, {1920, 1080}, {2400, 1080}};

struct Way {
  const char* name;
  QStringList there;
  // The steps to where the next way begins.
  QStringList back = {"press back", "pass 1"};
};

QString gifts(int count) {
  QStringList messages;
  for (int i = 1; i <= count; ++i) {
    messages += QString(R"({"id":"g%1","type":"gift","chips":200,"user":{"id":"f%1",)"
                        R"("nick":"Friend %1","avatarURL":"{static}/avatars/%2.png"}})")
                    .arg(i)
                    .arg(i % 12 + 1);
  }
  return R"({"inbox":[)" + messages.join(u',') + "]}";
}

const Way kWays[] = {
    {"the main view",
     {"tap text \"LOGIN WITH FACEBOOK\"", "wait notification lobbyReady within 20"},
     // Skips the newcomer's tour.
     {"wait id tutorial_next_button within 20", "send showTutorial to Core",
      "server players {\"chips\":1000000,\"coins\":1000,\"experience\":250,\"games\":1}",
      "send reloadMenuTiles to Main", "pass 3"}},
    {"the profile", {"tap id own_avatar"}},
    {"the options", {"tap id settings_button"}, {}},
    {"the languages", {"tap id language"}},
    {"the shop", {"tap id header_getChips"}, {"press back", "pass 1", "press back", "pass 1"}},
    {"the wheel", {"tap id footer_wof"}, {}},
    {"a spin", {"tap id wof_spin", "pass 8"}},
    {"an inbox of 60 gifts",
     {"server players " + gifts(60), "send restConnected to Main", "pass 1",
      "send showGiftsInbox to Main"}},
    {"sending gifts", {"send sendGifts to Main"}},
    {"invitations", {"send inviteFriends to Main"}},
    {"a bonus link", {"link chips", "wait id bonus/btn"}},
    {"the rating", {"send showRateUsDialog to Main"}},
    {"the daily bonus",
     {R"(send parsePopupsQueue to Main [{"name":"DAILY_BONUS","params":{"base":100,"level":3,)"
      R"("lastDayMultiplier":2,"gamesLastDay":5,"bonusReward":{"ticket":"x","chips":600}}}])",
      "pass 4"}},
    {"a new boost",
     {R"(send parsePopupsQueue to Main [{"name":"UNLOCKED_BOOST",)"
      R"("params":{"boostId":"Show2Spade"}}])"}},
    {"a new table",
     {R"(send parsePopupsQueue to Main [{"name":"UNLOCKED_TABLE",)"
      R"("params":{"newAvailableTableDefinition":{"tableId":2,"unit":50}}}])"}},
    {"the tables", {"tap id assets_lobby_tile_tables"}, {}},
    {"the table", {"tap id table1", "wait notification gameStart within 60", "pass 5"}, {}},
    {"the chat", {"tap id chat_button"}, {"tap id chat_button"}},
    {"the rules", {"tap id game_help"}},
    {"a game's result", {"play until id game_countdown"}, {"pass 5", "press back", "pass 1"}},
    {"the lobby again",
     {R"(server say {"template":"kicked"})", "wait id assets_lobby_tile_quickplay within 30"},
     {}}};

QByteArray contents(const char* path) {
  QFile file(path);
  if (!file.open(QIODevice::ReadOnly)) throw platform::Error(QString("Cannot read ") + path);
  return file.readAll();
}

// Paints every frame and keeps the longest time between two. Time in which other programs had the
// processor does not count.
class Watch {
 public:
  explicit Watch(platform::Stage& stage) : stage_(stage) {
    stage.setWaitsForPictures(true);
    stage.addEventListener("enterFrame", platform::callback([this] { frame(); }));
  }
  double takeLongest() { return std::exchange(longest_, 0); }

 private:
  static double now() {
    using namespace std::chrono;
    const double waited = contents("/proc/thread-self/schedstat").split(' ')[1].toDouble();
    return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count() -
           waited / 1e6;
  }
  void frame() {
    stage_.render(picture_);
    const double time = now();
    longest_ = std::max(longest_, time - std::exchange(last_, time));
  }

  platform::Stage& stage_;
  QImage picture_;
  double last_ = now();
  double longest_ = 0;
};

double megabytes() {
  const QByteArray all = contents("/proc/self/status");
  return all.mid(all.indexOf("VmRSS:") + 6).trimmed().split(' ').first().toDouble() / 1024;
}

constexpr const char* kStandstill = "ms frozen on the way to ";
constexpr const char* kAtMainView = "MB at the main view";
constexpr const char* kAfterAll = "MB after opening every screen twice";

bool report(const QString& name, double value, double limit) {
  const bool holds = value <= limit;
  std::printf("%-52s %12.2f %10s %8.2f%s\n", qUtf8Printable(name), value, "", limit,
              holds ? "" : "  too much");
  return holds;
}

void follow(driver::Driver& driver, const QStringList& steps) {
  for (const QString& step : steps) driver::parseStep(1, step).run(driver);
}

bool measure(const QSize& screen) {
  std::printf("At %dx%d:\n", screen.width(), screen.height());
  for (const char* id : {"DER2_SOCIALAPPID", "DER2_SOCIALSITE"}) qputenv(id, "phone");
  const bench::Server server;
  const QTemporaryDir storage;
  const simulated::Phone phone;
  platform::Runtime::Options options;
  options.width = screen.width();
  options.height = screen.height();
  options.storage = storage.path();
  options.log = storage.filePath("log");
  platform::Runtime runtime(options);
  phone.plugInto(runtime.services());
  driver::Driver driver(runtime);
  driver.device = &phone;
  runtime.setDocument(der2::createDocument());
  Watch watch(runtime.stage());
  follow(driver, {"wait text \"LOGIN WITH FACEBOOK\" within 20", "pass 1"});
  bool holds = true;
  for (const Way& way : kWays) {
    watch.takeLongest();
    follow(driver, way.there + QStringList{"pass 1"});
    holds = report(kStandstill + QString(way.name), watch.takeLongest(), kMostStandstill) && holds;
    if (&way == kWays) holds = report(kAtMainView, megabytes(), kMostAtMainView) && holds;
    follow(driver, way.back);
  }
  // After a game, the lobby asks several questions. They are closed.
  follow(driver, {"pass 3"});
  while (der2::common::Dark::layer()->isShown()) follow(driver, {"press back", "pass 3"});
  // Memory that is never released shows the second time. The game at the table is not played again.
  for (const Way& way : std::span(kWays).subspan(1)) {
    QStringList steps = way.there + QStringList{"pass 1"} + way.back;
    steps.removeIf([](const QString& step) { return step.startsWith("play until"); });
    follow(driver, steps);
  }
  return report(kAfterAll, megabytes(), kMostAfterAll) && holds;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc > 3) {
    const QSize screen(std::atoi(argv[2]), std::atoi(argv[3]));
    return bench::runOffscreen(argc, argv, [&] { return measure(screen); });
  }
  // Each way begins where the last one has ended, so either all are measured or none.
  const char* part = argc > 1 ? argv[1] : "";
  const auto isMeant = [&](const char* name) { return QString(name).contains(part); };
  if (std::ranges::none_of(std::array{kStandstill, kAtMainView, kAfterAll}, isMeant)) return 0;
  // Measures all screen sizes at once, each in a new program: memory that a fork shares with its
  // parent would not be counted. Each prints its table when it ends.
  QList<pid_t> measuring;
  for (const QSize& screen : kScreens) {
    const pid_t child = fork();
    if (child == 0) {
      execlp(argv[0], argv[0], part, qPrintable(QString::number(screen.width())),
             qPrintable(QString::number(screen.height())), nullptr);
      return 1;
    }
    measuring += child;
  }
  // Waits for these processes only: the program that reads our output may be a child too.
  bool holds = true;
  for (const pid_t child : measuring) {
    int result = 0;
    holds = waitpid(child, &result, 0) == child && result == 0 && holds;
  }
  return holds ? 0 : 1;
}
