/*
 * Keeps four flags in step with the server's record of the quest. A finished step sets its flag
 * here first, then `setQuest` sends all four together. Loading and storing both go through `ask`,
 * and each accepted answer overwrites the flags in `update` and is announced as QUEST_UPDATED.
 */
#include "client/main/QuestProxy.h"

#include "client/common/Names.h"
#include "client/core/Configuration.h"
#include "client/main/MainNotifications.h"
#include "client/main/ShareDer2PostCommand.h"
#include "client/rest/LobbyServerRequest.h"

namespace der2::main {

using rest::LobbyServerRequest;

QuestProxy* QuestProxy::current() {
  platform::Facade* main = getFacade("Main");
  return main ? main->retrieveProxy<QuestProxy>(NAME).get() : nullptr;
}

void QuestProxy::getQuest() { ask("getQuest"); }

void QuestProxy::setQuest() {
  ask("setQuest",
      Value::object({{"like", like_}, {"invite", invite_}, {"share", share_}, {"buy", buy_}}));
}

void QuestProxy::ask(const QString& method, const Value& params) {
  // An answer to an earlier request could undo a flag set since, so those are dropped before the
  // new request goes out.
  last_.dropEarlier();
  sendRequest(
      make<LobbyServerRequest>(method, last_.only(callback(this, &QuestProxy::update)), params));
}

void QuestProxy::update(const Value& answer) {
  const Value& steps = answer["quest"]["quests"];
  like_ = steps["like"].toFlag();
  invite_ = steps["invite"].toFlag();
  share_ = steps["share"].toFlag();
  buy_ = steps["buy"].toFlag();
  // A quest that was complete at the start has been announced before.
  sendAndRoute(MainNotifications::QUEST_UPDATED, initiated_ && questComplete());
  // Set after the notification, so the first answer reports false even with all four steps done. A
  // later answer with four steps reports true.
  initiated_ = true;
}

void QuestProxy::handleEdgeCreate() {
  // `exchange` sets the flag and returns its old value, so a repeated like sends nothing.
  if (std::exchange(like_, true)) return;
  setQuest();
}

void QuestProxy::invite() {
  sendNotification(
      MainNotifications::INVITE_FRIENDS,
      Value::object({{"callback", callback(this, &QuestProxy::handleInvited)},
                     {"limit", configuration()->getConfigVar("questNumInvitations")}}));
}

void QuestProxy::handleInvited(const Value& friendIds) {
  const int needed = configuration()->getConfigVar("questNumInvitations").toInt();
  // If the configured number is 3, a list of two ids changes nothing. The like must come first,
  // and an invite that is already done is not stored again.
  if (!friendIds.isList() || friendIds.size() < needed || !like_ || invite_) return;
  invite_ = true;
  setQuest();
  sendAndRoute(MainNotifications::SHOW_QUEST);
}

void QuestProxy::share() { ShareDer2PostCommand::post(callback(this, &QuestProxy::handleShared)); }

void QuestProxy::handleShared() {
  share_ = true;
  setQuest();
}

void QuestProxy::buyPremium() {
  // The shop keeps this callback when it opens and calls it after a payment.
  sendNotification(
      MainNotifications::BUY_PREMIUM,
      Value::object({{"onPaymentSuccess", callback(this, &QuestProxy::handleBuyPremium)}}));
}

bool QuestProxy::handleBuyPremium() {
  // Buying counts only as the last step, when the other three are done, so `questStep` goes from 3
  // to 4 here.
  if (!like_ || !share_ || !invite_ || buy_) return false;
  buy_ = true;
  setQuest();
  return true;
}

}  // namespace der2::main
