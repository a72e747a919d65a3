/*
 * Books the end of a game in the accounts and later tells the guests about it. `gainExperience`
 * and `bookScores` change the balances as soon as the game is over; `tellExperience`, `tellGains`
 * and `tellLevelGains` then send what was booked, in that order. The seat carries the figures from
 * one half to the other in `experienceGained`, `levelChips` and `levelTold`.
 */
#include "localserver/room/Payout.h"

#include "localserver/DailyPrizes.h"
#include "localserver/Tables.h"

namespace localserver {

namespace {

int cardsCounted(const Seat& seat, int cardsLeft) {
  // The boost takes one card out of the count, but never the last one.
  return seat.boostsUsed.contains("CardExplosion") && cardsLeft > 1 ? cardsLeft - 1 : cardsLeft;
}

QList<Value> boostWindows(const World& world, const Account& player, int levelBefore) {
  QList<Value> windows;
  for (const Value& boost : world.data("boosts").items()) {
    const int level = boost["level"].toInt();
    // With level 3 told before and level 5 reached, the boosts of levels 4 and 5 qualify.
    if (level <= levelBefore || level > player.level()) continue;
    if (player.openedBoosts.items().contains(boost["id"])) continue;
    windows += window("UNLOCKED_BOOST", Value::object({{"boostId", boost["id"]}}));
  }
  return windows;
}

// Offers the next table once per visit, when a win has made it easy to afford.
QList<Value> higherStakeWindows(World& world, Seat& seat, const Value& table) {
  const Value next = nextTable(world, *seat.player, table);
  const bool isNewlyEasy = !next.isAbsent() && seat.player->chips >= easyChips(next) &&
                           seat.chipsBeforeGame < easyChips(next);
  // The flag is set only when the table is newly easy, so a game that does not cross the limit
  // leaves the offer open. With a limit of 2000, going from 1800 to 2300 counts, but from 2100 to
  // 2300 does not.
  if (!isNewlyEasy || std::exchange(seat.heardOfHigherStake, true)) return {};
  const Value record = tableRecord(world, *seat.player, next);
  seat.send(
      message("newAvailableTableDefinition", Value::Member{"newAvailableTableDefinition", record}));
  return {window("HIGHER_STAKE", Value::object({{"textId", "HigherStake_Question"},
                                                {"higherTableDefinition", record}}))};
}

}  // namespace

int debtOf(const Seat& seat, const Game& game, int index, const Value& table) {
  const int points = pointsFor(cardsCounted(seat, game.hand(index).size()));
  // Nobody pays more than he has: a debt of 300 against a balance of 120 becomes 120.
  return static_cast<int>(std::min<qint64>(seat.player->chips, points * table["unit"].toInt()));
}

Value bookScores(std::vector<Seat>& seats, const Game& game, const Value& table) {
  const int ante = kAnteUnits * table["unit"].toInt();
  QList<int> cardsLeft;
  QList<int> gains;
  int pot = 0;
  for (Seat& seat : seats) {
    const auto index = static_cast<int>(gains.size());
    const int debt = debtOf(seat, game, index, table);
    cardsLeft.append(cardsCounted(seat, game.hand(index).size()));
    gains.append(-debt);
    seat.player->chips -= debt;
    // The ante left the balance in `Room::takeAntes`. Here it only stops being staked and goes
    // into the pot.
    seat.player->staked -= ante;
    pot += debt + ante;
  }
  const auto playerAt = [&](int seat) { return seats[static_cast<std::size_t>(seat)].player; };
  Account& winner = *playerAt(game.winner());
  // With debts of 100 in all and four antes of 10, the pot is 140, which includes the winner's own
  // ante.
  gains[game.winner()] = pot;
  winner.chips += pot;
  winner.biggestWin = std::max(winner.biggestWin, pot);

  const Value list = Value::list();
  for (const Score& score : scoresFor(cardsLeft)) {
    list.append(Value::object({{"player", playerAt(score.seat)->id},
                               {"scores", score.points},
                               {"chips", gains[score.seat]},
                               {"place", score.place}}));
  }
  return list;
}

void gainExperience(World& world, Seat& seat, const Game& game, int index) {
  Account& player = *seat.player;
  const bool won = game.winner() == index;
  seat.cardsLeft = game.hand(index).size();
  const int played = game.dealt() - *seat.cardsLeft;
  const int factor = player.doubleExperienceUntil > world.clock.now() ? 2 : 1;
  const int levelBefore = player.level();
  // With 13 cards dealt and 3 left, a loser gains 5 + 10 = 15. A winner with none left gains 5 +
  // 13 + 20 = 38, or 76 while experience counts double.
  seat.experienceGained = factor * (5 + played + (won ? 20 : 0));
  player.experience += seat.experienceGained;
  ++player.games;
  if (won) ++player.wins;
  seat.levelChips = 0;
  // Going from level 3 to level 5 brings 400 + 500 = 900 chips and 2 coins.
  for (int level = levelBefore + 1; level <= player.level(); ++level) {
    seat.levelChips += 100 * level;
    player.coins += 1;
  }
  player.chips += seat.levelChips;
  if (!seat.isComputer()) giveTableBonuses(world, player, levelBefore);
}

void tellExperience(const Seat& seat) {
  seat.send(message("onPlayerExperienceGain", Value::Member{"amount", seat.experienceGained}));
  // `tellGains` moves `levelTold` on, so this has to run before it, or the new level would never
  // be announced.
  if (seat.player->level() == seat.levelTold) return;
  const Value record = seat.player->record();
  const auto member = [&](const char* key) { return Value::Member{key, record[key]}; };
  seat.send(message("onPlayerLevelUp", member("level"), member("experience"),
                    member("levelExpStart"), member("levelExpStop")));
}

bool tellGains(World& world, Seat& seat, const Value& table, bool won) {
  if (!seat.line) return false;
  Account& player = *seat.player;
  // Holds back the chips of new levels until `tellLevelGains`: of a balance of 5000 with 900 from
  // levels, 4100 is told.
  tellChips(seat, player.chips - seat.levelChips);
  QList<Value> tables = tableBonusWindows(world, player, false);
  // One offer of a table at a time.
  if (won && tables.isEmpty()) tables = higherStakeWindows(world, seat, table);
  const int levelTold = std::exchange(seat.levelTold, player.level());
  const QList<Value> windows = boostWindows(world, player, levelTold) + tables;
  if (!windows.isEmpty())
    seat.send(message("showWindows", Value::Member{"showWindows", Value::list(windows)}));
  return seat.levelChips > 0 || !windows.isEmpty();
}

void tellLevelGains(const Seat& seat) {
  if (seat.levelChips == 0) return;
  tellChips(seat, seat.player->chips);
  seat.send(message("onPlayerCoinsChange", Value::Member{"newValue", seat.player->coins}));
}

}  // namespace localserver
