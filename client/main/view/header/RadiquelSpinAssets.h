#pragma once

#include "client/common/Names.h"
#include "client/gameElements/BrisloLabel.h"
#include "platform/Bitmap.h"

namespace der2::main::view::header {

// The button that opens the wheel of fortune: a plate in the lobby, a round one at the table.
// `WheelOfFortuneMediator` writes its texts, and shows `free` while a spin is free.
class RadiquelSpinAssets : public kit::guiModule::gui::GuiElement {
 public:
  using Label = Ref<gameElements::BrisloLabel>;
  using Text = Ref<gameElements::GuiTextField>;

  RadiquelSpinAssets();

  // Places the timer below "free spin in", or alone in the middle of the plate.
  void placeTimer(bool alone);
  void setDefaultMode();
  void setCircleMode();

  const Label title;
  const Label subtitle;
  const Text timerTitleF;
  const Text timerF;
  const Label circleTitle;
  const Text circleTimerTitleF;
  const Text circleTimerF;
  // The glow around the round button. Empty in the lobby.
  const Ref<GuiElement> free;

 private:
  const Ref<platform::Container> plate_;
  const Ref<platform::Container> circle_;
  const Ref<platform::Bitmap> glow_;
};

}  // namespace der2::main::view::header
