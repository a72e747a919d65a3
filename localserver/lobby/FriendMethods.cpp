/*
 * Handles gifts, the inbox, invitations, and what the client reports about Facebook and quests.
 * Gifts are limited by a list of today's receivers, invitations by a running total that only
 * grows. A present waits in the inbox until it is accepted, which pays its chips, and then stays
 * until a gift goes back or the player deletes it. Several methods change `Value` lists of the
 * account in place through references, so copying them first would lose the change.
 */
#include "localserver/lobby/Inbox.h"
#include "localserver/lobby/Method.h"

namespace localserver {

namespace {

Value friendRecord(const Request& request, const QString& facebookId) {
  if (const Account* account = request.world.accounts.byFacebook(facebookId)) {
    return account->record();
  }
  const Value word = request.world.spoken("{Player_Friend} ", request.player());
  return Value::object({{"id", "f" + facebookId},
                        {"nick", word.toText() + facebookId},
                        {"socials", Value::object({{"fbId", facebookId}})}});
}

// The ids of the friends who got a gift from the player today.
const Value& receiversOfToday(const Request& request) {
  Account& player = request.player();
  const int today = request.world.today();
  // The list is cleared on first use on another day, so no timer is needed. Code that wants
  // today's receivers must come through here, as the field itself may still hold an earlier day's.
  if (player.giftsDay != today) {
    player.giftsDay = today;
    player.giftsSentTo = Value::list();
  }
  return player.giftsSentTo;
}

Value receivers(const Request& request) {
  const Value list = Value::list();
  for (const Value& id : receiversOfToday(request).items()) {
    list.append(Value::object({{"receiver", friendRecord(request, id.toText())}}));
  }
  return Value::object({{"receivers", list}});
}

template <class Test>
void removeMessages(Account& player, const Test& test) {
  // Messages for which the test is true are dropped; the others keep their order.
  QList<Value> kept = player.inbox.items();
  kept.removeIf(test);
  player.inbox = Value::list(kept);
}

// Removes a friend's accepted gifts, which stay in the inbox until they are returned.
void removeAnswered(Account& player, const QString& friendId) {
  removeMessages(player, [&](const Value& message) {
    // A gift that is not accepted yet stays, because its chips have not been paid.
    return message["accepted"].toFlag() && message["user"]["socials"]["fbId"] == Value(friendId);
  });
}

// Sends as many gifts as the daily limit allows, and ignores the rest of the list.
Value send(const Request& request) {
  Account& player = request.player();
  const Value& gift = request.world.data("rewards")["gift"];
  const Value& sent = receiversOfToday(request);
  const int most = request.world.setting("maxGifts");
  for (const QString& id : request.ids("fbIds")) {
    // Skips friends already served today, everything beyond the limit, and the player himself.
    // With a limit of 20 and 18 gifts sent, a list of five new ids reaches the first two.
    if (sent.items().contains(id) || sent.size() >= most || id == player.facebookId) continue;
    // `sent` refers to the account's own list, so this both stores the gift and makes the checks
    // above see it for the next id.
    sent.append(id);
    removeAnswered(player, id);
    // A friend without an account here returns a gift at once.
    if (Account* receiver = request.world.accounts.byFacebook(id)) {
      addToInbox(request.world, *receiver, player.record(), "gift", gift);
    } else {
      addToInbox(request.world, player, friendRecord(request, id), "gift", gift);
    }
  }
  return Value::object();
}

Value inbox(const Request& request) {
  return Value::object({{"inboxMessages", request.player().inbox}});
}

Value acceptMessages(const Request& request) {
  Account& player = request.player();
  const QStringList ids = request.ids("ids");
  int chips = 0;
  for (const Value& message : player.inbox.items()) {
    // Accepted messages are skipped, so a repeated request pays nothing. Two gifts of 100 and 50
    // bring 150 the first time and 0 the second.
    if (message["accepted"].toFlag() || !ids.contains(message["id"].toText())) continue;
    message.set("accepted", true);
    chips += message["chips"].toInt();
  }
  player.chips += chips;
  const Value result = inbox(request);
  result.set("reward", Value::object({{"chips", chips}, {"coins", 0}}));
  return result;
}

Value deleteMessages(const Request& request) {
  Account& player = request.player();
  const QStringList ids = request.ids("ids");
  // Deleting does not pay: the chips of a message that was never accepted go with it.
  removeMessages(player,
                 [&](const Value& message) { return ids.contains(message["id"].toText()); });
  return inbox(request);
}

Value invitedFriends(const Request& request) {
  return Value::object({{"userInvitedFriends", request.player().invitedFriends.toText()}});
}

// Pays for the invitations that are not counted yet, and returns their chips.
int countInvitations(const Request& request, int number) {
  Account& player = request.player();
  const World& world = request.world;
  // The limit may be lower than what was counted before, for instance after a change of the data.
  // `std::clamp` requires that its upper bound is not below the lower one.
  const int most = std::max(world.setting("maxInvitations"), player.invitationsSent);
  // `number` is a total, not an increase. With 5 counted and a limit of 50, a report of 8 pays for
  // 3, a report of 3 pays nothing and leaves 5, and a report of 80 pays for 45.
  number = std::clamp(number, player.invitationsSent, most);
  const int chips = (number - player.invitationsSent) * world.setting("numChipsForInvitation");
  player.invitationsSent = number;
  player.chips += chips;
  if (number >= world.setting("questNumInvitations")) player.quest.set("invite", true);
  return chips;
}

Value invitationsSent(const Request& request) {
  const int chips = countInvitations(request, request.parameters["number"].toInt());
  return Value::object(
      {{"numInvitationsSent", request.player().invitationsSent}, {"chips", chips}});
}

Value friendsInvited(const Request& request) {
  const Value& invited = request.player().invitedFriends;
  const int most = request.world.setting("maxInvitations");
  for (const QString& id : request.ids("fbIds")) {
    if (invited.size() >= most) break;
    // Each friend is listed once, since the list's size is the total counted below.
    // `rewardInviters` later searches this list for the newcomer's Facebook id.
    if (!invited.items().contains(id)) invited.append(id);
  }
  // The total that a device reports lacks what another one has sent meanwhile.
  countInvitations(request, static_cast<int>(invited.size()));
  return Value::object();
}

// When this request comes, the device of a guest who connected with Facebook has stored that login.
// The old guest id would only let others in.
Value friendsCount(const Request& request) {
  if (!request.player().facebookId.isEmpty()) request.player().guestId.clear();
  // A negative count from the client is stored as 0.
  request.player().friendsCount = std::max(0, request.parameters["count"].toInt());
  return Value::object();
}

Value graphRequests(const Request& request) {
  // Hands the posts over and empties the list in one step, so the next request does not get them
  // again.
  const Value posts = std::exchange(request.player().posts, Value::list());
  return Value::object({{"fbGraphRequests", posts}});
}

Value publishAllowed(const Request& request) {
  Account& player = request.player();
  // Sets the permission and tests its old value at once, so only the first report is paid.
  if (std::exchange(player.mayPublish, true)) return Value::object();
  const int chips = request.world.data("rewards")["publishPermission"].toInt();
  player.chips += chips;
  return Value::object({{"reward", Value::object({{"chips", chips}, {"coins", 0}})}});
}

Value quest(const Request& request) {
  return Value::object({{"quest", Value::object({{"quests", request.player().quest}})}});
}

Value setQuest(const Request& request) {
  const Value& steps = request.player().quest;
  // Goes through the steps that the account knows, not through the parameters, so other fields of
  // the message, such as "requestId", cannot become steps. Values that are not flags are ignored.
  for (const QString& step : steps.keys()) {
    if (request.parameters[step].isFlag()) steps.set(step, request.parameters[step]);
  }
  return quest(request);
}

Value liked(const Request& request) {
  request.player().quest.set("like", request.parameters["isLike"].toFlag());
  return Value::object();
}

}  // namespace

Methods friendMethods() {
  return {{"getCurrentReceivers", receivers},
          {"getInboxMessages", inbox},
          {"acceptInboxMessage", acceptMessages},
          {"deleteInboxMessage", deleteMessages},
          {"send", send},
          {"getUserInvitedFriends", invitedFriends},
          {"setNumInvitationsSent", invitationsSent},
          {"userSentInviteToFriend", friendsInvited},
          {"setFacebookFriendsCount", friendsCount},
          {"facebook.getGraphRequests", graphRequests},
          {"publishPermissionAllowed", publishAllowed},
          {"likeVvs3Ienoxjc", liked},
          {"getQuest", quest},
          {"setQuest", setQuest}};
}

}  // namespace localserver
