#pragma once

#include "client/common/IPopup.h"
#include "client/gameElements/GuiTextField.h"
#include "client/gameElements/TitledGuiButton.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::assets {

// The frame of most dialogs: background, close button, header icon and header text, centred on the
// stage when it is created. `bgType` 1 is the wide background.
class DialogBasicAssets : public kit::guiModule::gui::GuiElement, public common::PopupView {
 public:
  DialogBasicAssets(const QString& iconImg, const QString& iconImgAtlas, unsigned bgType = 0,
                    unsigned closeBtnType = 0);
  Ref<platform::DisplayObject> closeButton() const override { return closeBtn; }

  Ref<kit::guiModule::gui::GuiBitmap> closeBtn;
  void setHeader(const QString& text);
  // A dialog may replace this with a field of its own.
  Ref<platform::DisplayObject> headerTxt;

 protected:
  Ref<platform::Bitmap> bg;
  Ref<kit::guiModule::gui::GuiBitmap> icon;
};

// The alert's four buttons, side by side until the alert lays them out.
class ButtonContainerAssets : public platform::Container {
 public:
  ButtonContainerAssets();

  using Button = Ref<gameElements::TitledGuiButton>;
  const Button buyBtn;
  const Button cancelBtn;
  const Button okBtn;
  const Button quickbuyBtn;
};

class AlertAssets : public platform::Container {
 public:
  AlertAssets();

  const Ref<kit::guiModule::gui::GuiBitmap> background;
  const Ref<gameElements::GuiTextField> titleTxt;
  const Ref<gameElements::GuiTextField> messageTxt;
  const Ref<ButtonContainerAssets> buttonsContainer;
};

// A text that comes down, rises and fades, once. Sends "displayed" and "complete".
class PopUpAnimation : public kit::guiModule::gui::GuiElement {
 public:
  PopUpAnimation();
  // Uses white letters instead of gold ones.
  void setPlain();
  // Jumps to the end of the current movement, without an event.
  void stop();

  const Ref<gameElements::GuiTextField> textField;

 private:
  void play();
  void onDisplayed();
  void onComplete();

  double restingY_ = 0;
};

}  // namespace der2::assets
