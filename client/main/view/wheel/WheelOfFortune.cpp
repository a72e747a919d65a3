/*
 * Spins the wheel and brings it to rest on a given prize, with ticks along the way. `spin` starts
 * a long turn, and `stopAtValue` picks a slice and replaces that turn with one that ends there;
 * the values must be set before, or there is nothing to stop at. Both kinds of turn go through
 * `turn`, which keeps a single tween on the view. The button starts no turn by itself but sends an
 * event.
 */
#include "client/main/view/wheel/WheelOfFortune.h"

#include <cmath>

#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "devlibs/dorvanuke/sound/SoundManager.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Clock.h"

namespace der2::main::view::wheel {

using core::Localization;
using kit::animationUtils::TweenFactory;

namespace {

constexpr double kTick = 45;  // degrees

}  // namespace

void SimpleWheel::spin() {
  spinStart_ = platform::now();
  turn(3600, 10);
}

void SimpleWheel::rotateTo(double angle, const platform::Callback& whenThere) {
  // Tries again a second later if the spin is too young: a stop asked for after 700 ms happens
  // after about 1700.
  if (platform::now() - spinStart_ < SHORTEST_SPIN) {
    platform::after(1000, callback(this, [this, angle, whenThere] { rotateTo(angle, whenThere); }));
    return;
  }
  // The time follows from the target angle: 720 degrees take 2.5 seconds.
  turn(angle, angle / 360 + 0.5, whenThere);
}

void SimpleWheel::turn(double angle, double seconds, const platform::Callback& whenThere) {
  // The old turn goes first, or two tweens would set the rotation at once.
  TweenFactory::removeTweensOf(&view(), false);
  view().setTurning(true);
  const auto stand = [this, whenThere] {
    view().setTurning(false);
    whenThere();
  };
  TweenFactory::tweenTo(Ref<WheelAssets>(&view()), seconds,
                        Value::object({{"rotation", angle},
                                       {"onUpdate", callback(this, &SimpleWheel::tick)},
                                       {"onComplete", callback(this, stand)}}));
}

// The remainder takes the short way round: from 170 to -170 the difference of -340 counts as 20,
// which is too little for a tick.
void SimpleWheel::tick() {
  // Rotations wrap around at 180 degrees.
  if (std::abs(std::remainder(rotation() - lastTick_, 360)) <= kTick) return;
  lastTick_ = rotation();
  dorvanuke::sound::SoundManager::getInstance()->playSound(core::Sounds::WOF_SPIN_TICK,
                                                           std::nullopt, false);
}

void SimpleWheel::tearDown() {
  TweenFactory::removeTweensOf(&view(), false);
  // A turn that is cut short may not reach its end, so smoothing is restored here too.
  view().setTurning(false);
}

WheelOfFortune::WheelOfFortune(const Ref<WheelOfFortuneAssets>& view)
    : ViewController(view), wheel_(make<SimpleWheel>(view->wheel)) {
  view->run->addEventListener("mouseDown", callback(this, &WheelOfFortune::press));
  view->run->addEventListener("click", callback(this, &WheelOfFortune::click));
}

void WheelOfFortune::setValues(const QList<int>& values) {
  values_ = values;
  const auto& slices = view().wheel->slices;
  for (int i = 0; i < slices.size(); ++i) {
    // With 10 values, slice 12 shows the value at index 2. An empty list clears the slices, and
    // the test keeps it from a division by zero.
    const QString prize = values.isEmpty() ? QString() : QString::number(values[i % values.size()]);
    Localization::setText(slices[i]->textField,
                          "   " + dorvanuke::utils::StringUtil::addComas(prize),
                          Localization::FONT_FAT);
  }
}

void WheelOfFortune::stopAtValue(int prize, const platform::Callback& whenThere) {
  if (values_.isEmpty()) return void(whenThere());
  const auto& slices = view().wheel->slices;
  // Values beyond the number of slices aren't on the wheel: of 30, those from index 24 on don't
  // count. If the prize isn't shown, it replaces the first value, so the search below finds a
  // match and ends.
  if (!values_.first(std::min(values_.size(), slices.size())).contains(prize)) {
    setValues(QList<int>{prize} + values_.sliced(1));
  }
  // Finds the first slice with the prize that is at least half a turn away.
  const double from = wheel_->rotation();
  // With the wheel at 100 and the prize on the slice for 90, the first round gives -10, which is
  // too near. The second gives 450 - 100 = 350, so the wheel turns to 450.
  for (double turns = 0;; turns += 360) {
    for (int i = 0; i < slices.size(); ++i) {
      const double angle = slices[i]->wheelRotation() + turns;
      if (values_[i % values_.size()] == prize && angle - from >= 180)
        return wheel_->rotateTo(angle, whenThere);
    }
  }
}

void WheelOfFortune::setRunEnabled(bool enabled) {
  runEnabled_ = enabled;
  view().run->labelTxt->setVisible(enabled);
}

// The button. A press starts the wheel, or a click if the tutorial's lock has held back the press.

void WheelOfFortune::press() {
  pressed_ = true;
  askForRun();
}

void WheelOfFortune::click() {
  // Swallows the click that belongs to a press and clears the mark, so one tap doesn't ask twice.
  if (!std::exchange(pressed_, false)) askForRun();
}

void WheelOfFortune::askForRun() {
  if (runEnabled_) dispatchEvent(RUN);
}

}  // namespace der2::main::view::wheel
