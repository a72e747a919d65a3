#pragma once

#include "client/common/IPopup.h"
#include "client/gameElements/TitledGuiButton.h"
#include "client/main/view/wheel/WheelAssets.h"

namespace der2::main::view::wheel {

// The dialog with the wheel, at the lower edge of the screen.
class WheelOfFortuneAssets : public platform::Container, public common::PopupView {
 public:
  using Text = Ref<gameElements::GuiTextField>;

  WheelOfFortuneAssets();
  Ref<platform::DisplayObject> closeButton() const override { return closeBtn; }
  // The dialog brings its own dark cover.
  bool DarkenBG() const override { return false; }

  // Places the timer below "free spin in", or alone in the middle of its plate.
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
  // On top of everything. Lets taps through.
  const Ref<platform::Container> prizeAnimation;

 private:
  double baseTimerFy_;
};

}  // namespace der2::main::view::wheel
