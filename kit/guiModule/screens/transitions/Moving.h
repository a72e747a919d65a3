#pragma once

#include "kit/guiModule/screens/IStrTransition.h"

namespace kit::guiModule::screens {

// How something moves or fades in. It moves out on the opposite side.
struct Movement {
  enum Number { X, Y, ALPHA } number;
  // -1 for the left or top, 1 for the right or bottom.
  int side = 0;
  // `BOUNCE` applies only to moving in; `out` then uses the ease of the settings.
  enum Ease { SETTINGS, BOUNCE, OWN } ease = SETTINGS;

  void in(const platform::Ref<platform::DisplayObject>& target, double time,
          const platform::Callback& onComplete) const;
  void out(const platform::Ref<platform::DisplayObject>& target, double time,
           const platform::Callback& onComplete) const;
};

// A transition of one movement, for the display list or the GPU layer.
template <class Interface, Movement movement>
class Moving : public Interface {
 public:
  template <class Other>
  using For = Moving<Other, movement>;

  void In(const platform::Ref<platform::DisplayObject>& target, double time,
          const platform::Callback& onComplete = {}) const override {
    movement.in(target, time, onComplete);
  }
  void Out(const platform::Ref<platform::DisplayObject>& target, double time,
           const platform::Callback& onComplete = {}) const override {
    movement.out(target, time, onComplete);
  }
};

}  // namespace kit::guiModule::screens
