/*
 * Builds text fields with the gold look, fills them in the fat font and squeezes text that is too
 * wide. Call narrow() after the text is set, since it measures it.
 */
#include "client/effects/GoldText.h"

#include <algorithm>

#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"

namespace der2::effects {

Ref<gameElements::GuiTextField> goldText(int fontSize, const TextBox& box, const QString& align) {
  const auto text = assets::GlobalAssets::getNewTextField(fontSize, box.width, box.height, align);
  text->setMultiline(true);
  text->setWordWrap(true);
  text->metaData = gameElements::GuiTextField::MetaData{.middle = true};
  text->moveTo(s(box.x), s(box.y));
  MetalEffect::registerText(text);
  return text;
}

void setGold(const Ref<gameElements::GuiTextField>& field, const QString& text) {
  core::Localization::setText(field, text, core::Localization::FONT_FAT);
}

void narrow(platform::TextField& field, double room) {
  const double width = field.width();
  // Text 200 wide in a room of 150 gets a scale of 0.75; shorter text is never stretched. The
  // lower bound of 1 avoids a division by zero for empty text.
  field.setScaleX(std::min(1.0, room / std::max(field.textWidth(), 1.0)));
  // Scaling has changed the field's width too, so it is set back.
  field.setWidth(width);
}

}  // namespace der2::effects
