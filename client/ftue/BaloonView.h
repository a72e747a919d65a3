#pragma once

#include "client/common/Names.h"
#include "client/ftue/BaloonDefinition.h"
#include "client/gameElements/GuiTextField.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"

namespace der2::ftue {

// The picture of a hint, with a pointer for each side.
class FtueBaloon : public platform::Container {
 public:
  FtueBaloon();

  const Ref<platform::Container> pointerTop;
  const Ref<platform::Container> pointerBottom;
  const Ref<platform::Container> pointerLeft;
  const Ref<platform::Container> pointerRight;
  const Ref<gameElements::GuiTextField> labelF;
};

// Fades in, stays for `hideTime` milliseconds or until the player taps it, fades out and sends
// "complete".
class BaloonView : public devlib::display::ViewController<FtueBaloon> {
 public:
  BaloonView(const Ref<FtueBaloon>& view, const Ref<BaloonDefinition>& baloonDef, double hideTime);
  ~BaloonView() override;

  const BaloonDefinition& baloonDef() const { return *baloonDef_; }
  void show();
  void hide();

 private:
  void fade(double alpha, const platform::Callback& onComplete = {});
  void leave();

  const Ref<BaloonDefinition> baloonDef_;
  platform::TimerHandle hideTimeout_;
};

}  // namespace der2::ftue
