/*
 * Fills the daily bonus dialog from the reward it is given and commits the reward's ticket when
 * the player collects. Fixed captions are set once at registration, and texts with numbers at
 * every opening. A bonus that the wallet already counts as collected dispatches "close" before
 * anything is shown.
 */
#include "client/main/view/rewards/DailyBonusPopupMediator.h"

#include "client/common/Session.h"
#include "client/core/Localization.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "kit/analyticsSolutions/Reporters.h"

namespace der2::main::view::rewards {

void registerDailyBonus(common::StartupRows& rows) {
  rows.addDialog<DailyBonusAssets, DailyBonusPopupMediator>();
}

void DailyBonusPopupMediator::onRegister() {
  const auto text = [](const char* id) { return localization()->getText(id); };
  setGold(assets().titleText, text("DailyBonusDlg_Title"));
  setGold(assets().baseText, text("DailyBonusDlg_Base"));
  setGold(assets().yourLvlText, text("DailyBonusDlg_YourLevel"));
  setGold(assets().bottom1Text, text("DailyBonusDlg_NextUnlock"));
  setGold(assets().bottom2Text, text("DailyBonusDlg_AlreadyUnlocked"));
  assets().collectBtn->setCaption(text("DailyBonusDlg_Collect"));
  assets().shareContainer->setCaption(text("DailyBonusDlg_Share"));
  assets().collectBtn->addEventListener("click", callback(this, &DailyBonusPopupMediator::collect));
  kit::analyticsSolutions::ButtonProxyReporter::applyAnalyticsOnClick(assets().collectBtn,
                                                                      "popup_close_button", name());
}

void DailyBonusPopupMediator::show(const Value& data) {
  // Kept in a member because collect() needs the ticket and the reward object later.
  bonus_ = data["reward"].as<common::DailyBonusVO>();
  // After a broken connection, the server may have offered the same bonus again.
  if (WalletProxy::current()->isCollected(bonus_->ticket)) return void(dispatchEvent("close"));
  const auto text = [](const char* id) { return localization()->getText(id); };
  // A factor of 2 becomes "(x2)".
  const auto factor = [](int number) { return "(x" + QString::number(number) + ")"; };
  setGold(assets().playedText,
          localization()->getTextExt("DailyBonusDlg_PlayedGames",
                                     Value::object({{"amt", bonus_->multiTotal}})));
  setGold(assets().yesText, text("DailyBonusDlg_Yes") + factor(bonus_->multiYes));
  setGold(assets().noText, text("DailyBonusDlg_No") + factor(bonus_->multiNo));
  setGold(assets().tableLevelText,
          text("DailyBonusDlg_Level") + " " + QString::number(bonus_->tableLevel));
  setGold(assets().tableBonusNum, QString::number(bonus_->tableChips));
  setGold(assets().tableUnitText,
          text("DailyBonusDlg_Table") + " " + QString::number(bonus_->tableUnit));
  // Comes after the texts above, since the view measures the table's level and chips to centre
  // them.
  assets().show(*bonus_, text("DailyBonusDlg_Total"));
  AbstractPopupMediator::show(data);
  assets().shareContainer->offer(session()->isGuest);
}

// Closing in another way does not pass through here and leaves the ticket uncommitted.
void DailyBonusPopupMediator::collect() {
  if (assets().shareContainer->isWanted())
    sendNotification(MainNotifications::SHARE_REWARD_WITH_FRIENDS, bonus_->rewardObj);
  // Does not depend on sharing, so a player who unticks the box gets his bonus as well.
  WalletProxy::current()->commitTicket(bonus_->ticket);
  close();
}

void DailyBonusPopupMediator::close() {
  // Without this the glow would go on starting itself every 2 seconds behind a closed dialog.
  assets().onClose();
  AbstractPopupMediator::close();
}

}  // namespace der2::main::view::rewards
