#pragma once

#include "platform/Callback.h"
#include "platform/DisplayObject.h"

namespace kit::guiModule::screens {

// Brings a screen, or a picture of it, in and out. Has no state, so one object can serve several
// screens at once. Times are in seconds.
class ITransition : public platform::Object {
 public:
  virtual void In(const platform::Ref<platform::DisplayObject>& target, double time,
                  const platform::Callback& onComplete = {}) const = 0;
  virtual void Out(const platform::Ref<platform::DisplayObject>& target, double time,
                   const platform::Callback& onComplete = {}) const = 0;
};

}  // namespace kit::guiModule::screens
