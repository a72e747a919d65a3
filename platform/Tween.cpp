#include "platform/Tween.h"

#include <algorithm>

#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace platform::tween {

namespace {

struct Moving {
  QString name;
  double from;
  double to;
};

struct Tween {
  TimerHandle handle;
  Weak<Object> target;
  double begins;  // milliseconds
  double duration;
  Targets values;
  Options options;
  QList<Moving> moving;  // read when the delay is over
};

struct Call {
  TimerHandle handle;
  Callback callback;
};

// All running tweens, moved on together once a frame.
class Engine : public DisplayObject {
 public:
  std::vector<std::shared_ptr<Tween>> tweens;
  std::vector<Call> calls;
  TimerHandle last = 0;

  void watch() {
    if (listening_) return;
    listening_ = true;
    addEventListener("enterFrame", callback(this, &Engine::advance));
  }

 protected:
  QRectF contentBounds() const override { return {}; }
  void paint(QPainter&) const override {}

 private:
  void advance() {
    const std::vector<std::shared_ptr<Tween>> running = tweens;
    for (const std::shared_ptr<Tween>& tween : running) {
      if (std::find(tweens.begin(), tweens.end(), tween) != tweens.end()) move(tween);
    }
    if (!tweens.empty()) return;
    listening_ = false;
    removeEventListener("enterFrame", callback(this, &Engine::advance));
  }

  void move(const std::shared_ptr<Tween>& tween) {
    const Ref<Object> target = tween->target.hold();
    if (!target) return remove(tween);
    const double time = now() - tween->begins;
    if (time < 0) return;
    if (tween->moving.isEmpty()) {
      for (const auto& [name, value] : tween->values) {
        tween->moving += Moving{name, target->number(name), value};
      }
    }
    const bool over = time >= tween->duration;
    if (over) remove(tween);
    guarded([&] {
      for (const Moving& number : tween->moving) {
        target->setNumber(number.name,
                          over ? number.to
                               : tween->options.ease(time, number.from, number.to - number.from,
                                                     tween->duration));
      }
      tween->options.onUpdate();
    });
    if (over) guarded([&] { tween->options.onComplete(); });
  }

  void remove(const std::shared_ptr<Tween>& tween) { std::erase(tweens, tween); }

  bool listening_ = false;
};

Engine& engine() {
  static PerRun<Ref<Engine>> instance;
  if (!*instance) *instance = make<Engine>();
  return **instance;
}

}  // namespace

TimerHandle to(const Ref<Object>& target, double seconds, const Targets& values,
               const Options& options) {
  Engine& running = engine();
  Options held = options;
  held.onComplete = options.onComplete.held();
  running.tweens.push_back(std::make_shared<Tween>(Tween{
      ++running.last, target, now() + 1000 * options.delay, 1000 * seconds, values, held, {}}));
  running.watch();
  return running.last;
}

void stop(TimerHandle handle) {
  std::erase_if(engine().tweens, [&](const auto& tween) { return tween->handle == handle; });
}

void stopTweensOf(const Object* target) {
  std::erase_if(engine().tweens, [&](const auto& tween) { return tween->target.get() == target; });
}

void stopTweensBelow(const Container* container) {
  std::erase_if(engine().tweens, [&](const auto& tween) {
    return container->hasChild(dynamic_cast<DisplayObject*>(tween->target.get()));
  });
}

TimerHandle call(double seconds, const Callback& callback, const QList<Value>& arguments) {
  std::vector<Call>& calls = engine().calls;
  std::erase_if(calls, [](const Call& call) { return !call.callback.isAlive(); });
  const TimerHandle handle = after(1000 * seconds, callback, arguments);
  calls.push_back({handle, callback});
  return handle;
}

void cancelCalls(const Callback& callback) {
  std::erase_if(engine().calls, [&](const Call& call) {
    if (!(call.callback == callback)) return false;
    cancel(call.handle);
    return true;
  });
}

}  // namespace platform::tween
