/*
 * Fills the menu's tiles from their records and turns taps into events. A `setData` override first
 * runs `MenuTile::setData`, which stores the record, shows or hides the tile and writes its name.
 * With a record, the prize tiles then write their own texts, start the countdown and end with the
 * view's `arrange`, because positions there depend on the widths of the new texts. The end of the
 * countdown is sent on as the tile's own event.
 */
#include "client/lobby/MenuTile.h"

#include "client/assets/Layout.h"
#include "client/assets/TutorialAssets.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/ShortText.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "platform/InputEvents.h"

namespace der2::lobby {

using common::IMVCActor;
using core::Localization;
using dorvanuke::utils::GameTimerEvent;
using effects::MetalEffect;

namespace {

constexpr double kArrowGap = 5;  // screen pixels
constexpr int kNickWidth = 150;  // design pixels

}  // namespace

MenuTile::MenuTile(const Ref<MenuTileAssets>& view) : ViewController(view) {
  view->setChildrenTakePointer(false);
  view->setVisible(false);
  view->addEventListener("click", callback(this, &MenuTile::onClick));
  MetalEffect::registerText(view->label->textField);
  // The ribbon exists only if `addComingSoon` ran on the view before this constructor. One added
  // later gets no caption here.
  if (view->comingSoon)
    view->comingSoon->setCaption(IMVCActor::localization()->getText("Cube_Coming_Soon"));
}

void MenuTile::setData(const Ref<MenuTileVO>& data) {
  data_ = data;
  view().setVisible(data != nullptr);
  // Without a record the tile is hidden but keeps its old texts. Overrides must return here too,
  // since `data()` is now null.
  if (!data) return;
  view().setHandCursor(data->enabled);
  Localization::setText(view().label->textField, data->name, Localization::FONT_FAT);
}

void MenuTile::onClick() {
  // The listener stays registered, so the record is checked at the time of the tap.
  if (data_ && data_->enabled) dispatchEvent("click");
}

void MenuTile::showArrowAbove() {
  // Repeated calls leave a single arrow. Without this, `arrow_` would lose track of the former
  // one.
  hideArrow();
  const auto arrow = make<assets::TutorialArrow>();
  arrow->setRotation(180);
  // After half a turn the arrow extends left and up from its position, so x is its right edge.
  // With a label 200 wide and an arrow 40 wide, x is 120 and the arrow spans 80 to 120, centred on
  // 100.
  arrow->moveTo((view().label->width() + arrow->width()) / 2, -kArrowGap);
  arrow_ = view().addChild(arrow);
}

void MenuTile::hideArrow() {
  if (arrow_) view().removeChild(std::exchange(arrow_, nullptr));
}

// Prizes.

AbstractRewardMenuTile::AbstractRewardMenuTile(const Ref<AbstractRewardTileAssets>& view)
    : ViewController(view), timer_(make<dorvanuke::utils::GameTimer>()) {
  registerAutoRedispatch({GameTimerEvent::COUNTDOWN_FINISHED}, timer_.get());
}

void AbstractRewardMenuTile::showReward(const char* amount, const char* secondsLeft) {
  const QString reward =
      devlib::formatters::NumberFormatter::formatBigNumber(data()->getData(amount).toNumber());
  Localization::setText(view().rewardTxt,
                        IMVCActor::localization()->getTextExt("Cube_DailyReward_Reward",
                                                              Value::object({{"VALUE", reward}})),
                        Localization::FONT_FAT);
  // A countdown still running for the former record must end before the new one starts. The record
  // counts in seconds: 90 becomes 90000 for the timer.
  if (!countDownCompleted()) timer_->stop();
  timer_->countdown(1000 * data()->getData(secondsLeft).toNumber());
}

DailyRewardMenuTile::DailyRewardMenuTile(const Ref<DailyRewardTileAssets>& view)
    : ViewController(view),
      avatar_(make<gameElements::Avatar>(view->avatarContainer, false, false)) {
  Localization::setText(view->cta->textField,
                        IMVCActor::localization()->getText("Cube_DailyReward_CallToAction"),
                        Localization::FONT_FAT);
  MetalEffect::registerText(view->cta->textField);
}

void DailyRewardMenuTile::setData(const Ref<MenuTileVO>& data) {
  MenuTile::setData(data);
  if (!data) return;
  showReward("chipsReward4DailyBiggestChipsWin", "timeLeftToRewardUser");
  showLeader(data->getData("lobbyPlayerLightTO"), data->getData("chips"));
  view().arrange();
}

void DailyRewardMenuTile::showLeader(const Value& record, const Value& win) {
  const DailyRewardTileAssets& tile = view();
  tile.showLeader(record.isObject());
  // With no leader, his avatar, name and win are hidden, while the prize and its countdown stay.
  if (!record.isObject()) return;
  const auto leader = make<common::PlayerVO>(record);
  avatar_->setPlayer(leader);
  // The callback has to write a candidate before it can measure it. It accepts the text once the
  // field is no wider than `kNickWidth`, scaled to the screen.
  gameElements::showShortened(leader->nick, [&tile](const QString& markup) {
    Localization::setText(tile.leaderTxt, markup, Localization::FONT_FAT);
    return tile.leaderTxt->width() <= s(kNickWidth);
  });
  Localization::setText(tile.winTxt, win.toText(), Localization::FONT_FAT);
}

void DailyChallengeRewardMenuTile::setData(const Ref<MenuTileVO>& data) {
  MenuTile::setData(data);
  if (!data) return;
  showReward("reward", "timeLeftToReward");
  Localization::setText(view().challengeTxt, data->getData("text").toText(QString()));
  view().arrange();
}

}  // namespace der2::lobby
