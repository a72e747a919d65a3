#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/screens/transitions/Transitions.h"

namespace kit::guiModule::screens {

using animationUtils::TweenFactory;
using platform::callback;
using platform::Callback;
using platform::DisplayObject;
using platform::Ref;
using platform::Value;

namespace {

// A tilt of 15 degrees to the side and 35 backwards, shown as a smaller width and height.
constexpr double kTiltedWidth = 0.966;
constexpr double kTiltedHeight = 0.819;

void tween(const Ref<DisplayObject>& target, double time, double width, double height,
           const Callback& onComplete) {
  TweenFactory::tweenTo(target, time,
                        Value::object({{"scaleX", width},
                                       {"scaleY", height},
                                       {"ease", animationUtils::Back::easeOut},
                                       {"onComplete", onComplete}}));
}

}  // namespace

// Waits by means of an empty tween, which is removed together with the target's other tweens.
void Skew::In(const Ref<DisplayObject>& target, double time, const Callback& onComplete) const {
  DisplayObject* const object = target.get();
  const auto tiltIn = [object, time, onComplete] {
    object->setVisible(true);
    object->setScaleX(kTiltedWidth);
    object->setScaleY(kTiltedHeight);
    tween(object, time, 1, 1, onComplete);
  };
  TweenFactory::tweenTo(target, time, Value::object({{"onComplete", callback(object, tiltIn)}}));
}

void Skew::Out(const Ref<DisplayObject>& target, double time, const Callback& onComplete) const {
  DisplayObject* const object = target.get();
  const auto hide = [object, onComplete] {
    object->setVisible(false);
    onComplete();
  };
  object->setScale(1);
  tween(target, time, kTiltedWidth, kTiltedHeight, callback(object, hide));
}

}  // namespace kit::guiModule::screens
