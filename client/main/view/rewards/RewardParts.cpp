#include "client/main/view/rewards/RewardParts.h"

#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"

namespace der2::main::view::rewards {

Ref<gameElements::GuiTextField> goldText(int fontSize, const TextBox& box, const QString& align) {
  const auto text = assets::GlobalAssets::getNewTextField(fontSize, box.width, box.height, align);
  text->setMultiline(true);
  text->setWordWrap(true);
  text->metaData = gameElements::GuiTextField::MetaData{.middle = true};
  text->moveTo(s(box.x), s(box.y));
  effects::MetalEffect::registerText(text);
  return text;
}

void setGold(const Ref<gameElements::GuiTextField>& field, const QString& text) {
  core::Localization::setText(field, text, core::Localization::FONT_FAT);
}

ShareRow::ShareRow(const QString& atlas, const QString& check, const QString& box)
    : checkbox(make<assets::CheckBoxAssets>(atlas, check, box)),
      shareText(goldText(24, {50, 0, 600, 40}, "left")),
      checkbox_(make<gameElements::CheckBox>(checkbox)) {
  shareText->setTakesPointer(false);
  add(checkbox, shareText);
}

void ShareRow::setCaption(const QString& text) {
  core::Localization::setText(shareText, text);
  shareText->setWidth(shareText->textWidth() + s(8));
}

void ShareRow::offer(bool isGuest) {
  setVisible(!isGuest);
  checkbox_->setSelected(!isGuest);
}

void centre(platform::DisplayObject& part, double parentWidth) {
  part.setX((parentWidth - part.width()) / 2);
}

}  // namespace der2::main::view::rewards
