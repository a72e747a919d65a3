/*
 * Announces unlocked boosts with a picture, a name and a description. The popup keeps the boosts
 * that a table listed last, which arrive by notification whether or not the dialog is open. show()
 * receives ids and looks up their texts in that list, and close() passes the ids on to the current
 * table, if there is one, after the player had the chance to share.
 */
#include "client/main/view/rewards/BoostUnlockedPopup.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/gameTable/BoostEffects.h"
#include "client/gameTable/Phases.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/main/MainNotifications.h"

namespace der2::main::view::rewards {

using core::Sounds;
using gameElements::TitledGuiButton;
using gameTable::Boost;
using gameTable::IBoostEffect;
using kit::guiModule::gui::GuiBitmap;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

// Used until a table has listed its boosts.
Ref<Boost> builtIn() {
  // As long as this is the sole entry, other ids find no boost and the dialog shows no name or
  // description.
  return Boost::fromObject(
      Value::object({{"id", IBoostEffect::XP_MULTIPLIER},
                     {"name", "XP Multiplier"},
                     {"description", "This is the description of this boost."}}));
}

}  // namespace

void registerBoostUnlocked(common::StartupRows& rows) {
  rows.addDialog<BoostUnlockDialogAssets, BoostUnlockedPopup>();
}

void BoostClip::selectFrame(const QString& boostId) {
  static const QHash<QString, QString> pictures{
      {IBoostEffect::CARD_EXPLOSION, "boost unlock/card explode"},
      {IBoostEffect::SHOW_TWO_SPADES, "boost unlock/show2"},
      {IBoostEffect::XP_MULTIPLIER, "boost unlock/xpboost"}};
  // The old picture goes first, so an id that is not in the table leaves the clip empty and not
  // with the previous boost.
  removeChildren();
  const QString picture = pictures.value(boostId);
  if (!picture.isEmpty()) addChild(make<GuiBitmap>(picture, atlas()));
}

BoostUnlockDialogAssets::BoostUnlockDialogAssets()
    : DialogBasicAssets("boost unlock/icon", atlas()),
      okBtn(
          make<TitledGuiButton>("boost unlock/btn", atlas(), TitledGuiButton::Label::centred(24))),
      shareRow(make<ShareRow>(atlas(), "boost unlock/sharecheck", "boost unlock/sharebox")) {
  okBtn->setHandCursor(true);
  centre(*okBtn, bg->width());
  okBtn->setY(s(510));
  shareRow->setY(s(572));
  // Only the heights of the icon and the share row are set here. Their widths depend on the
  // picture and the caption, so showBoost() centres them later.
  boostIcon_mc->setY(s(184));
  add(lightBehindPresent(), headerF, boostNameTxt, boostIcon_mc, descriptionF, okBtn, shareRow);
}

// The picture must be chosen before centring, as it decides the width of the icon.
void BoostUnlockDialogAssets::showBoost(const QString& id) {
  boostIcon_mc->selectFrame(id);
  centre(*boostIcon_mc, bg->width());
  centre(*shareRow, bg->width());
}

BoostUnlockedPopup::BoostUnlockedPopup(const Ref<BoostUnlockDialogAssets>& view)
    : ViewMediator(NAME, view), boosts_{builtIn()} {
  respond(gameTable::GamePhase::BOOSTS_UPDATE, &BoostUnlockedPopup::respondToBoostsUpdate);
}

void BoostUnlockedPopup::onRegister() {
  assets().setHeader(localization()->getText("gametable_boostUnlocked"));
  setGold(assets().headerF, localization()->getText("gametable_boostUnlocked_title"));
  assets().okBtn->setCaption(localization()->getText("gametable_boostUnlocked_getBoost"));
  assets().shareRow->setCaption(localization()->getText("gametable_boostUnlocked_celebrate"));
  assets().okBtn->addEventListener("click", callback(this, &BoostUnlockedPopup::close));
}

// Ignores the empty list that comes between two games.
void BoostUnlockedPopup::respondToBoostsUpdate(const Value& boosts) {
  if (boosts.size() == 0) return;
  // The new list replaces the old one as a whole, so boosts that the table no longer names are
  // dropped.
  boosts_.clear();
  for (const Value& boost : boosts.items()) boosts_ += boost.as<Boost>();
}

void BoostUnlockedPopup::show(const Value& data) {
  unlocked_.clear();
  for (const Value& id : data.items()) unlocked_ += id.toText();
  const auto isNew = [this](const Ref<Boost>& boost) { return unlocked_.contains(boost->id); };
  const auto found = std::find_if(boosts_.begin(), boosts_.end(), isNew);
  // Null if the list knows none of the ids. The texts then become empty and close() shares
  // nothing.
  boost_ = found == boosts_.end() ? nullptr : *found;
  setGold(assets().boostNameTxt, boost_ ? boost_->name : QString());
  setGold(assets().descriptionF, boost_ ? boost_->description : QString());
  // value(0) gives an empty id for an empty list, where a plain index would be out of range.
  assets().showBoost(unlocked_.value(0));
  AbstractPopupMediator::show(data);
  // Sets the tick anew at every opening, so an earlier choice is not carried over.
  assets().shareRow->offer(session()->isGuest);
  Sounds::play(Sounds::POPUP_SHOW_BOOST_UNLOCK);
}

void BoostUnlockedPopup::close() {
  if (assets().shareRow->isWanted() && boost_)
    sendNotification(MainNotifications::SHARE_BOOST_UNLOCK_WITH_FRIENDS, boost_);
  // The table gets the ids even if no boost was found for them.
  if (const auto table = gameTable::GameTableView::current()) table->boostUnlock(unlocked_);
  AbstractPopupMediator::close();
}

}  // namespace der2::main::view::rewards
