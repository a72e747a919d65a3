/*
 * Controls the avatar, name and experience in the header. `update` serves routine changes and
 * `reset` a changed account; both go through `showExperience`, which remembers the last value to
 * work out the gain.
 */
#include "client/main/view/header/PlayerProfile.h"

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/ShortText.h"

namespace der2::main::view::header {

using common::PlayerVO;
using core::Localization;
using core::Sounds;

PlayerProfile::PlayerProfile(const Ref<ProfileAssets>& view)
    : ViewController(view), avatar_(make<gameElements::Avatar>(view->avatarContainer)) {
  avatar_->addEventListener("click", callback(this, [this] {
                              Sounds::play(Sounds::BUTTON_CLICK);
                              dispatchEvent("select");
                            }));
  effects::MetalEffect::registerText(view->nameTxt);
  view->setVisible(false);
}

// An empty `experience_` marks the first call. The test must come before `showExperience`, which
// fills it; otherwise the name would never be written and the view would stay hidden.
void PlayerProfile::update(const Ref<PlayerVO>& player) {
  if (!experience_) {
    showName(player->nick);
    view().setVisible(true);
  }
  showExperience(player->experience);
  avatar_->setPlayer(player);
}

// Expects an earlier `update`, as this method doesn't make the view visible.
void PlayerProfile::reset(const Ref<PlayerVO>& player) {
  showName(player->nick);
  showExperience(player->experience);
  avatar_->resetPlayer(player);
}

// The first value has nothing to be compared with and shows no gain. After 1150, a value of 1200
// announces 50.
void PlayerProfile::showExperience(std::int64_t experience) {
  if (experience_) view().newXp->showValueChange(experience - *experience_);
  experience_ = experience;
}

void PlayerProfile::showName(const QString& nick) {
  const Ref<gameElements::GuiTextField>& field = view().nameTxt;
  // Each candidate is written into the real field, so that its width is measured in the font on
  // display.
  gameElements::showShortened(nick, [&field](const QString& markup) {
    Localization::setText(field, markup, Localization::FONT_FAT);
    return field->textWidth() <= field->width();
  });
}

}  // namespace der2::main::view::header
