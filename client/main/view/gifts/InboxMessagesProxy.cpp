/*
 * Keeps the inbox messages and the record of who has received a gift, and turns the player's
 * actions into server requests. Actions mostly change the local data at once, and the server's
 * answer then replaces the whole message list. receivers_ is the server's list, while justSent_
 * holds the social ids of gifts that it doesn't contain yet; update() uses both to decide which
 * messages can be answered. From a change or reload until a valid list arrives, isLoaded_ is
 * false, and the dialog leaves its remaining rows as they are.
 */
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

// canSendBack is a first value taken from the type alone; update() corrects it by the gifts
// already sent.
InboxMessageVO::InboxMessageVO(const Value& record)
    : id(record["id"].toText()),
      user(make<PlayerVO>(record["user"])),
      chips(record["chips"].toInt()),
      accepted(record["accepted"].toFlag()),
      type(record["type"].toText()),
      canSendBack(isGift()) {}

// Gives null while there is no "Main" facade.
InboxMessagesProxy* InboxMessagesProxy::current() {
  platform::Facade* main = getFacade("Main");
  return main ? main->retrieveProxy<InboxMessagesProxy>(NAME).get() : nullptr;
}

// Loading.

void InboxMessagesProxy::getCurrentReceivers() {
  sendRequest(make<LobbyServerRequest>("getCurrentReceivers",
                                       callback(this, &InboxMessagesProxy::takeReceivers)));
}

void InboxMessagesProxy::takeReceivers(const Value& result) {
  // An answer without a list keeps the receivers known so far.
  if (!result["receivers"].isList()) return;
  receivers_.clear();
  for (const Value& each : result["receivers"].items()) {
    receivers_ += make<PlayerVO>(each["receiver"]);
    // An id moves from justSent_ to the server's list, or giftsLeft() would count that gift twice.
    if (const auto& social = receivers_.last()->social()) justSent_.removeAll(social->id);
  }
  // Must precede the notification, whose listeners read canSendBack.
  update();
  sendAndRoute(MainNotifications::INBOX_UPDATED);
}

void InboxMessagesProxy::getInboxMessages() { load(MainNotifications::GIFTS_LIST_LOADED); }

void InboxMessagesProxy::load(const QString& toldBy) {
  const auto taken = [this, toldBy](const Value& result) {
    takeMessages(result);
    sendNotification(toldBy);
  };
  // Wrapped by latest_, so that change() can drop this answer if it is still on its way.
  sendRequest(make<LobbyServerRequest>("getInboxMessages", latest_.only(callback(this, taken))));
}

void InboxMessagesProxy::takeMessages(const Value& result) {
  // Without a list, the old messages stay and isLoaded_ is not set.
  if (!result["inboxMessages"].isList()) return;
  isLoaded_ = true;
  messages_.clear();
  for (const Value& record : result["inboxMessages"].items()) messages_ += InboxMessageVO(record);
  update();
}

// A friend to whom the player has sent a gift today can't get another one. Messages with nothing
// left to do are removed.
void InboxMessagesProxy::update() {
  for (InboxMessageVO& message : messages_) {
    message.canSendBack = message.isGift() && !hasReceived(*message.user);
  }
  // Relies on the flags set just above. An accepted gift goes once its sender has had one, and an
  // accepted invitation reward goes at once; an unaccepted message stays in either case.
  messages_.removeIf(
      [](const InboxMessageVO& message) { return message.accepted && !message.canSendBack; });
}

// Messages.

const InboxMessageVO* InboxMessagesProxy::message(const QString& id) const {
  // The pointer leads into messages_, so it must not be kept beyond the next change of the list.
  const auto found = std::ranges::find(messages_, id, &InboxMessageVO::id);
  return found == messages_.end() ? nullptr : &*found;
}

InboxMessagesProxy::Messages InboxMessagesProxy::those(const Test& test) const {
  Messages found;
  std::ranges::copy_if(messages_, std::back_inserter(found), test);
  return found;
}

bool InboxMessagesProxy::canAcceptAll() const {
  return std::ranges::any_of(messages_, std::logical_not(), &InboxMessageVO::accepted);
}

void InboxMessagesProxy::change(const QString& method, const Messages& messages,
                                const platform::Callback& onDone) {
  // A list from before the change would undo it on the screen for a moment.
  latest_.dropEarlier();
  // Keeps the dialog from updating rows out of the old data until the answer is taken.
  isLoaded_ = false;
  // Both lists run in the same order, so the second type belongs to the second id: messages 7 and
  // 9 give "7,9" and two types.
  QStringList ids;
  QStringList types;
  for (const InboxMessageVO& message : messages) {
    ids += message.id;
    types += message.type;
  }
  const auto taken = [this](const Value& result) {
    takeMessages(result);
    sendNotification(MainNotifications::INBOX_UPDATED);
  };
  // onDone stands outside latest_, so a later change may drop this list without breaking a chain
  // such as sendBackToAll(). It comes after take() because the next step looks at the new accepted
  // flags.
  const auto answered = [onDone, take = latest_.only(callback(this, taken))](const Value& result) {
    take(result);
    onDone();
  };
  // If the request fails, the reload replaces what was changed locally, and onDone is not called.
  sendRequest(make<LobbyServerRequest>(
      method, callback(this, answered),
      Value::object({{"ids", ids.join(u',')}, {"types", types.join(u',')}}),
      callback(this, &InboxMessagesProxy::reload)));
}

// The two answers may come in either order; each runs update(), so the flags are worked out again
// after the later one.
void InboxMessagesProxy::reload() {
  isLoaded_ = false;
  load(MainNotifications::INBOX_UPDATED);
  getCurrentReceivers();
}

void InboxMessagesProxy::acceptInboxMessage(const Messages& messages,
                                            const platform::Callback& onAccepted) {
  change("acceptInboxMessage", messages, onAccepted);
}

void InboxMessagesProxy::deleteInboxMessage(const Messages& messages) {
  change("deleteInboxMessage", messages, {});
}

void InboxMessagesProxy::acceptAll() {
  if (!canAcceptAll()) return;
  // those() returns copies, so the request doesn't depend on the list cleared below.
  acceptInboxMessage(those([](const InboxMessageVO& message) { return !message.accepted; }));
  // The server's answer will contain the messages that can still be answered with a gift.
  messages_.clear();
}

void InboxMessagesProxy::remove(const InboxMessageVO& message) {
  // Goes first, since it makes isLoaded() false: the notification from removeGift() then takes
  // away this row without resetting a button tapped in another.
  deleteInboxMessage({message});
  removeGift(message.id);
}

void InboxMessagesProxy::removeGift(const QString& messageId) {
  messages_.removeIf([&](const InboxMessageVO& message) { return message.id == messageId; });
  sendNotification(MainNotifications::INBOX_UPDATED);
}

void InboxMessagesProxy::deleteAccepted() {
  if (messages_.isEmpty()) return;
  deleteInboxMessage(those(&InboxMessageVO::accepted));
  // No notification is needed, because InboxMediator::close() clears its rows itself.
  messages_.removeIf(std::mem_fn(&InboxMessageVO::accepted));
}

// Gifts.

social::ISocialProxy::Users InboxMessagesProxy::candidates() const {
  const auto friends = social::FacebookProxy::current();
  if (!friends) return {};
  // Two exclusions are needed, as receivers_ holds players and justSent_ holds social ids.
  return friends->getUsersExcludingIds(friends->getAppUsersExcluding(receivers_), justSent_);
}

int InboxMessagesProxy::giftsLeft() const {
  const int most = configuration()->getConfigVar("maxGifts").toInt();
  // With a limit of 10, 3 receivers and 2 just sent, 5 are left. If the limit is below the number
  // sent, the result is 0.
  return std::max(most - static_cast<int>(receivers_.size() + justSent_.size()), 0);
}

bool InboxMessagesProxy::hasReceived(const PlayerVO& player) const {
  // justSent_ is searched by social id, receivers_ by player id.
  if (player.social() && justSent_.contains(player.social()->id)) return true;
  return std::ranges::any_of(receivers_, [&](const auto& each) { return each->id == player.id; });
}

// Gifts are sent through the social network, so the receiver needs an account there.
bool InboxMessagesProxy::canSendTo(const PlayerVO& player) const {
  return player.bAllowGift && player.social() && player.id != session()->player->id &&
         !hasReceived(player);
}

void InboxMessagesProxy::sendGift(const QStringList& friendIds, const platform::Callback& onSent) {
  const auto& own = session()->player->social();
  // Nothing is sent in this case, and onSent is not called.
  if (!own || friendIds.isEmpty()) return;
  // Counted before the answer, so that the limit and hasReceived() already allow for these gifts.
  // After success the ids stay until takeReceivers() finds them in the server's list.
  justSent_ += friendIds;
  const auto sent = [this, friendIds, onSent] {
    getCurrentReceivers();
    onSent();
  };
  const auto refused = [this, friendIds] {
    // Takes back one entry for each id, so that an entry added by another call stays.
    for (const QString& id : friendIds) justSent_.removeOne(id);
    reload();
  };
  sendRequest(make<LobbyServerRequest>(
      "send", callback(this, sent),
      Value::object({{own->multipleIdsFieldName, friendIds.join(u',')}}), callback(this, refused)));
}

QStringList InboxMessagesProxy::getSendBackToAllUserIds() const {
  QStringList ids;
  for (const InboxMessageVO& message : messages_) {
    const QString id = socialIdOf(message);
    // A friend with three gifts in the inbox is listed once. Senders without a social account are
    // left out, as they can't be reached.
    if (message.canSendBack && !id.isEmpty() && !ids.contains(id)) ids += id;
  }
  return ids.mid(0, kMostAnswers);
}

void InboxMessagesProxy::sendBack(const InboxMessageVO& gift) {
  // Sending first puts the id into justSent_, so the limit is up to date when removeGift() makes
  // the dialog redraw.
  sendGift({socialIdOf(gift)});
  removeGift(gift.id);
}

void InboxMessagesProxy::sendBackToAll(const QStringList& friendIds) {
  // The steps are chained by the server's answers: accept, then send, then delete. If one fails,
  // the later ones don't run, so no gift is deleted before the friends have got theirs.
  const auto answer = callback(this, [this, friendIds] {
    sendGift(friendIds, callback(this, [this, friendIds] { deleteUserGifts(friendIds); }));
  });
  // These must be accepted first, since deleteUserGifts() passes over unaccepted gifts. If a
  // friend has one accepted and one unaccepted gift, only the second is in this request.
  const Messages unopened = those([&](const InboxMessageVO& message) {
    return !message.accepted && message.isGift() && friendIds.contains(socialIdOf(message));
  });
  if (unopened.isEmpty())
    answer();
  else
    acceptInboxMessage(unopened, answer);
}

// Deletes only accepted gifts, since the others have not been credited.
void InboxMessagesProxy::deleteUserGifts(const QStringList& friendIds) {
  // Invitation rewards from the same friends stay, because isGift() is false for them.
  deleteInboxMessage(those([&](const InboxMessageVO& message) {
    return message.accepted && message.isGift() && friendIds.contains(socialIdOf(message));
  }));
}

}  // namespace der2::main::view::gifts
