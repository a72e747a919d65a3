/*
 * Runs one popup at a time: `play` builds and fills it, and its "complete" event leads to
 * `onComplete`, which removes it and reports the end.
 */
#include "client/gameElements/LocalizedAnimation.h"

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2::gameElements {

using core::Localization;
using core::Sounds;

void LocalizedAnimation::play() {
  dispose();
  popup_ = make<assets::PopUpAnimation>();
  popup_->addEventListener(COMPLETE, callback(this, &LocalizedAnimation::onComplete));
  if (isLoss_) popup_->setPlain();
  Localization::setText(popup_->textField, text_, Localization::FONT_FAT);
  popup_->setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
  popup_->moveBy(0, -s(200));
  addPicture();
  container_->addChild(popup_);
  Sounds::play(sound_);
}

void LocalizedAnimation::addPicture() {
  const auto picture = assets_ ? assets_->getSymbol(picture_) : nullptr;
  if (!picture) return;
  // Puts the centre of a picture drawn from its top left corner on the popup's origin.
  picture->moveTo(-picture->width() / 2, -picture->height() / 2);
  popup_->addChild(picture);
}

void LocalizedAnimation::dispose() {
  // The member is cleared first, so a second call does nothing, while the local reference keeps
  // the popup alive until it is removed.
  const Ref<assets::PopUpAnimation> popup = std::exchange(popup_, nullptr);
  if (!popup) return;
  popup->removeEventListener(COMPLETE, callback(this, &LocalizedAnimation::onComplete));
  popup->stop();
  container_->removeChild(popup);
}

void LocalizedAnimation::onComplete() {
  // Disposing comes first, so a listener can call `play` again without losing its new popup.
  dispose();
  dispatchEvent(COMPLETE);
}

}  // namespace der2::gameElements
