#include "localserver/DailyPrizes.h"

namespace localserver {

Value leaderOfToday(World& world) {
  const Value& rules = world.data("rewards")["dailyWinner"];
  const Value& common = world.accounts.common();
  const Value leader = common["leader"];
  if (leader["day"].toInt() == world.today()) return leader;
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
    player.gamesDayBefore = player.lastDay == today - 1 ? player.gamesThatDay : 0;
    player.gamesThatDay = 0;
    player.lastDay = today;
  }
  ++player.gamesThatDay;
  if (chipsWon <= 0) return;
  if (player.challengeDay != today) {
    player.challengeDay = today;
    player.chipsToHandOver += world.data("rewards")["dailyChallenge"]["chips"].toInt();
  }
  const Value leader = leaderOfToday(world);
  if (chipsWon > leader["win"].toInt()) {
    leader.set("player", player.publicRecord());
    leader.set("win", chipsWon);
  }
}

}  // namespace localserver
