/*
 * Turns a list of windows, each with a name and parameters, into actions on the session's popups
 * queue. execute() first drops windows that lack fields or whose reward is already collected, then
 * actionFor() picks the action by name, mostly through popup(), which needs a registered mediator.
 * Null means "don't queue" all the way through, and execute() logs it. Some steps also have
 * effects outside the queue, such as storing the invitation reward or asking for the rating box,
 * and these happen while the list is parsed, not when a window opens.
 */
#include "client/main/ParsePopupsQueueCommand.h"

#include <algorithm>

#include "client/common/RewardVO.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/Localization.h"
#include "client/lobby/TableActions.h"
#include "client/lobby/TableDefinitionVO.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/main/view/inviteFriends/FacebookInvitationsProxy.h"
#include "client/main/view/rewards/TableUnlockedPopup.h"
#include "client/setting/RateBoxManager.h"
#include "client/social/FacebookProxy.h"
#include "client/tools/AndroidPurchaseManager.h"
#include "devlibs/logger/Logger.h"

namespace der2::main {

using common::actions::SendNotificationAction;
using common::actions::ShowPopupAction;
using common::model::premium::PremiumProxy;

namespace {

// Whether the window has all fields that its dialog needs.
bool isWhole(const QString& window, const Value& params) {
  // A window may have several rows, and needs all of them: HIGHER_STAKE with a table but no textId
  // is left out. A window without a row needs nothing and passes.
  static const QMultiHash<QString, QString> needed{
      {"SPECIAL_OFFER_FOR_BROKE", "premiumPackages"},
      {"UNLOCKED_TABLE", "newAvailableTableDefinition"},
      {"UNLOCKED_BOOST", "boostId"},
      {"DAILY_BONUS", "bonusReward"},
      {"HIGHER_STAKE", "higherTableDefinition"},
      {"HIGHER_STAKE", "textId"}};
  const QStringList names = needed.values(window);
  return std::ranges::none_of(names, [&](const QString& name) { return params[name].isNone(); });
}

// Whether the player has taken the reward already. The server may not know yet.
bool isCollected(const Value& params) {
  const WalletProxy* wallet = WalletProxy::current();
  // The ticket is either directly in the parameters or inside the bonus reward, so both places are
  // checked. Without a wallet nothing counts as collected.
  return wallet && (wallet->isCollected(params["ticket"].toText(QString())) ||
                    wallet->isCollected(params["bonusReward"]["ticket"].toText(QString())));
}

}  // namespace

void ParsePopupsQueueCommand::execute(const platform::Notification& notification) {
  const auto log = logger::Logger::getChannel("popups");
  devlib::actions::ActionsSequenceBlock& queue = *session()->popupsQueue();
  log->debug("current queue: " + queue.trace());
  const Value& windows = notification.body();
  if (windows.isList()) log->debug("popups : " + QString::number(windows.size()));
  for (const Value& window : windows.items()) {
    const QString name = window["name"].toText();
    const Value& params = window["params"];
    const bool isWanted = isWhole(name, params) && !isCollected(params);
    // isWhole() has to come first, since actionFor() reads the needed fields without checking them
    // again.
    if (const Action action = isWanted ? actionFor(name, params) : nullptr) {
      queue.pushAction(action);
      // Lowered only after an action was queued, because actionFor() has already built the current
      // value into it. If the second of three windows is left out, the others get 10 and 9.
      --priority_;
    } else {
      log->warning("left out: " + name);
    }
    log->debug("queue after parse: " + queue.trace());
  }
}

ParsePopupsQueueCommand::Action ParsePopupsQueueCommand::popup(const QString& mediator,
                                                               const Value& data) const {
  const auto dialog = facade()->retrieveMediator(mediator);
  // A dialog whose mediator isn't registered gives null, so its window is left out like an unknown
  // one.
  return dialog ? Action(make<ShowPopupAction>(dialog, data, priority_)) : nullptr;
}

ParsePopupsQueueCommand::Action ParsePopupsQueueCommand::actionFor(const QString& window,
                                                                   const Value& params) {
  // Offers that sell something need a store. Without one, their names match no branch below and
  // end at the final null.
  const bool hasStore = tools::AndroidPurchaseManager::hasStore();
  if (window == "LIKE_DIALOG") {
    // The launch variable "like" with the value 1 suppresses this dialog.
    return getLaunchVar("like").toText() == "1" ? nullptr : popup("LikePopupMediator");
  }
  if (window == "INBOX_DIALOG") return popup("InboxMediator");
  if (window == "SPECIAL_OFFER_FOR_BROKE" && hasStore) {
    return popup("BrokeOfferMediator",
                 Value::object({{"packages", PremiumProxy::packagesOf(params["premiumPackages"])},
                                {"titleID", params["titleTextId"]},
                                {"titleCV", params["titleCV"]},
                                {"timeout", params["windowTimeout"]}}));
  }
  if (window == "INVITE" || window == "INVITES_REQUIRED") return invite(params);
  if (window == "GIFTS") return gifts();
  if (window == "SHARE") {
    return make<SendNotificationAction>(MainNotifications::SHARE_DER2_POST, priority_);
  }
  if (window == "RADIQUEL_SPIN") return wheel();
  if (window == "UNLOCKED_TABLE") return unlockedTable(params);
  if (window == "UNLOCKED_BOOST") {
    return popup("BoostUnlockedPopup", Value::list({params["boostId"]}));
  }
  if (window == "DAILY_BONUS") {
    // The reward object is built from all parameters, not just from `bonusReward`.
    return popup("DailyBonusPopupMediator",
                 Value::object({{"reward", make<common::DailyBonusVO>(params)}}));
  }
  // Only a player at a table can move on from it.
  if (window == "HIGHER_STAKE" && session()->playing) {
    const Value& table = params["higherTableDefinition"];
    // The unit of the higher table fills CARD_VALUE in the text that `textId` names.
    const QString text = localization()->getTextExt(params["textId"].toText(),
                                                    Value::object({{"CARD_VALUE", table["unit"]}}));
    return make<view::rewards::AskToMoveToHigherStakesAction>(text, table, priority_);
  }
  if (window == "FTD_SPECIAL_OFFER" && hasStore) return popup("FTDOfferMediator", params);
  return nullptr;
}

ParsePopupsQueueCommand::Action ParsePopupsQueueCommand::invite(const Value& params) const {
  const int reward = params["chipsRewardForInvitingUsers"].toInt();
  // Stored before the checks below, so the session learns the reward even if no dialog follows.
  // Zero or a missing value keeps the earlier one.
  if (reward > 0) session()->chipsRewardForInvitingUsers = reward;
  const auto* invitations = view::inviteFriends::FacebookInvitationsProxy::current();
  // With nobody to invite, the dialog would have nothing to offer.
  if (!invitations || invitations->candidates().isEmpty()) return nullptr;
  const Value data = Value::object();
  const Value& required = params["requiredInvitesAmount"];
  // This field, not the window's name, decides whether invitations are a condition. Without it the
  // dialog gets an empty object and no follow-up actions.
  if (!required.isNone()) {
    data.set("title", localization()->getTextExt("InviteFriendDialog_InvitesRequired",
                                                 Value::object({{"CARD_VALUE", params["cv"]},
                                                                {"INVITES_AMOUNT", required}})));
    data.set("preselectAmount", required);
    data.set("requiredAmount", required);
    const bool playing = session()->playing;
    const Value& opened = params["openedTableId"];
    // What follows is fixed now, by whether the player is at a table at this moment. In the lobby,
    // with tableId 7 and openedTableId 5, sending the invitations leads to table 7 and closing the
    // dialog to table 5. At a table, sending moves him to a higher stake and closing does nothing
    // more.
    data.set("onInvitesSent", playing
                                  ? Value(make<lobby::MoveToHigherStakeAction>())
                                  : Value(make<lobby::ConnectToTableAction>(params["tableId"])));
    data.set("onClose", playing || opened.isNone()
                            ? Value(nullptr)
                            : Value(make<lobby::ConnectToTableAction>(opened)));
  }
  return popup("InviteFriendsPopupMediator", data);
}

ParsePopupsQueueCommand::Action ParsePopupsQueueCommand::gifts() const {
  const auto* inbox = view::gifts::InboxMessagesProxy::current();
  const auto friends = social::FacebookProxy::current();
  // Both proxies must exist, although the friends are used only for the log below.
  if (!inbox || !friends) return nullptr;
  QStringList receivers;
  for (const auto& each : inbox->currentReceivers()) receivers += each->id;
  QStringList users;
  for (const auto& each : inbox->candidates()) users += each.id;
  const auto log = logger::Logger::getChannel("gifts");
  log->debug("current receivers: " + receivers.join(','));
  log->debug("app users: " + friends->appUsersIds().join(','));
  log->debug("giftsUsers : " + users.join(','));
  // Only the candidates decide. The current receivers and the app users are just logged.
  return users.isEmpty() ? nullptr : popup("GiftsFriendsSelector");
}

// Queues the wheel once for each list of windows, and only if it is not waiting already.
ParsePopupsQueueCommand::Action ParsePopupsQueueCommand::wheel() {
  const QString wheel = "WheelOfFortuneMediator";
  // The flag is set on the first call even if the next check then rejects the wheel, so a second
  // request in the same list always gives null.
  if (std::exchange(hadWheel_, true)) return nullptr;
  if (ShowPopupAction::isQueued(facade()->retrieveMediator(wheel).get())) return nullptr;
  return popup(wheel);
}

ParsePopupsQueueCommand::Action ParsePopupsQueueCommand::unlockedTable(const Value& params) const {
  // The rating box needs a level of at least 3, and no known player means no box. It is requested
  // even if the popup below turns out to be null.
  if (session()->player && session()->player->level > 2) {
    setting::RateBoxManager::getInstance().forceShowRatingBox();
  }
  // The popup gets the same ticket that isCollected() looks up when the window arrives again.
  return popup(
      "TableUnlockedPopup",
      Value::object(
          {{"table", make<lobby::TableDefinitionVO>(params["newAvailableTableDefinition"])},
           {"ticket", params["ticket"]}}));
}

}  // namespace der2::main
