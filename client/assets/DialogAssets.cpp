/*
 * Builds the frame of the dialogs, the alert with its buttons, and the gold text that pops up over
 * the game. The dialog parts are laid out once, in their constructors, from the sizes of their
 * pictures. The popup text runs by itself: being added to the stage starts its descent, the end of
 * that starts its rise, and the end of the rise hides it.
 */
#include "client/assets/DialogAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/effects/GoldText.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::assets {

using gameElements::TitledGuiButton;
using kit::animationUtils::TweenFactory;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using kit::guiModule::gui::GuiTextQuick;

namespace {

constexpr std::uint32_t kHeaderColour = 0x3A1C08;
// How far a popup text comes down and rises. More would let it cover the price of a card at the
// table.
constexpr int kRise = 36;

const QString& dialogs0() { return EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

}  // namespace

// Values of `bgType` and `closeBtnType` other than 1 select the default pictures.
DialogBasicAssets::DialogBasicAssets(const QString& iconImg, const QString& iconImgAtlas,
                                     unsigned bgType, unsigned closeBtnType)
    : closeBtn(closeBtnType == 1
                   ? make<GuiBitmap>("radiquel/x", EmbeddedAssets::DIALOGS_ASSETS1_ATLAS)
                   : make<GuiBitmap>("bonus/x", dialogs0())),
      headerTxt(make<GuiTextQuick>(QString(), 44, kHeaderColour)),
      bg(kit::guiModule::textures::AssetsManager::getImg(bgType == 1 ? "purchase/BG1" : "bonus/BG0",
                                                         dialogs0())),
      icon(make<GuiBitmap>(iconImg, iconImgAtlas)) {
  // The background goes in first, to lie behind the rest. The parts are added before they are
  // aligned, since the PARENT alignments refer to this element.
  add(bg, closeBtn, icon, headerTxt);
  setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
  closeBtn->setAlign(GuiElementAlignmentMethods::PARENT_TOP_RIGHT);
  // The shift is relative to the corner chosen by `setAlign`, so the order of the two calls
  // matters.
  closeBtn->moveBy(-s(20), s(19));
  closeBtn->setHandCursor(true);
  icon->setAlign(GuiElementAlignmentMethods::PARENT_TOP_LEFT);
  icon->moveBy(s(20), s(19));
  headerTxt->moveTo(icon->x() + icon->width() + s(5), icon->y() + s(13));
  // Makes the letters look engraved in the gold.
  headerTxt->setFilters({platform::Shadow{s(1), 90, 0xFFF3C9, 0.9, 1, 1}});
}

void DialogBasicAssets::setHeader(const QString& text) {
  using core::Localization;
  // A dialog may have put in its own field, and `setText` needs the concrete type. A replacement
  // therefore has to be a `GuiTextQuick` or a `TextField`.
  if (const auto quick = as<GuiTextQuick>(headerTxt)) {
    Localization::setText(quick, text, Localization::FONT_FAT);
  } else {
    Localization::setText(as<platform::TextField>(headerTxt), text, Localization::FONT_FAT);
  }
}

namespace {
Ref<TitledGuiButton> alertButton(const QString& picture) {
  return make<TitledGuiButton>(picture, dialogs0(), TitledGuiButton::Label::centred(24));
}
}  // namespace

ButtonContainerAssets::ButtonContainerAssets()
    : buyBtn(alertButton("quick buy/btn4")),
      cancelBtn(alertButton("quick buy/btn3")),
      okBtn(alertButton("quick buy/btn2")),
      quickbuyBtn(alertButton("quick buy/btn1")) {
  double x = 0;
  // Each button starts where the previous one ends, so widths of 100 give x 0, 100, 200 and 300.
  for (const Button& button : {buyBtn, cancelBtn, okBtn, quickbuyBtn}) {
    button->setX(x);
    x += button->width();
    addChild(button);
  }
}

// The texts take their width from the background, which is declared, and so created, before them.
// At a scaling factor of 1.5, a background of 600 pixels is 400 design pixels wide and gives
// fields of 340.
AlertAssets::AlertAssets()
    : background(make<GuiBitmap>("quick buy/BG", dialogs0())),
      titleTxt(GlobalAssets::getNewTextField(
          30, background->width() / GuiModuleSettings::SCALING_FACTOR() - 60, 40, "center")),
      messageTxt(GlobalAssets::getNewTextField(
          22, background->width() / GuiModuleSettings::SCALING_FACTOR() - 60, 100, "center")),
      buttonsContainer(make<ButtonContainerAssets>()) {
  messageTxt->setMultiline(true);
  messageTxt->setWordWrap(true);
  add(background, titleTxt, messageTxt);
  titleTxt->moveTo((background->width() - titleTxt->width()) / 2, s(12));
  messageTxt->moveTo((background->width() - messageTxt->width()) / 2,
                     titleTxt->y() + titleTxt->height());
  // Leaves 22 design pixels below the buttons. Their height is already known, as the container
  // fills itself when it is created.
  buttonsContainer->setY(background->height() - buttonsContainer->height() - s(22));
  addChild(buttonsContainer);
}

PopUpAnimation::PopUpAnimation() : textField(effects::goldText(60, {0, 90, 900, 120})) {
  textField->setVisible(false);
  addChild(textField);
  addEventListener("addedToStage", callback(this, &PopUpAnimation::play));
}

// Removes the gold look and replaces the filters with a black glow, which sets the letters off
// from the background.
void PopUpAnimation::setPlain() {
  textField->setLook(nullptr);
  textField->setFilters({platform::Glow{0, 1, s(5), s(5), 6}});
}

void PopUpAnimation::play() {
  removeEventListener("addedToStage", callback(this, &PopUpAnimation::play));
  // The position at this moment becomes the resting place, so the owner must place the element
  // before adding it to the stage.
  const double restingX = x();
  restingY_ = y();
  setAlpha(0);
  setScale(0.5);
  // The text grows from its middle.
  setX(restingX + textField->width() / 4);
  // Scaling works from the element's origin, so at half size the text's middle is only half as far
  // down. For a field at y 90 with text 60 high, the middle moves from 120 to 60; adding 60 makes
  // up for it, and the rise is then subtracted.
  setY(restingY_ + (textField->y() + textField->textHeight() / 2) / 2 - s(kRise));
  textField->setVisible(true);
  TweenFactory::tweenTo(
      Ref<PopUpAnimation>(this), 0.5,
      Value::object({{"alpha", 1},
                     {"x", restingX},
                     {"y", restingY_},
                     {"scaleX", 1},
                     {"scaleY", 1},
                     {"onComplete", callback(this, &PopUpAnimation::onDisplayed)}}));
}

// Rises slowly at first, so that the text can be read.
void PopUpAnimation::onDisplayed() {
  // Sent before the second tween starts, while the text is fully visible at its resting place.
  dispatchEvent("displayed");
  TweenFactory::tweenTo(
      Ref<PopUpAnimation>(this), 1.5,
      Value::object({{"alpha", 0},
                     {"y", restingY_ - s(kRise)},
                     {"ease", kit::animationUtils::Cubic::easeIn},
                     {"onComplete", callback(this, &PopUpAnimation::onComplete)}}));
}

// Restores the opacity and the position before the event, so listeners find the element at its
// resting place. Only the field is hidden, and since `play` has removed its listener, adding the
// element again does not repeat the animation.
void PopUpAnimation::onComplete() {
  textField->setVisible(false);
  setAlpha(1);
  setY(restingY_);
  dispatchEvent("complete");
}

void PopUpAnimation::stop() { TweenFactory::removeTweensOf(this); }

}  // namespace der2::assets
