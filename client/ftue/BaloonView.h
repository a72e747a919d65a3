#pragma once

#include "client/common/Names.h"
#include "client/ftue/BaloonDefinition.h"
#include "client/gameElements/GuiTextField.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"

namespace der2::ftue {

// A hint's picture, with a pointer on each side that is to have one.
class FtueBaloon : public platform::Container {
 public:
  FtueBaloon();

  const Ref<platform::Container> pointerTop;
  const Ref<platform::Container> pointerBottom;
  const Ref<platform::Container> pointerLeft;
  const Ref<platform::Container> pointerRight;
  const Ref<gameElements::GuiTextField> labelF;
};

// Fades in, stays until its time is over or the player taps it, and tells "complete" once it has
// faded out.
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
