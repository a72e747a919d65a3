#include "platform/Runtime.h"

#include <QAbstractEventDispatcher>
#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QElapsedTimer>
#include <QEventLoop>
#include <QSslSocket>
#include <QStandardPaths>
#include <QThread>
#include <QTimer>
#include <csignal>
#include <cstdio>

#include "platform/Background.h"
#include "platform/Fonts.h"
#include "platform/Frames.h"
#include "platform/PerRun.h"
#include "platform/Pixels.h"
#include "platform/Store.h"
#include "platform/Turns.h"
#include "platform/Uncaught.h"
#include "platform/Window.h"
#include "platform/net/Awaited.h"
#include "platform/net/Network.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace platform {

namespace {

// Frames lie on a fixed grid, so that rounding errors do not add up.
double frameAfter(double time) {
  return (std::floor(time * frames::kRate / 1000 + 1e-6) + 1) * 1000 / frames::kRate;
}

// Milliseconds. A signal to end the program is noticed after this time at the latest.
constexpr double kLongestSleep = 1000;

Runtime* currentRuntime = nullptr;
// The run's log file; null for the error output.
std::FILE* logFile = nullptr;

// A signal that ends programs, such as Ctrl-C in the terminal, is a request to exit, so that the
// stores are written. The same signal again ends the program at once.
volatile std::sig_atomic_t askedToEnd = 0;

void askToEnd(int signal) {
  askedToEnd = 1;
  std::signal(signal, SIG_DFL);
}

void heedSignals(bool heed) {
  askedToEnd = 0;
  for (const int signal : {SIGINT, SIGTERM, SIGHUP}) {
    std::signal(signal, heed ? &askToEnd : SIG_DFL);
  }
}

class SystemClock : public Clock {
 public:
  explicit SystemClock(double speed) : speed_(speed) { timer_.start(); }
  double now() const override { return static_cast<double>(timer_.nsecsElapsed()) / 1e6 * speed_; }
  std::int64_t wallClock() const override { return QDateTime::currentMSecsSinceEpoch(); }

 private:
  double speed_;
  QElapsedTimer timer_;
};

class SteppedClock : public Clock {
 public:
  double now() const override { return time; }
  // A fixed day, so that nothing depends on when a test runs.
  std::int64_t wallClock() const override {
    return 1453379696000 + static_cast<std::int64_t>(time);
  }

  double time = 0;
};

}  // namespace

struct Runtime::State {
  explicit State(const Options& given)
      : options(given),
        stepped(given.steppedClock ? new SteppedClock : nullptr),
        clock(stepped ? static_cast<Clock*>(stepped) : new SystemClock(given.speed)),
        turns(*clock) {}

  Options options;
  SteppedClock* stepped;
  std::unique_ptr<Clock> clock;
  Turns turns;
  double nextFrame = frameAfter(0);
  Ref<Stage> stage;
  Ref<Container> document;
  std::unique_ptr<Services> services;
  std::shared_ptr<Window> window;
  FrameListeners frameListeners;
  bool exiting = false;
  int exitCode = 0;
  // For a stepped clock: turns since its time last moved, and the latest answer that it gave up on.
  int turnsAtOnce = 0;
  std::uint64_t givenUp = 0;

  // With a window, there are no frames while nobody needs them and nothing is to be painted.
  bool awaitsFrame() const {
    return !window || frameListeners.objects.size() > frameListeners.resting || window->isBehind();
  }
  // When the next thing is due.
  double due() const {
    constexpr double kNever = std::numeric_limits<double>::infinity();
    return std::min(turns.next().value_or(kNever), awaitsFrame() ? nextFrame : kNever);
  }
};

Runtime::Runtime() : Runtime(Options()) {}

Runtime::Runtime(const Options& options) : state_(std::make_unique<State>(options)) {
  if (currentRuntime) throw Error("There is a runtime already");
  currentRuntime = this;
#ifdef __GLIBC__
  // Returns large blocks to the system when they are freed: pictures come and go.
  mallopt(M_MMAP_THRESHOLD, 256 << 10);
#endif
  Options& set = state_->options;
  if (set.resources.isEmpty()) set.resources = DER2_RESOURCES;
  if (set.storage.isEmpty()) {
    set.storage = QStandardPaths::writableLocation(QStandardPaths::AppLocalDataLocation);
  }
  if (!set.log.isEmpty()) logFile = std::fopen(qUtf8Printable(set.log), "a");
  if (logFile) std::setvbuf(logFile, nullptr, _IOLBF, BUFSIZ);
  state_->services = std::make_unique<Services>();
  state_->stage = make<Stage>(set.width, set.height);
  fonts::addBuiltIn(set.resources + "/fonts");
  // The first encrypted connection would block the screen until its library is loaded.
  if (!set.steppedClock) aside([] { QSslSocket::supportsSsl(); });
}

Runtime::~Runtime() {
  Store::flushAll();
  if (state_->document) state_->stage->removeChildren();
  state_->document.reset();
  state_->turns.clear();
  endRun();
  state_->stage.reset();
  state_->services.reset();
  currentRuntime = nullptr;
  if (std::FILE* file = std::exchange(logFile, nullptr)) std::fclose(file);
}

Runtime& Runtime::current() {
  if (!currentRuntime) throw Error("There is no runtime");
  return *currentRuntime;
}
bool Runtime::exists() { return currentRuntime != nullptr; }

Stage& Runtime::stage() const { return *state_->stage; }
Services& Runtime::services() const { return *state_->services; }
const Runtime::Options& Runtime::options() const { return state_->options; }
Container* Runtime::document() const { return state_->document.get(); }

void Runtime::setDocument(const Ref<Container>& document) {
  state_->document = document;
  state_->stage->addChild(document);
}

void Runtime::exit(int code) {
  state_->exiting = true;
  state_->exitCode = code;
}
bool Runtime::isExiting() const { return state_->exiting; }

void Runtime::pressKey(int keyCode, const QString& text) {
  if (state_->stage->keyDown(keyCode, text) && keyCode == keys::kBack) exit();
}

void Runtime::frame() {
  FrameListeners& listeners = state_->frameListeners;
  listeners.objects.removeIf([](const Weak<DisplayObject>& listener) { return !listener; });
  listeners.resting = 0;
  const QList<Weak<DisplayObject>> present = listeners.objects;
  for (const Weak<DisplayObject>& listener : present) {
    if (const Ref<DisplayObject> object = listener.hold()) object->enterFrame();
  }
  if (state_->window) state_->window->update();
  Pixels::makeRoom();
}

double Runtime::turn() {
  const double now = state_->clock->now();
  state_->turns.runDue();
  if (now >= state_->nextFrame && state_->awaitsFrame()) {
    frame();
    // Late frames are dropped, never made up for.
    state_->nextFrame = frameAfter(now);
  }
  return state_->due();
}

int Runtime::run() {
  const Options& options = state_->options;
  state_->window = options.window ? options.window
                                  : std::make_shared<Window>(QSize(options.width, options.height));
  state_->window->show(*state_->stage);
  Network::get().followSystem();
  heedSignals(true);
  live(std::numeric_limits<double>::infinity());
  heedSignals(false);
  std::exchange(state_->window, nullptr)->leave();
  Store::flushAll();
  return state_->exitCode;
}

// Sleeps between the turns; input and answers come in meanwhile.
void Runtime::live(double end) {
  QEventLoop loop;
  QTimer alarm;
  alarm.setSingleShot(true);
  alarm.setTimerType(Qt::PreciseTimer);
  QObject::connect(&alarm, &QTimer::timeout, [&] {
    turn();
    if (askedToEnd) exit();
    if (state_->exiting || state_->clock->now() >= end) loop.quit();
  });
  // Set before every sleep: what has arrived may be due earlier, or have changed the screen.
  const auto setAlarm = [&] {
    const double due = state_->exiting ? 0 : std::min(state_->due(), end);
    const double wait = std::ceil((due - state_->clock->now()) / state_->options.speed);
    alarm.start(static_cast<int>(std::clamp(wait, 0.0, kLongestSleep)));
  };
  QObject::connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock,
                   &alarm, setAlarm);
  loop.exec();
}

void Runtime::step(double milliseconds) {
  const double end = state_->clock->now() + milliseconds;
  if (!state_->stepped) return live(end);
  while (!state_->exiting && advance(end)) {
  }
}

bool Runtime::stepUntil(const std::function<bool()>& condition, double limitMilliseconds) {
  const double end = state_->clock->now() + limitMilliseconds;
  bool inTime = true;
  while (!condition()) {
    if (!inTime || state_->exiting) return false;
    if (state_->stepped) {
      inTime = advance(end);
    } else {
      live(std::min(end, state_->clock->now() + 1));
      inTime = state_->clock->now() < end;
    }
  }
  return true;
}

// Runs one turn, then moves the clock to the next due time, but not past `end`. Returns whether
// more is due before `end`.
bool Runtime::advance(double end) {
  letAnswersIn();
  const double due = turn();
  double& time = state_->stepped->time;
  if (due > end) {
    time = std::max(time, end);
    return false;
  }
  // Calls without a delay that schedule each other for ever must not stop the clock.
  constexpr int kTurnsAtOnce = 1000;
  state_->turnsAtOnce = due > time ? 0 : state_->turnsAtOnce + 1;
  time = state_->turnsAtOnce < kTurnsAtOnce ? std::max(time, due) : time + 1;
  return true;
}

// Keeps the clock waiting for background jobs and, up to a limit, for answers from the network.
void Runtime::letAnswersIn() {
  if (OpenLine::any() && state_->options.waitsForLines) QThread::msleep(1);
  QCoreApplication::processEvents();
  while (isBusyInBackground()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  // Counts short waits instead of reading the time: a busy machine holds up this program, too, and
  // must not make it give up early.
  constexpr int kPatience = 50;
  int waits = 0;
  std::uint64_t asked = 0;
  QTimer alarm;
  alarm.setInterval(10);
  QObject::connect(&alarm, &QTimer::timeout, [&] { ++waits; });
  // Requests that follow each other without a pause must not stop the clock for ever.
  const std::uint64_t last = Awaited::latest() + 1000;
  while (Awaited::any() && Awaited::latest() != state_->givenUp && Awaited::latest() < last) {
    if (!alarm.isActive()) alarm.start();
    // An answer may lead to the next request, which gets the full time again.
    if (asked != Awaited::latest()) waits = 0;
    asked = Awaited::latest();
    QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    if (waits >= kPatience) state_->givenUp = asked;
  }
  // Without a running event loop, nothing else handles `deleteLater`.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

double now() { return Runtime::exists() ? Runtime::current().clock().now() : 0; }

std::int64_t wallClock() {
  return Runtime::exists() ? Runtime::current().clock().wallClock()
                           : QDateTime::currentMSecsSinceEpoch();
}

TimerHandle after(double milliseconds, const Callback& callback, const QList<Value>& arguments) {
  return Runtime::current().turns().add(milliseconds, callback, arguments, false);
}

TimerHandle every(double milliseconds, const Callback& callback, const QList<Value>& arguments) {
  return Runtime::current().turns().add(milliseconds, callback, arguments, true);
}

TimerHandle everySecond(const Callback& callback) {
  return Runtime::current().turns().add(1000, callback, {}, true, true);
}

TimerHandle giveUpAfter(double milliseconds, const Callback& callback) {
  // An interval that was held up fires only once.
  constexpr double kPart = 1000;
  struct Wait {
    double left;
    TimerHandle handle = 0;
  };
  const auto wait = std::make_shared<Wait>(milliseconds);
  wait->handle = every(kPart, platform::callback([wait, end = callback.held()] {
                         if ((wait->left -= kPart) > 0) return;
                         cancel(wait->handle);
                         end();
                       }));
  return wait->handle;
}

void cancel(TimerHandle handle) {
  if (handle && Runtime::exists()) Runtime::current().turns().cancel(handle);
}

void trace(const QString& line) {
  std::fprintf(logFile ? logFile : stderr, "%s\n", qUtf8Printable(line));
}

Clock& Runtime::clock() const { return *state_->clock; }
Turns& Runtime::turns() const { return state_->turns; }

namespace frames {

void add(DisplayObject& object) {
  Runtime::current().frameListeners().objects += Weak<DisplayObject>(&object);
}

void remove(DisplayObject& object) {
  if (!Runtime::exists()) return;
  Runtime::FrameListeners& listeners = Runtime::current().frameListeners();
  listeners.objects.removeIf(
      [&](const Weak<DisplayObject>& listener) { return !listener || listener.get() == &object; });
  // The number of resting listeners may include this one.
  wake();
}

void rest() { ++Runtime::current().frameListeners().resting; }
void wake() { Runtime::current().frameListeners().resting = 0; }

}  // namespace frames

Runtime::FrameListeners& Runtime::frameListeners() const { return state_->frameListeners; }

}  // namespace platform
