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

const char* nameOf(Movement::Number number) {
  static constexpr std::array names{"x", "y", "alpha"};
  return names[number];
}

// Where something waits that will come in from this side, or has left across it.
double outside(Movement::Number number, int side) {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  if (number == Movement::ALPHA) return 0;
  return side * std::trunc(number == Movement::X ? stage.width() : stage.height());
}

double atRest(Movement::Number number) { return number == Movement::ALPHA ? 1 : 0; }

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
  const QString name = nameOf(number);
  target->setNumber(name, outside(number, side));
  target->setVisible(true);
  tween(target, name, atRest(number), time, easeFor(ease), onComplete);
}

void Movement::out(const Ref<DisplayObject>& target, double time,
                   const Callback& onComplete) const {
  const QString name = nameOf(number);
  target->setNumber(name, atRest(number));
  tween(target, name, outside(number, -side), time, easeFor(ease == BOUNCE ? SETTINGS : ease),
        onComplete);
}

}  // namespace kit::guiModule::screens
