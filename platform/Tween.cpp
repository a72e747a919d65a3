/*
 * Moves numbers of objects over time from one engine per run. `to` adds a tween and makes the
 * engine listen to "enterFrame"; on each frame `advance` walks a snapshot of the list, and `move`
 * reads the start values once, then sets the eased ones. A finished tween leaves the list before
 * its callbacks run, and the engine stops listening after a frame that ends with no tweens.
 * Delayed calls bypass the engine and go through `after`.
 */
#include "platform/Tween.h"

#include <algorithm>

#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Turns.h"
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

// All running tweens, moved on together once a frame.
class Engine : public DisplayObject {
 public:
  std::vector<std::shared_ptr<Tween>> tweens;
  TimerHandle last = 0;

  // Destroys tweens once the list is in order: the owners of their callbacks may come back here.
  template <class Condition>
  void drop(const Condition& condition) {
    // The tweens that stay keep their order. `dropped` is destroyed on return, after the list has
    // been shortened.
    const auto gone = std::stable_partition(tweens.begin(), tweens.end(),
                                            [&](const auto& tween) { return !condition(*tween); });
    const std::vector<std::shared_ptr<Tween>> dropped(gone, tweens.end());
    tweens.erase(gone, tweens.end());
  }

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
      // A callback of an earlier tween may have stopped this one. Tweens added meanwhile are not
      // in the snapshot and wait for the next frame.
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
    // With a duration of 500, a frame at 520 sets exactly `to` instead of easing past the end. A
    // duration of 0 ends on its first frame after the delay, without calling the ease.
    const bool over = time >= tween->duration;
    // Leaves the list first, so callbacks that stop or start tweens find it up to date; the
    // snapshot in `advance` keeps the tween alive until then.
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
    // Guarded apart from the step above, so an error in a setter or in `onUpdate` does not keep
    // `onComplete` from running.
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
  // Only `onComplete` is held for the life of the tween; `onUpdate` stays as the caller gave it.
  held.onComplete = options.onComplete.held();
  running.tweens.push_back(std::make_shared<Tween>(Tween{
      ++running.last, target, now() + 1000 * options.delay, 1000 * seconds, values, held, {}}));
  running.watch();
  return running.last;
}

void stop(TimerHandle handle) {
  engine().drop([&](const Tween& tween) { return tween.handle == handle; });
}

void stopTweensOf(const Object* target) {
  engine().drop([&](const Tween& tween) { return tween.target.get() == target; });
}

void stopTweensBelow(const Container* container) {
  engine().drop([&](const Tween& tween) {
    return container->hasChild(dynamic_cast<DisplayObject*>(tween.target.get()));
  });
}

TimerHandle call(double seconds, const Callback& callback, const QList<Value>& arguments) {
  return after(1000 * seconds, callback, arguments);
}

void cancelCalls(const Callback& callback) { Runtime::current().turns().cancelCalls(callback); }

}  // namespace platform::tween
