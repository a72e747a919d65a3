/*
 * Claims bonus keys and shows what each one brings: a reward, an offer, free spins on the wheel,
 * or the reason for a refusal. A key is stored as open before it is sent and removed once it is
 * settled, so a key cut off by the end of a run is claimed again in the next. The answer passes
 * through the table's afterGame() before anything is presented. Free spins take a longer way, as
 * the wheel's configuration is loaded first.
 */
#include "client/main/MainProxy.h"

#include "client/common/AbstractCommand.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/LaunchVars.h"
#include "client/common/RewardVO.h"
#include "client/common/Session.h"
#include "client/common/StoredNames.h"
#include "client/common/actions/GameActions.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/OwedRewards.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/wheel/WheelOfFortuneMediator.h"
#include "client/rest/LobbyServerRequest.h"

namespace der2::main {

using core::CoreNotifications;
using view::wheel::WheelOfFortuneMediator;
using view::wheel::WheelOfFortuneProxy;

namespace {

// Ahead of the windows that come with the login.
constexpr int kWheelPriority = 20;
// Bonus keys whose reward the player has not taken yet.
const common::StoredNames kOpenKeys("openBonusKeys");

// Claims the launch parameter "bonusKey" once, and the keys that earlier runs have left open.
class ClaimBonusCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override {
    const auto proxy = facade()->retrieveProxy<MainProxy>(MainProxy::NAME);
    const QString key = getLaunchVar("bonusKey").toText(QString());
    // Cleared after it is read, so a second "claim bonus" does not send the same key again.
    common::LaunchVars::setNewValue("bonusKey", Value());
    if (!key.isEmpty()) proxy->getTicketInfo(key);
    // The key sent just above is not repeated here, because getTicketInfo() has already noted it
    // as asked.
    proxy->claimAgain();
  }
};

QString reasonFor(const Value& refusal) {
  static const QHash<QString, QString> reasons{
      {"PlayerRewardedBefore", "ErrorAlreadyClickedByUser"},
      {"bonusDeleted", "ErrorClicksLimit"},
      {"PlayerNotInTargetUser", "ErrorBonusWrongOwner"},
      {"bonusLimitError", "ErrorDailyLimitReached"},
      {"dailyBonusCollected", "DailyBonusError"}};
  // The limit flag goes before the error's name. With the flag set, the result is
  // "BonusExpiredDialog_ErrorDailyLimitReached"; an error that is not in the table gives
  // "BonusExpiredDialog_ErrorBonusExpired".
  const QString error = refusal["bonusLimit"].toFlag() ? QStringLiteral("bonusLimitError")
                                                       : refusal["ERROR"].toText();
  return "BonusExpiredDialog_" + reasons.value(error, "ErrorBonusExpired");
}

}  // namespace

void MainProxy::onRegister() {
  facade()->registerCommand<ClaimBonusCommand>(CoreNotifications::CLAIM_BONUS);
}

void MainProxy::getTicketInfo(const QString& bonusKey, bool isRepeated) {
  // Two records: `asked_` stops a second request for the key by claimAgain(), while the stored
  // name survives until the key is settled.
  asked_ += bonusKey;
  kOpenKeys.add(bonusKey);
  const auto answered = [this, bonusKey, isRepeated](const Value& bonus) {
    // A repeated key that brings nothing is dropped without a word, as the player did not ask for
    // it in this run.
    if (isRepeated && !bonus["bonusAssigned"].toFlag()) return kOpenKeys.remove(bonusKey);
    gameTable::GameTableView::afterGame(
        callback(this, [this, bonusKey, bonus] { present(bonusKey, bonus); }));
  };
  const auto refused = [bonusKey] {
    // A refused request also settles the key, so it is not tried again at the next start.
    kOpenKeys.remove(bonusKey);
    core::OwedRewards::tellRefusal();
  };
  sendRequest(make<rest::LastingRequest>("getTicketInfo", callback(this, answered),
                                         Value::object({{"ticket", bonusKey}}), callback(refused),
                                         rest::LastingRequest::ANY_ERROR));
}

void MainProxy::claimAgain() {
  for (const QString& key : kOpenKeys.all()) {
    if (!asked_.contains(key)) getTicketInfo(key, true);
  }
}

void MainProxy::present(const QString& bonusKey, const Value& bonus) {
  const bool isReward = bonus["bonusAssigned"].toFlag() && bonus["bonusReward"].toFlag();
  // A reward keeps its key open until the player collects it. Any other answer settles the key
  // now.
  if (!isReward) kOpenKeys.remove(bonusKey);
  if (!bonus["bonusAssigned"].toFlag()) {
    const QString reason = localization()->getText(reasonFor(bonus));
    coreFacade()->routeNotification(CoreNotifications::SHOW_ALERT,
                                    make<common::AlertFeedVO>(reason));
  } else if (isReward) {
    const auto reward =
        make<common::RewardVO>(bonus["bonusReward"], bonus["bonusKey"]["id"].toText(QString()),
                               bonus["isSharedBonus"].toFlag());
    // Captures only the key, so it does not depend on this proxy when the reward is collected.
    reward->onCollected = callback([bonusKey] { kOpenKeys.remove(bonusKey); });
    sendNotification(MainNotifications::SHOW_REWARD_DIALOG, reward);
  } else if (bonus["premiumPackages"].toFlag()) {
    sendNotification(MainNotifications::SHOW_BROKE_OFFER_DIALOG, bonus);
  } else if (const int spins = bonus["freeSpins"].toInt(); spins > 0 || spins == -1) {
    // Any positive number and -1 open the wheel. With 0 or another negative number nothing is
    // shown.
    openWheel(spins);
  }
}

// The wheel has to know of the free spins before it opens.
void MainProxy::openWheel(const Value& freeSpins) {
  const auto queue = [this, freeSpins] { queueWheel(freeSpins); };
  // The table is asked again after the configuration has arrived, because a game may have begun
  // during the loading.
  const auto answered = [this, queue] {
    gameTable::GameTableView::afterGame(callback(this, queue));
  };
  WheelOfFortuneProxy::current()->loadConfig(callback(this, answered));
}

// A wheel that is open or waiting already will do: it offers the new free spins too.
void MainProxy::queueWheel(const Value& freeSpins) {
  using common::actions::ShowPopupAction;
  // Checked only now, after both waits, since the wheel may have been opened or queued in the
  // meantime.
  const auto wheel = facade()->retrieveMediator(WheelOfFortuneMediator::NAME);
  if (!wheel || session()->popupManager()->holds(wheel.get()) ||
      ShowPopupAction::isQueued(wheel.get()))
    return;
  session()->popupsQueue()->pushAction(
      make<ShowPopupAction>(wheel, Value::object({{"freeSpins", freeSpins}}), kWheelPriority));
}

}  // namespace der2::main
