/*
 * Moves numeric properties of objects over time. A tween takes goal values and options from
 * `vars`, notes the start and change of each property in `startCycle` and joins a shared registry.
 * On each frame the registry's ticker calls `advance`, which sets the properties and, at the end,
 * leaves callback and loops to `endCycle`. A tween does not keep its target alive, and disposes of
 * itself once the target is gone. Times are in seconds.
 */
#include "kit/animationUtils/TweenFactory.h"

#include <cmath>

#include "platform/Clock.h"
#include "platform/Container.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace kit::animationUtils {

using platform::callback;
using platform::make;
using platform::Object;
using platform::Ref;
using platform::Value;

namespace {

// Replaces a duration of 0 or NaN, so that `advance` does not divide by 0.
constexpr double kShortest = 0.001;
// Options rather than properties, so the constructor does not complain when the target lacks them.
const QStringList kWords{
    "delay", "ease", "onStart", "onUpdate", "onComplete", "onCompleteParams", "loop", "numLoops"};
const QString kTimeFactor = QStringLiteral("timeFactor");
const QString kStaticTimeWarp = QStringLiteral("staticTimeWarp");

double clockSeconds() { return platform::now() / 1000; }

// Limits a speed factor: 250 becomes 100, and -1 or NaN becomes 0.
double held(double factor) { return std::clamp(std::isnan(factor) ? 0 : factor, 0.0, 100.0); }

// Makes the speed factor of all tweens a property that can be tweened itself.
class StaticTimeWarp : public Object {
 public:
  bool hasNumber(QStringView name) const override { return name == kStaticTimeWarp; }
  double number(QStringView) const override { return TweenFactory::staticTimeWarp(); }
  void setNumber(QStringView, double value) override { TweenFactory::setStaticTimeWarp(value); }
};

}  // namespace

// All running tweens, in the order in which they were started. If several change the same property,
// the latest one therefore decides its value.
class TweenFactory::Registry {
 public:
  void add(TweenFactory* tween) {
    tween->running_ = true;
    tweens += Ref<TweenFactory>(tween);
    // The first tween creates the ticker and `remove` drops it with the last, so frames are
    // followed only while something runs.
    if (ticker) return;
    ticker = make<platform::Container>();
    ticker->addEventListener("enterFrame", callback([this] { tick(); }));
  }

  void remove(TweenFactory* tween) {
    if (!std::exchange(tween->running_, false)) return;
    // The list may hold the last Ref, so this one keeps the tween alive until the function ends.
    const Ref<TweenFactory> keep(tween);
    tweens.removeOne(keep);
    if (tweens.isEmpty()) ticker.reset();
  }

  void tick() {
    const double time = clockSeconds();
    // A copy, since callbacks may add or remove tweens during the loop. Those stopped meanwhile
    // are skipped, and new ones wait for the next frame.
    const QList<Ref<TweenFactory>> present = tweens;
    for (const Ref<TweenFactory>& tween : present) {
      if (tween->running_) tween->advance(time);
    }
  }

  // The tweens of `target`, or all if it is null. Includes the one whose "onComplete" is running.
  QList<Ref<TweenFactory>> find(const Object* target) const {
    QList<Ref<TweenFactory>> found = tweens;
    // `endCycle` has already taken this one out of `tweens`. Because it is found here, its own
    // callback can still remove it before it loops.
    if (turning) found += turning;
    if (target) found.removeIf([&](const auto& tween) { return tween->target_.get() != target; });
    return found;
  }

  QList<Ref<TweenFactory>> tweens;
  Ref<TweenFactory> turning;
  Ref<platform::Container> ticker;
  double warp = 1;
  Ref<TweenFactory> warpTween;
  Ref<StaticTimeWarp> warpHolder;
};

TweenFactory::Registry& TweenFactory::registry() {
  static platform::PerRun<Registry> instance;
  return *instance;
}

Ref<TweenFactory> TweenFactory::tweenTo(const Ref<Object>& target, double seconds,
                                        const Value& vars) {
  return make<TweenFactory>(target, seconds, vars);
}

Ref<TweenFactory> TweenFactory::tweenFrom(const Ref<Object>& target, double seconds,
                                          const Value& vars) {
  return make<TweenFactory>(target, seconds, vars, true);
}

TweenFactory::TweenFactory(const Ref<Object>& target, double seconds, const Value& vars, bool from)
    : target_(target),
      vars_(vars),
      duration_(seconds == 0 || std::isnan(seconds) ? kShortest : seconds),
      from_(from) {
  if (!target) throw platform::Error("Cant tween a null object");
  for (const QString& name : vars_.keys()) {
    if (!kWords.contains(name) && !target->hasNumber(name)) {
      // Only a message: `startCycle` passes over such names and moves the rest.
      platform::trace("A tween cannot move \"" + name + "\" of " + target->qualifiedName());
    }
  }
  startCycle(from);
}

void TweenFactory::startCycle(bool from) {
  const Ref<Object> target = target_.hold();
  if (!target) return;
  from_ = from;
  started_ = paused_ = false;
  const double delay = vars_["delay"].toNumber();
  delay_ = std::isnan(delay) ? 0 : delay;
  startTime_ = clockSeconds() + delay_;
  run();
  movements_.clear();
  for (const QString& name : vars_.keys()) {
    if (!target->hasNumber(name)) continue;
    const double given = vars_[name].toNumber();
    const double present = target->number(name);
    // With a present value of 40 and a given one of 100, `tweenTo` gets start 40 and change 60,
    // `tweenFrom` start 100 and change -60. The target itself stays untouched until the delay is
    // over.
    movements_ +=
        from ? TweenDesc{name, given, present - given} : TweenDesc{name, present, given - present};
  }
  if (const platform::Callback ease = vars_["ease"].toCallback()) ease_ = ease;
}

void TweenFactory::advance(double time) {
  // A callback may remove this tween and with it the last other Ref.
  const Ref<TweenFactory> self(this);
  const Ref<Object> target = target_.hold();
  if (!target) return dispose();
  if (time < startTime_) return;
  if (!std::exchange(started_, true)) {
    try {
      vars_["onStart"].toCallback()();
    } catch (...) {
      // An error in "onStart" must not keep the tween from running.
    }
  }
  // With a warp of 0.5 and a factor of 1, 3 seconds after the start count as 1.5, which is 0.75 of
  // a 2-second tween. The limit keeps a late frame from passing the goal.
  const double elapsed = std::min(registry().warp * timeFactor_ * (time - startTime_), duration_);
  const bool over = elapsed >= duration_;
  // The last step uses exactly 1, whatever the ease would give. Before that, an ease such as
  // `Back` may leave the range from 0 to 1.
  const double part = over    ? 1
                      : ease_ ? ease_(elapsed, 0, 1, duration_).toNumber()
                              : elapsed / duration_;
  platform::guarded([&] {
    for (const TweenDesc& movement : movements_) {
      target->setNumber(movement.prop, movement.start + part * movement.delta);
    }
    vars_["onUpdate"].toCallback()();
  });
  // A callback may have paused or removed the tween, and then its cycle must not end here.
  if (over && running_) endCycle();
}

void TweenFactory::run() {
  // Without a loop, the tween keeps the owner of "onComplete" alive until it is disposed of or
  // paused.
  if (vars_["loop"].isNone()) waiting_ = Ref(vars_["onComplete"].toCallback().owner());
  registry().add(this);
}

void TweenFactory::endCycle() {
  // Done before the callback, so that `noTweensLeftOfObj` no longer counts this tween when
  // "onComplete" asks.
  registry().remove(this);
  const Value loop = vars_["loop"];
  const Value numLoops = vars_["numLoops"];
  // With "loop" set and a "numLoops" of 3, the first two ends count down to 2 and 1 without a
  // callback; the third calls back and stops. Without "numLoops", each cycle calls back.
  if (numLoops.isAbsent() || !(numLoops.toNumber() > 1)) callBack();
  // The callback may have removed the tween.
  if (loop.isNone() || !target_) return dispose();
  if (!numLoops.isAbsent()) {
    const double left = numLoops.toNumber() - 1;
    vars_.set("numLoops", left);
    if (left <= 0) return;
  }
  startAgain(loop.toText());
}

void TweenFactory::callBack() {
  // Both are read before the call, since the callback may dispose of the tween and so empty
  // `vars_`.
  const QList<Value> arguments = vars_["onCompleteParams"].items();
  const platform::Callback onComplete = vars_["onComplete"].toCallback();
  registry().turning = Ref<TweenFactory>(this);
  platform::guarded([&] { onComplete.call({nullptr, arguments}); });
  registry().turning.reset();
}

void TweenFactory::startAgain(const QString& loop) {
  const Ref<Object> target = target_.hold();
  if (loop == OSCILLATE) {
    // After a move from 40 to 100 the target stands at 100. With the old start as its goal, the
    // next cycle runs back to 40.
    for (const TweenDesc& movement : movements_) vars_.set(movement.prop, movement.start);
    startCycle(false);
  } else if (loop == LOOP) {
    // A new cycle takes the current value as its start, or as its end if `from_` is set.
    for (const TweenDesc& movement : movements_) {
      target->setNumber(movement.prop, from_ ? movement.start + movement.delta : movement.start);
    }
    startCycle(from_);
  }
}

// Stops the tween for good without calling "onComplete" or moving the target. The tween of its own
// speed factor ends with it.
void TweenFactory::dispose() {
  registry().remove(this);
  if (warp_) warp_->dispose();
  warp_.reset();
  target_ = nullptr;
  vars_ = Value();
  waiting_.reset();
  movements_.clear();
  ease_ = platform::Callback();
  paused_ = false;
}

void TweenFactory::completeAllMovements() {
  const Ref<Object> target = target_.hold();
  if (!target) return;
  for (const TweenDesc& movement : movements_) {
    target->setNumber(movement.prop, movement.start + movement.delta);
  }
}

void TweenFactory::removeTweensOf(const Object* target, bool completeAnimation) {
  if (target) remove(registry().find(target), completeAnimation);
}

void TweenFactory::removeAllTweens(bool completeAnimation) {
  remove(registry().find(nullptr), completeAnimation);
}

void TweenFactory::remove(const QList<Ref<TweenFactory>>& tweens, bool completeAnimation) {
  for (const Ref<TweenFactory>& tween : tweens) {
    // A tween whose "onComplete" is running is at its end, and the callback may have moved the
    // target.
    if (completeAnimation && tween->running_) tween->completeAllMovements();
    // `tweens` is a list of its own, so taking a tween out of the registry here does not disturb
    // the loop.
    tween->dispose();
  }
}

bool TweenFactory::noTweensLeftOfObj(const Object* target) {
  const QList<Ref<TweenFactory>>& tweens = registry().tweens;
  return std::none_of(tweens.begin(), tweens.end(),
                      [&](const auto& tween) { return tween->target_.get() == target; });
}

bool TweenFactory::noTweensLeft() { return registry().tweens.isEmpty(); }

void TweenFactory::pause() {
  if (paused_ || !running_) return;
  // Negative during the delay: 1 second before the start of a 2-second tween it is -0.5, and
  // `resume` then sets the start 1 second ahead again.
  done_ = (clockSeconds() - startTime_) / duration_;
  paused_ = true;
  waiting_.reset();
  // The registry gives up its Ref, so a paused tween lives only while something else holds it, and
  // `removeTweensOf` does not find it.
  registry().remove(this);
}

void TweenFactory::resume() {
  if (!paused_) return;
  paused_ = false;
  startTime_ = clockSeconds() - done_ * duration_;
  run();
}

double TweenFactory::staticTimeWarp() { return registry().warp; }
void TweenFactory::setStaticTimeWarp(double warp) { registry().warp = held(warp); }

void TweenFactory::timewarpAll(double destTimeFactor, double warpTweenTimeSec) {
  Registry& all = registry();
  // An earlier warp still running would go on overwriting the new factor.
  if (all.warpTween) all.warpTween->dispose();
  all.warpTween.reset();
  if (warpTweenTimeSec <= 0) return setStaticTimeWarp(destTimeFactor);
  // Held by the registry because the tween does not keep its target alive.
  all.warpHolder = make<StaticTimeWarp>();
  all.warpTween =
      tweenTo(all.warpHolder, warpTweenTimeSec, Value::object({{kStaticTimeWarp, destTimeFactor}}));
}

void TweenFactory::setTimeFactor(double factor) { timeFactor_ = held(factor); }

void TweenFactory::timewarp(double destTimeFactor, double warpTweenTimeSec) {
  if (warp_) warp_->dispose();
  warp_.reset();
  if (warpTweenTimeSec <= 0) return setTimeFactor(destTimeFactor);
  // The new tween has this one as its target, which works because `hasNumber` offers "timeFactor"
  // as a property.
  warp_ =
      tweenTo(Ref<Object>(this), warpTweenTimeSec, Value::object({{kTimeFactor, destTimeFactor}}));
}

bool TweenFactory::hasNumber(QStringView name) const { return name == kTimeFactor; }
double TweenFactory::number(QStringView name) const {
  return name == kTimeFactor ? timeFactor_ : Object::number(name);
}
void TweenFactory::setNumber(QStringView name, double value) {
  if (name == kTimeFactor)
    setTimeFactor(value);
  else
    Object::setNumber(name, value);
}

}  // namespace kit::animationUtils
