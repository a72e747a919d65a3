/*
 * Moves or fades a display object between its rest value, 0 for a position and 1 for alpha, and a
 * value outside the stage or invisible. `in` places the target outside, shows it and tweens to
 * rest; `out` tweens from rest to the opposite side. Both go through `put`, which sets a value in
 * screen pixels.
 */
#include "kit/guiModule/screens/transitions/Moving.h"

#include <cmath>

#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/screens/ScreensSettings.h"

namespace kit::guiModule::screens {

using animationUtils::TweenFactory;
using platform::Callback;
using platform::DisplayObject;
using platform::Ref;
using platform::Value;

namespace {

// The array follows the order of `Movement::Number`, whose value is the index.
const char* nameOf(Movement::Number number) {
  static constexpr std::array names{"x", "y", "alpha"};
  return names[number];
}

// The position outside the stage on this side, or the alpha of something invisible.
double outside(Movement::Number number, int side) {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  if (number == Movement::ALPHA) return 0;
  // With side -1 and a stage 800.5 wide, x becomes -800.
  return side * std::trunc(number == Movement::X ? stage.width() : stage.height());
}

double atRest(Movement::Number number) { return number == Movement::ALPHA ? 1 : 0; }

// Sets the number in screen pixels. Returns it in the target's own unit, which may be design
// pixels.
double put(DisplayObject& target, Movement::Number number, double value) {
  // The qualified calls run DisplayObject's own setters even if the target's class overrides them.
  if (number == Movement::X) target.DisplayObject::setX(value);
  if (number == Movement::Y) target.DisplayObject::setY(value);
  if (number == Movement::ALPHA) target.setAlpha(value);
  return target.number(QString(nameOf(number)));
}

Callback easeFor(Movement::Ease ease) {
  if (ease == Movement::BOUNCE) return animationUtils::Bounce::easeOut;
  if (ease == Movement::OWN) return animationUtils::Cubic::easeInOut;
  return ScreensSettings::get().TRANSITION_EASE;
}

void tween(const Ref<DisplayObject>& target, const QString& name, double end, double time,
           const Callback& ease, const Callback& onComplete) {
  TweenFactory::tweenTo(target, time,
                        Value::object({{name, end}, {"ease", ease}, {"onComplete", onComplete}}));
}

}  // namespace

void Movement::in(const Ref<DisplayObject>& target, double time, const Callback& onComplete) const {
  // The target is placed before it is shown, so that it doesn't appear at its old position.
  put(*target, number, outside(number, side));
  target->setVisible(true);
  tween(target, nameOf(number), atRest(number), time, easeFor(ease), onComplete);
}

void Movement::out(const Ref<DisplayObject>& target, double time,
                   const Callback& onComplete) const {
  // The target goes outside only to learn the end value in its own unit; the next line puts it
  // back, so that the tween starts from rest.
  const double end = put(*target, number, outside(number, -side));
  put(*target, number, atRest(number));
  tween(target, nameOf(number), end, time, easeFor(ease == BOUNCE ? SETTINGS : ease), onComplete);
}

}  // namespace kit::guiModule::screens
