/*
 * Works out the daily rewards: a bonus that depends on the level and on yesterday's games, chips
 * for a player's first win of the day, and a prize for the day's biggest win. `countGameOfDay`
 * records each game for them, and the last two rewards gather in `chipsToHandOver` until
 * `prizesToHandOver` empties it. No timer marks a new day: the functions compare stored day
 * numbers with `world.today()` when they are called.
 */
#include "localserver/DailyPrizes.h"

#include "localserver/Tables.h"

namespace localserver {

namespace {

// The counters belong to `lastDay`, which may be long ago. If today is day 100 and the last game
// was on day 99, `gamesThatDay` is yesterday's count. If it was on day 98, yesterday had none.
int gamesYesterday(const Account& player, int today) {
  if (player.lastDay == today) return player.gamesDayBefore;
  return player.lastDay == today - 1 ? player.gamesThatDay : 0;
}

// Takes the first table with the flag and returns an empty value if there is none.
Value nextLockedTable(const World& world, const Account& player) {
  for (const Value& table : tableRecords(world, player).items()) {
    if (!table["firstLocked"].toFlag()) continue;
    return Value::object(
        {{"level", table["minLevel"]}, {"chips", table["chips"]}, {"table", table["unit"]}});
  }
  return {};
}

Value dailyBonus(World& world, Account& player) {
  const Value& rules = world.data("rewards")["dailyBonus"];
  const int today = world.today();
  const int games = gamesYesterday(player, today);
  const int most = rules["multiplier"].toInt();
  const int multiplier = games >= rules["gamesForMultiplier"].toInt() ? most : 1;
  // With a base of 10, level 3 and a multiplier of 2, enough games yesterday give 10 * 3 * 2 = 60
  // chips, and too few give 30.
  const int chips = rules["base"].toInt() * player.level() * multiplier;
  // One ticket a day, however often the player logs in before he collects it.
  const QString ticket = QString("day-%1").arg(today);
  player.tickets.set(ticket, Value::object({{"chips", chips}, {"coins", 0}, {"day", today}}));
  return Value::object(
      {{"bonusReward", Value::object({{"ticket", ticket}, {"chips", chips}, {"coins", 0}})},
       {"base", rules["base"]},
       {"level", player.level()},
       {"lastDayMultiplier", multiplier},
       {"gamesLastDay", games},
       {"lastMultiplierStats", Value::object({{"gamesTotal", rules["gamesForMultiplier"]},
                                              {"yesMultiplier", most},
                                              {"noMultiplier", 1}})},
       {"higherTableDefinition", nextLockedTable(world, player)}});
}

}  // namespace

Value leaderOfToday(World& world) {
  const Value& rules = world.data("rewards")["dailyWinner"];
  const Value& common = world.accounts.common();
  const Value leader = common["leader"];
  // The new entry below carries today's number, so later calls return here and the prize is given
  // once.
  if (leader["day"].toInt() == world.today()) return leader;
  // The leader who opens a day comes from the rules. If no account has his id, nobody gets the
  // prize.
  if (Account* winner = world.accounts.byId(leader["player"]["id"].toText())) {
    winner->chipsToHandOver += rules["chips"].toInt();
  }
  common.set("leader", Value::object({{"day", world.today()},
                                      {"player", rules["leader"]},
                                      {"win", rules["leaderWin"]}}));
  world.accounts.changed();
  return common["leader"];
}

void countGameOfDay(World& world, Account& player, int chipsWon) {
  const int today = world.today();
  if (player.lastDay != today) {
    // Must come before the reset, which clears the count that moves here. After a gap of more than
    // a day, both counts start at 0.
    player.gamesDayBefore = player.lastDay == today - 1 ? player.gamesThatDay : 0;
    player.gamesThatDay = 0;
    player.lastDay = today;
  }
  ++player.gamesThatDay;
  // A game without a win counts for the daily bonus, but not for the challenge or the lead.
  if (chipsWon <= 0) return;
  // Remembers the day, so only the first win of a day is rewarded.
  if (player.challengeDay != today) {
    player.challengeDay = today;
    player.chipsToHandOver += world.data("rewards")["dailyChallenge"]["chips"].toInt();
  }
  const Value leader = leaderOfToday(world);
  // An equal win doesn't take the lead: whoever reached it first keeps it.
  if (chipsWon > leader["win"].toInt()) {
    // The leader is shown to other players, so the record without the Facebook id is used.
    leader.set("player", player.publicRecord());
    leader.set("win", chipsWon);
  }
}

qint64 prizesToHandOver(World& world, Account& player) {
  // If a new day has begun, this sets the last leader's prize aside.
  leaderOfToday(world);
  // Empties the amount as it reads it, so a second call returns 0 and the chips can't be paid
  // twice.
  return std::exchange(player.chipsToHandOver, 0);
}

QList<Value> dailyBonusWindows(World& world, Account& player) {
  // Set even if no window follows, since the check itself has been made for today.
  player.greetedDay = world.today();
  if (player.games == 0 || player.dailyBonusDay >= world.today()) return {};
  return {window("DAILY_BONUS", dailyBonus(world, player))};
}

}  // namespace localserver
