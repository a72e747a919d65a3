#include "platform/Runtime.h"

#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QElapsedTimer>
#include <QEventLoop>
#include <QStandardPaths>
#include <QTimer>
#include <cstdio>

#include "platform/Fonts.h"
#include "platform/Frames.h"
#include "platform/PerRun.h"
#include "platform/Store.h"
#include "platform/Turns.h"
#include "platform/Uncaught.h"
#include "platform/Window.h"

namespace platform {

namespace {

Runtime* currentRuntime = nullptr;

class SystemClock : public Clock {
 public:
  SystemClock() { timer_.start(); }
  double now() const override { return static_cast<double>(timer_.nsecsElapsed()) / 1e6; }
  std::int64_t wallClock() const override { return QDateTime::currentMSecsSinceEpoch(); }

 private:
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
        clock(stepped ? static_cast<Clock*>(stepped) : new SystemClock),
        turns(*clock) {}

  Options options;
  SteppedClock* stepped;
  std::unique_ptr<Clock> clock;
  Turns turns;
  double nextFrame = 1000.0 / 30;
  Ref<Stage> stage;
  Ref<Container> document;
  std::unique_ptr<Services> services;
  QList<Weak<DisplayObject>> frameListeners;
  bool exiting = false;
  int exitCode = 0;
};

Runtime::Runtime() : Runtime(Options()) {}

Runtime::Runtime(const Options& options) : state_(std::make_unique<State>(options)) {
  if (currentRuntime) throw Error("There is a runtime already");
  currentRuntime = this;
  Options& set = state_->options;
  if (set.resources.isEmpty()) set.resources = DER2_RESOURCES;
  if (set.storage.isEmpty()) {
    set.storage = QStandardPaths::writableLocation(QStandardPaths::AppLocalDataLocation);
  }
  state_->services = std::make_unique<Services>();
  state_->stage = make<Stage>(set.width, set.height);
  fonts::addBuiltIn();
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

void Runtime::frame() {
  const QList<Weak<DisplayObject>> listeners = state_->frameListeners;
  for (const Weak<DisplayObject>& listener : listeners) {
    // It goes to the object alone: nothing on the way to the stage hears another's frame.
    if (const Ref<DisplayObject> object = listener.hold()) object->enterFrame();
  }
}

double Runtime::turn() {
  const double now = state_->clock->now();
  state_->turns.runDue();
  if (now >= state_->nextFrame) {
    constexpr double kFrame = 1000.0 / 30;
    frame();
    state_->nextFrame += kFrame;
    // Late frames are dropped, never made up for.
    if (state_->nextFrame <= now) state_->nextFrame = now + kFrame;
  }
  return std::min(state_->turns.next().value_or(state_->nextFrame), state_->nextFrame);
}

int Runtime::run() {
  Window window(*state_->stage);
  QEventLoop loop;
  QTimer timer;
  timer.setSingleShot(true);
  timer.setTimerType(Qt::PreciseTimer);
  const auto next = [&] {
    const double due = turn();
    window.update();
    if (state_->exiting) return loop.quit();
    timer.start(std::max(0, static_cast<int>(std::ceil(due - state_->clock->now()))));
  };
  QObject::connect(&timer, &QTimer::timeout, next);
  timer.start(0);
  loop.exec();
  Store::flushAll();
  return state_->exitCode;
}

void Runtime::step(double milliseconds) {
  QCoreApplication::processEvents();
  if (!state_->stepped) {
    turn();
    return;
  }
  const double end = state_->clock->now() + milliseconds;
  while (!state_->exiting) {
    const double due = turn();
    QCoreApplication::processEvents();
    if (due > end) break;
    state_->stepped->time = std::max(state_->stepped->time, due);
  }
  state_->stepped->time = std::max(state_->stepped->time, end);
}

bool Runtime::stepUntil(const std::function<bool()>& condition, double limitMilliseconds) {
  const double end = state_->clock->now() + limitMilliseconds;
  while (!condition()) {
    if (state_->clock->now() >= end || state_->exiting) return condition();
    step(1);
  }
  return true;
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

void cancel(TimerHandle handle) {
  if (handle && Runtime::exists()) Runtime::current().turns().cancel(handle);
}

void trace(const QString& line) { std::fprintf(stderr, "%s\n", qUtf8Printable(line)); }

Clock& Runtime::clock() const { return *state_->clock; }
Turns& Runtime::turns() const { return state_->turns; }

namespace frames {

void add(DisplayObject& object) {
  Runtime::current().frameListeners() += Weak<DisplayObject>(&object);
}

void remove(DisplayObject& object) {
  if (!Runtime::exists()) return;
  Runtime::current().frameListeners().removeIf(
      [&](const Weak<DisplayObject>& listener) { return !listener || listener.get() == &object; });
}

}  // namespace frames

QList<Weak<DisplayObject>>& Runtime::frameListeners() const { return state_->frameListeners; }

}  // namespace platform
