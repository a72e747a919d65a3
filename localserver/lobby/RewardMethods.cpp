/*
 * Handles bonus links, reward tickets, rewarded videos and the wheel. Chips and coins from links
 * and spins are first kept as a ticket on the account and paid when the client commits it, so a
 * lost answer does not lose the reward. Marks on a ticket tell where it came from: "link" lets the
 * same link show it again, and "spin" lets the wheel pay it later. Free spins and video rewards
 * skip the ticket and rely on the list of claimed bonuses against repetition.
 */
#include "localserver/lobby/Method.h"
#include "platform/Numbers.h"

namespace localserver {

namespace {

constexpr qint64 kHour = 3'600'000;

// What a bonus link brings this player, or an "ERROR" for him; absent if it is unknown. Counts the
// claims of shared links.
Value bonusBehind(const Request& request, const QString& key) {
  const Value& rules = request.world.data("rewards");
  // Links fixed in the data come first; only other keys are looked up among the links that players
  // have shared.
  const Value& fixed = rules["bonusLinks"][key];
  if (!fixed.isAbsent()) return fixed;
  const Value shared = request.world.accounts.common("sharedLinks")[key];
  if (shared.isAbsent()) return {};
  if (shared["owner"].toText() == request.player().id) {
    return Value::object({{"ERROR", "PlayerNotInTargetUser"}});
  }
  const int left = shared["claims"].toInt();
  if (left == 0) return Value::object({{"ERROR", "bonusDeleted"}});
  // `shared` refers to the stored entry, so the count goes down for everyone. A link with 3 claims
  // serves three players, and the fourth finds 0 and gets "bonusDeleted".
  shared.set("claims", left - 1);
  return Value::object(
      {{"bonusReward", Value::object({{"chips", rules["sharedBonus"]["chips"]}, {"coins", 0}})},
       {"isSharedBonus", true}});
}

// A link's reward that the player has not collected: looking at it does not use up the link. Absent
// if there is none.
Value openReward(const Account& player, const QString& key) {
  for (const QString& id : player.tickets.keys()) {
    const Value& ticket = player.tickets[id];
    if (ticket["link"] != Value(key)) continue;
    return Value::object(
        {{"bonusAssigned", true},
         {"bonusReward",
          Value::object({{"ticket", id}, {"chips", ticket["chips"]}, {"coins", ticket["coins"]}})},
         {"bonusKey", Value::object({{"id", key}})},
         {"isSharedBonus", ticket["shared"]}});
  }
  return {};
}

// A bonus is one of three kinds, tested in this order: chips and coins, which become a ticket;
// packages, which are only shown; and free spins, which are credited at once.
Value assignedBonus(const Request& request, const QString& key, const Value& bonus) {
  Account& player = request.player();
  if (const Value& reward = bonus["bonusReward"]; !reward.isAbsent()) {
    const QString id =
        request.world.giveTicket(player, reward["chips"].toInt(), reward["coins"].toInt());
    // `openReward` finds the ticket by this mark, and `commitTicket` uses it to record the link as
    // claimed.
    player.tickets[id].set("link", key);
    player.tickets[id].set("shared", bonus["isSharedBonus"].toFlag());
    return openReward(player, key);
  }
  const Value result = Value::object({{"bonusAssigned", true}});
  // Nothing is recorded for packages, so the player can open such a link again.
  if (const Value& packages = bonus["premiumPackages"]; !packages.isAbsent()) {
    result.set("premiumPackages", request.world.spoken(request.world.packages(packages), player));
    result.set("windowTimeout", bonus["windowTimeout"]);
  } else {
    // There is no ticket to commit later, so the link is used up here, before a second look could
    // add the spins again.
    player.claimedBonuses.append(key);
    const int spins = bonus["freeSpins"].toInt();
    // Adds to the number that holds at this moment, which may differ from the stored field.
    player.freeSpins = player.freeSpinsAt(request.world.clock.now()) + spins;
    result.set("freeSpins", spins);
  }
  return result;
}

Value ticketInfo(const Request& request) {
  // Here "ticket" is the key of a link, while in `commitTicket` it is the id of a ticket.
  const QString key = request.text("ticket");
  const Account& player = request.player();
  if (player.claimedBonuses.items().contains(key)) {
    // The answer that gave the spins may have been lost.
    const bool hasSpins = request.world.data("rewards")["bonusLinks"][key].has(u"freeSpins");
    if (hasSpins && player.freeSpins > 0)
      return Value::object({{"bonusAssigned", true}, {"freeSpins", player.freeSpins}});
    return Value::object({{"bonusAssigned", false}, {"ERROR", "PlayerRewardedBefore"}});
  }
  // Must come before `bonusBehind`, which uses up a claim of a shared link. Otherwise each look at
  // an uncollected reward would cost a claim and create another ticket.
  if (const Value reward = openReward(player, key); !reward.isAbsent()) return reward;
  const Value bonus = bonusBehind(request, key);
  if (bonus.isAbsent()) {
    return Value::object({{"bonusAssigned", false}, {"ERROR", "bonusKeyExpired"}});
  }
  // Errors and limits are passed on to the client as they are, without a ticket or a mark on the
  // account.
  if (bonus.has(u"ERROR") || bonus.has(u"bonusLimit")) {
    return Value::object(
        {{"bonusAssigned", false}, {"ERROR", bonus["ERROR"]}, {"bonusLimit", bonus["bonusLimit"]}});
  }
  return assignedBonus(request, key, bonus);
}

Value commitTicket(const Request& request) {
  Account& player = request.player();
  const QString id = request.text("ticket");
  const Value ticket = player.tickets[id];
  // Removed together with the payment, so a repeated commit finds no ticket to pay.
  player.tickets.remove(id);
  if (ticket.has(u"link")) player.claimedBonuses.append(ticket["link"]);
  // The day only moves forward: an old ticket committed late does not reopen a later day's bonus.
  if (ticket["day"].toInt() > player.dailyBonusDay) player.dailyBonusDay = ticket["day"].toInt();
  player.chips += ticket["chips"].toInt();
  player.coins += ticket["coins"].toInt();
  // These are the new balances, not the amounts added.
  return Value::object({{"coins", player.coins}, {"chips", player.chips}});
}

// Creates a link to a bonus that each friend can claim once.
Value shareBonus(const Request& request) {
  const QString key = request.world.newId("bonus");
  // The links are common to all accounts, because other players look them up by key.
  request.world.accounts.common("sharedLinks")
      .set(key,
           Value::object({{"owner", request.player().id},
                          {"claims", request.world.data("rewards")["sharedBonus"]["claims"]}}));
  return Value::object({{"bonusLink", "?bonus=" + key}});
}

Value shared(const Request& request) {
  if (request.text("id") == "app") request.player().quest.set("share", true);
  return Value::object();
}

// The game repeats a claim until it is answered, perhaps only at its next start. After a broken
// connection, the claims of an hour may arrive at once.
Value videoWatched(const Request& request) {
  Account& player = request.player();
  // The prefix keeps these claims apart from link keys in the same list.
  const QString claim = "video " + request.text("watchedAt");
  if (player.claimedBonuses.items().contains(claim)) return Value::object();
  // Recorded before the check of the pace below, so a claim that comes too fast is used up without
  // pay.
  player.claimedBonuses.append(claim);
  const Value& rules = request.world.data("rewards")["video"];
  const qint64 now = request.world.clock.now();
  // Each paid claim moves `lastVideo` on by one video's length, starting at most an hour back. If
  // a video takes 30 seconds, the first claim after a long pause sets it to 3570 seconds ago, the
  // 120th sets it to now, and a 121st at that moment is not paid.
  const qint64 ended = std::max(player.lastVideo, now - kHour) + 1000 * rules["seconds"].toInt64();
  if (ended <= now) {
    player.lastVideo = ended;
    player.chips += rules["chips"].toInt();
  }
  return Value::object();
}

int secondsToFreeSpin(const Request& request) {
  const qint64 now = request.world.clock.now();
  const Account& player = request.player();
  if (player.freeSpinsAt(now) > 0) return 0;
  // Rounds up, so that the client does not come back too early: 1 ms left gives 1 second, and 1001
  // ms give 2.
  return static_cast<int>((player.nextFreeSpin - now + 999) / 1000);
}

// Pays prizes of the wheel that the client never collected because the answer got lost.
void payLostSpins(Account& player) {
  for (const QString& id : player.tickets.keys()) {
    // Tickets from other sources stay, since the client can still collect those.
    if (!player.tickets[id]["spin"].toFlag()) continue;
    player.chips += player.tickets[id]["chips"].toInt();
    player.tickets.remove(id);
  }
}

Value wheelConfig(const Request& request) {
  payLostSpins(request.player());
  const Value& wheel = request.world.data("wheel");
  const Value prizes = Value::list();
  for (const Value& prize : wheel["prizes"].items()) {
    // Only the chips are sent; the weights stay on the server.
    prizes.append(Value::object({{"chips", prize["chips"]}}));
  }
  return Value::object(
      {{"prizes", prizes},
       {"coins", wheel["coins"]},
       {"nextFree", secondsToFreeSpin(request)},
       {"multiplier", wheel["multiplier"]},
       {"freeSpinsLeft", request.player().freeSpinsAt(request.world.clock.now())}});
}

int spin(World& world) {
  const QList<Value> prizes = world.data("wheel")["prizes"].items();
  int sum = 0;
  for (const Value& prize : prizes) sum += prize["weight"].toInt();
  // Each prize covers as many numbers as its weight. With weights 5, 3 and 2, the draw is from 0
  // to 9; a 6 becomes 1 after the first prize and -2 after the second, which wins. A weight of 0
  // never wins.
  int at = world.random(sum);
  for (const Value& prize : prizes) {
    at -= prize["weight"].toInt();
    if (at < 0) return prize["chips"].toInt();
  }
  // Reached when there are no prizes or all weights are 0.
  return 0;
}

void payForSpin(const Request& request) {
  Account& player = request.player();
  const Value& wheel = request.world.data("wheel");
  const qint64 now = request.world.clock.now();
  if (const int free = player.freeSpinsAt(now)) {
    player.freeSpins = free - 1;
    // The wait begins with the last free spin. With two left, the first one only lowers the count.
    if (free == 1) player.nextFreeSpin = now + kHour * wheel["hoursToNextFree"].toInt();
    return;
  }
  const int price = wheel["coins"].toInt();
  // Refuses before anything is taken, so the balance cannot become negative here.
  if (player.coins < price) throw Refusal("NotEnoughCoins");
  player.coins -= price;
}

Value runWheel(const Request& request) {
  // The draw does not touch the account, so if `payForSpin` refuses, no ticket exists.
  int prize = spin(request.world);
  if (request.parameters["quest"].toFlag())
    prize = platform::toInt(prize * request.world.data("wheel")["multiplier"].toNumber());
  else
    payForSpin(request);
  const QString ticket = request.world.giveTicket(request.player(), prize, 0);
  // Lets `payLostSpins` pay the prize when the wheel is next opened, if the client has not
  // committed the ticket by then.
  request.player().tickets[ticket].set("spin", true);
  return Value::object({{"prize", prize},
                        {"nextFree", secondsToFreeSpin(request)},
                        {"ticket", ticket},
                        {"test", false},
                        {"freeSpinsLeft", request.player().freeSpins}});
}

}  // namespace

Methods rewardMethods() {
  return {{"getTicketInfo", ticketInfo},   {"commitTicket", commitTicket},
          {"getCollectBonus", shareBonus}, {"getBoostUnlockingBonus", shareBonus},
          {"shareVvs3Ienoxjc", shared},    {"videoAdsReward/callback", videoWatched},
          {"wheelConfig", wheelConfig},    {"runWheel", runWheel}};
}

}  // namespace localserver
