#pragma once

#include "kit/guiModule/screens/IStrTransition.h"

namespace kit::guiModule::screens {

// How something comes in; it goes out across the other side, or fades.
struct Movement {
  enum Number { X, Y, ALPHA } number;
  // From the left or top: -1. From the right or bottom: 1.
  int side = 0;
  // Out it goes by the settings' ease, unless it has one of its own.
  enum Ease { SETTINGS, BOUNCE, OWN } ease = SETTINGS;

  void in(const platform::Ref<platform::DisplayObject>& target, double time,
          const platform::Callback& onComplete) const;
  void out(const platform::Ref<platform::DisplayObject>& target, double time,
           const platform::Callback& onComplete) const;
};

// A transition of one movement, for either layer.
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
