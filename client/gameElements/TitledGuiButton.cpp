/*
 * Builds a picture button with one text label on top. The look passed to the constructor fixes the
 * label's size, font and position, and zeros in it are replaced by the picture's own measures. The
 * text comes separately through setCaption, which can be called again to change it.
 */
#include "client/gameElements/TitledGuiButton.h"

#include "client/assets/Layout.h"
#include "client/common/Names.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "platform/Numbers.h"

namespace der2::gameElements {

using platform::toInt;

namespace {

// The height of one line. A label higher than its button could not be centred on it.
int lineOn(const platform::DisplayObject& button) {
  return toInt(std::min(s(BrisloLabel::kDefaultHeight), button.height()));
}

}  // namespace

TitledGuiButton::Label TitledGuiButton::Label::centred(int fontSize) {
  Label label;
  label.fontSize = fontSize;
  label.align = "center";
  label.place = kit::guiModule::gui::GuiElementAlignmentMethods::PARENT_MIDDLE_CENTER;
  return label;
}

// The base is built first, because the label's fallback size comes from the picture's width() and
// height(). `labelTxt` is the field inside `label`, so `label` has to stay declared before it.
TitledGuiButton::TitledGuiButton(const QString& assetName, const QString& atlasName,
                                 const Label& look)
    : GuiBitmap(assetName, atlasName),
      label(make<BrisloLabel>(look.width > 0 ? look.width : toInt(width()),
                              look.height > 0 ? look.height : lineOn(*this), look.fontSize,
                              look.fontColor, look.leading, look.align)),
      labelTxt(label->textField) {
  // Tools find the button by this name in every language.
  setName(assetName);
  setHandCursor(true);
  addChild(label);
  if (!look.place.isEmpty()) {
    label->setAlign(look.place);
    labelTxt->metaData->middle = true;
  } else {
    label->setX(look.x);
    label->setY(look.y);
  }
}

void TitledGuiButton::setCaption(const QString& text) {
  core::Localization::setText(labelTxt, text, core::Localization::FONT_FAT);
  effects::MetalEffect::registerText(labelTxt);
}

}  // namespace der2::gameElements
