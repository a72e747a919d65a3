#include "client/main/view/gifts/InboxMessagesProxy.h"

#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/main/MainNotifications.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/social/FacebookProxy.h"

namespace der2::main::view::gifts {

using common::PlayerVO;
using rest::LobbyServerRequest;

namespace {

constexpr int kMostAnswers = 50;

QString socialIdOf(const InboxMessageVO& message) {
  return message.user->social() ? message.user->social()->id : QString();
}

}  // namespace

InboxMessageVO::InboxMessageVO(const Value& record)
    : id(record["id"].toText()),
      user(make<PlayerVO>(record["user"])),
      chips(record["chips"].toInt()),
      accepted(record["accepted"].toFlag()),
      type(record["type"].toText()),
      canSendBack(isGift()) {}

InboxMessagesProxy* InboxMessagesProxy::current() {
  platform::Facade* main = getFacade("Main");
  return main ? main->retrieveProxy<InboxMessagesProxy>(NAME).get() : nullptr;
}

// What the server knows.

void InboxMessagesProxy::getCurrentReceivers() {
  sendRequest(make<LobbyServerRequest>("getCurrentReceivers",
                                       callback(this, &InboxMessagesProxy::takeReceivers)));
}

void InboxMessagesProxy::takeReceivers(const Value& result) {
  if (!result["receivers"].isList()) return;
  receivers_.clear();
  for (const Value& each : result["receivers"].items()) {
    receivers_ += make<PlayerVO>(each["receiver"]);
  }
  update();
  sendAndRoute(MainNotifications::INBOX_UPDATED);
}

void InboxMessagesProxy::getInboxMessages() { load(MainNotifications::GIFTS_LIST_LOADED); }

void InboxMessagesProxy::load(const QString& toldBy) {
  sendRequest(make<LobbyServerRequest>("getInboxMessages",
                                       callback(this, [this, toldBy](const Value& result) {
                                         takeMessages(result);
                                         sendNotification(toldBy);
                                       })));
}

void InboxMessagesProxy::takeMessages(const Value& result) {
  if (!result["inboxMessages"].isList()) return;
  messages_.clear();
  for (const Value& record : result["inboxMessages"].items()) messages_ += InboxMessageVO(record);
  update();
}

// Who has got a gift today needs no answer, and what is done with goes.
void InboxMessagesProxy::update() {
  for (InboxMessageVO& message : messages_) {
    message.canSendBack = message.isGift() && !hasReceived(*message.user);
  }
  messages_.removeIf(
      [](const InboxMessageVO& message) { return message.accepted && !message.canSendBack; });
}

// Messages.

QStringList InboxMessagesProxy::idsOf(const Test& test) const {
  QStringList ids;
  for (const InboxMessageVO& message : messages_) {
    if (test(message)) ids += message.id;
  }
  return ids;
}

bool InboxMessagesProxy::canAcceptAll() const {
  return std::ranges::any_of(messages_, std::logical_not(), &InboxMessageVO::accepted);
}

void InboxMessagesProxy::change(const QString& method, const QStringList& messageIds,
                                const platform::Callback& onDone) {
  QStringList types;
  for (const InboxMessageVO& message : messages_) {
    if (messageIds.contains(message.id)) types += message.type;
  }
  const auto taken = [this, onDone](const Value& result) {
    takeMessages(result);
    sendNotification(MainNotifications::INBOX_UPDATED);
    onDone();
  };
  sendRequest(make<LobbyServerRequest>(
      method, callback(this, taken),
      Value::object({{"ids", messageIds.join(u',')}, {"types", types.join(u',')}}),
      callback(this, &InboxMessagesProxy::reload)));
}

// After a fault nobody knows what the server has done.
void InboxMessagesProxy::reload() { load(MainNotifications::INBOX_UPDATED); }

void InboxMessagesProxy::accept(const QStringList& messageIds,
                                const platform::Callback& onAccepted) {
  change("acceptInboxMessage", messageIds, onAccepted);
}

void InboxMessagesProxy::acceptAll() {
  accept(idsOf([](const InboxMessageVO& message) { return !message.accepted; }));
}

void InboxMessagesProxy::remove(const QString& messageId) {
  removeThose([&](const InboxMessageVO& message) { return message.id == messageId; });
}

void InboxMessagesProxy::deleteAccepted() {
  if (!messages_.isEmpty()) removeThose(&InboxMessageVO::accepted);
}

void InboxMessagesProxy::removeThose(const Test& test) {
  change("deleteInboxMessage", idsOf(test));
  messages_.removeIf(test);
  sendNotification(MainNotifications::INBOX_UPDATED);
}

// Gifts.

social::ISocialProxy::Users InboxMessagesProxy::candidates() const {
  const auto friends = social::FacebookProxy::current();
  return friends ? friends->getAppUsersExcluding(receivers_) : social::ISocialProxy::Users();
}

int InboxMessagesProxy::giftsLeft() const {
  return configuration()->getConfigVar("maxGifts").toInt() - static_cast<int>(receivers_.size());
}

bool InboxMessagesProxy::hasReceived(const PlayerVO& player) const {
  return std::ranges::any_of(receivers_, [&](const auto& each) { return each->id == player.id; });
}

bool InboxMessagesProxy::canSendTo(const PlayerVO& player) const {
  return player.bAllowGift && player.id != session()->player->id && !hasReceived(player);
}

void InboxMessagesProxy::sendGift(const QStringList& friendIds, const platform::Callback& onSent) {
  const auto& own = session()->player->social();
  if (!own || friendIds.isEmpty()) return;
  sendRequest(
      make<LobbyServerRequest>("send",
                               callback(this,
                                        [this, onSent] {
                                          getCurrentReceivers();
                                          onSent();
                                        }),
                               Value::object({{own->multipleIdsFieldName, friendIds.join(u',')}}),
                               callback(this, &InboxMessagesProxy::reload)));
}

QStringList InboxMessagesProxy::getSendBackToAllUserIds() const {
  QStringList ids;
  for (const InboxMessageVO& message : messages_) {
    const QString id = socialIdOf(message);
    if (message.canSendBack && !id.isEmpty() && !ids.contains(id)) ids += id;
  }
  return ids.mid(0, kMostAnswers);
}

void InboxMessagesProxy::sendBackTo(const QStringList& friendIds) {
  const QStringList friends = friendIds.mid(0, std::max(giftsLeft(), 0));
  const auto isTheirs = [friends](const InboxMessageVO& message) {
    return message.isGift() && friends.contains(socialIdOf(message));
  };
  const auto answer = callback(this, [this, friends, isTheirs] {
    sendGift(friends, callback(this, [this, isTheirs] {
               removeThose([&](const InboxMessageVO& message) {
                 return isTheirs(message) && message.accepted;
               });
             }));
  });
  const QStringList unopened =
      idsOf([&](const InboxMessageVO& message) { return isTheirs(message) && !message.accepted; });
  if (unopened.isEmpty())
    answer();
  else
    accept(unopened, answer);
}

}  // namespace der2::main::view::gifts
