/*
 * Supplies parts that the reward dialogs have in common: a row that offers sharing, and a picture
 * of light.
 */
#include "client/main/view/rewards/RewardParts.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"

namespace der2::main::view::rewards {

ShareRow::ShareRow(const QString& atlas, const QString& check, const QString& box)
    : checkbox(make<assets::CheckBoxAssets>(atlas, check, box)),
      shareText(goldText(24, {50, 0, 600, 40}, "left")),
      checkbox_(make<gameElements::CheckBox>(checkbox)) {
  checkbox_->addLabel(shareText);
  add(checkbox, shareText);
}

void ShareRow::setCaption(const QString& text) {
  core::Localization::setText(shareText, text);
  // Shrinks the field to its text, so that centring the row goes by what is seen. Set the caption
  // before centring.
  shareText->setWidth(shareText->textWidth() + s(8));
}

// Guests get neither the row nor a tick, so the hidden box does not stay selected.
void ShareRow::offer(bool isGuest) {
  setVisible(!isGuest);
  checkbox_->setSelected(!isGuest);
}

Ref<kit::guiModule::gui::GuiBitmap> lightBehindPresent() {
  const auto light = make<kit::guiModule::gui::GuiBitmap>(
      "daily bonus/img1", assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS);
  light->moveTo(s(12), s(90));
  return light;
}

}  // namespace der2::main::view::rewards
