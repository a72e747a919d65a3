// From the tap on a login to the main view, with a local server: how long the screen stands still
// at most, and how much memory the game takes once it is there.
//
//   start [PART OF A NAME]

#include <QFile>
#include <QImage>
#include <QProcess>
#include <QTemporaryDir>
#include <chrono>
#include <cstdio>

#include "bench/Offscreen.h"
#include "client/Document.h"
#include "tools/driver/Driver.h"

namespace {

constexpr const char* kGap = "milliseconds between two frames of the start";
constexpr const char* kMemory = "MB at the main view";

// Ends with this program: it reads our side of its input.
class Server {
 public:
  Server() {
    process_.setStandardErrorFile(QProcess::nullDevice());
    process_.start(QCoreApplication::applicationDirPath() + "/../localserver/der2-server",
                   {"--free-ports", "--accounts", "none", "--with-input"});
    if (!process_.waitForReadyRead(10000)) throw platform::Error("The local server does not start");
    qputenv("DER2_SERVER", process_.readLine().trimmed());
  }
  ~Server() {
    process_.closeWriteChannel();
    process_.waitForFinished();
  }

 private:
  QProcess process_;
};

// Paints every frame, and keeps the longest time from one to the next.
class Watch {
 public:
  explicit Watch(platform::Stage& stage) : stage_(stage) {
    stage.addEventListener("enterFrame", platform::callback([this] { frame(); }));
  }
  void begin() { longest_ = 0; }
  double longest() const { return longest_; }

 private:
  using Clock = std::chrono::steady_clock;

  void frame() {
    stage_.render(picture_);
    const Clock::time_point now = Clock::now();
    longest_ = std::max(longest_, std::chrono::duration<double, std::milli>(now - last_).count());
    last_ = now;
  }

  platform::Stage& stage_;
  QImage picture_;
  Clock::time_point last_ = Clock::now();
  double longest_ = 0;
};

double megabytes() {
  QFile status("/proc/self/status");
  if (!status.open(QIODevice::ReadOnly)) throw platform::Error("The system tells no memory");
  const QByteArray all = status.readAll();
  return all.mid(all.indexOf("VmRSS:") + 6).trimmed().split(' ').first().toDouble() / 1024;
}

bool report(const char* name, double value, double limit) {
  const bool holds = value <= limit;
  std::printf("%-52s %12.2f %10s %8.2f%s\n", name, value, "", limit, holds ? "" : "  too much");
  return holds;
}

bool measure() {
  const Server server;
  const QTemporaryDir storage;
  platform::Runtime::Options options;
  options.storage = storage.path();
  platform::Runtime runtime(options);
  driver::Driver driver(runtime);
  runtime.setDocument(der2::createDocument());
  Watch watch(runtime.stage());
  driver::Name login;
  login.kind = driver::Name::Kind::Text;
  login.words = "GUEST LOGIN";
  driver.waitFor(login, 20);
  driver.letPass(1);
  watch.begin();
  driver.tap(login);
  driver.waitForNotification("lobbyReady", 20);
  const double gap = watch.longest();
  driver.letPass(6);
  const bool isSmooth = report(kGap, gap, 60);
  return report(kMemory, megabytes(), 120) && isSmooth;
}

}  // namespace

int main(int argc, char** argv) {
  const QByteArray part = argc > 1 ? argv[1] : "";
  if (!QByteArray(kGap).contains(part) && !QByteArray(kMemory).contains(part)) return 0;
  return bench::runOffscreen(argc, argv, &measure);
}
