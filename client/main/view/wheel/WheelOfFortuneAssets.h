#pragma once

#include "client/common/IPopup.h"
#include "client/gameElements/TitledGuiButton.h"
#include "client/main/view/wheel/WheelAssets.h"

namespace der2::main::view::wheel {

// The wheel on its stage, at the lower edge of the screen.
class WheelOfFortuneAssets : public platform::Container, public common::PopupView {
 public:
  using Text = Ref<gameElements::GuiTextField>;

  WheelOfFortuneAssets();
  Ref<platform::DisplayObject> closeButton() const override { return closeBtn; }
  // It brings its own darkness.
  bool DarkenBG() const override { return false; }

  // Below "free spin in", or alone on its plate.
  void placeTimer(bool alone);

  const Text titleTxt;
  const Text nextFreeF;
  const Text timerTitleF;
  const Text timerF;
  const Ref<WheelAssets> wheel;
  const Ref<gameElements::TitledGuiButton> run;
  const Ref<kit::guiModule::gui::GuiBitmap> closeBtn;
  // Lights the slice at the pointer while a prize is shown.
  const Ref<kit::guiModule::gui::GuiBitmap> won;
  // Above all; lets taps through.
  const Ref<platform::Container> prizeAnimation;

 private:
  double baseTimerFy_;
};

}  // namespace der2::main::view::wheel
