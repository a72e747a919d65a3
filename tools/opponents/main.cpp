// Measures the computer players in thousands of games without a network: how often beginners win
// against them, how often they miss a certain win, and how long a newcomer's chips last.

#include <QCoreApplication>
#include <cstdio>

#include "localserver/DailyPrizes.h"
#include "localserver/Server.h"
#include "localserver/Tables.h"
#include "localserver/room/Payout.h"
#include "localserver/rules/Strategy.h"
#include "tests/localserver/Beginner.h"
#include "tools/Count.h"

using namespace localserver;

namespace {

constexpr int kGamesAnHour = 30;
constexpr int kManyGames = 200;

World::Options optionsFor(quint32 seed) {
  World::Options options = Server::Options().world;
  options.seed = seed;
  return options;
}

// Whether a move makes the win certain: nobody can beat it, nor the sets that follow, except the
// last one. Shares no code with the strategy of the computer players, which it checks.
class SureWin {
 public:
  explicit SureWin(const Game& game)
      : hand_(game.hand(game.seat())),
        unseen_(Cards::all() - hand_ - game.played()),
        strongestFive_(strongestFive(unseen_)),
        sets_(combinationsIn(hand_)),
        choices_(game.choices(game.seat())) {
    for (int seat = 0; seat < game.seats(); ++seat) {
      if (seat != game.seat()) most_ = std::max(most_, game.hand(seat).size());
    }
  }

  bool isThere() {
    return std::any_of(choices_.begin(), choices_.end(),
                       [&](const Combination& set) { return isMadeBy(set.cards); });
  }
  bool isMadeBy(Cards move) {
    if (move.isEmpty() || move == hand_) return !move.isEmpty();
    return !isBeatable(*combinationOf(move)) && beatableIn(hand_ - move) <= 1;
  }

 private:
  bool isBeatable(const Combination& set) const {
    const int size = set.cards.size();
    if (size > most_) return false;
    if (size == 5) return strongestFive_ && strongestFive_->beats(set);
    for (int figure = figureOf(set.decider); figure <= kTwo; ++figure) {
      const Cards there = unseen_ & cardsOf(figure);
      if (there.size() >= size && !there.above(set.decider).isEmpty()) return true;
    }
    return false;
  }
  // The fewest beatable sets into which the cards can be split.
  int beatableIn(Cards cards) {
    if (cards.isEmpty()) return 0;
    const auto known = beatable_.constFind(cards.bits());
    if (known != beatable_.constEnd()) return *known;
    int fewest = cards.size();
    for (const Combination& set : sets_) {
      if (set.cards.weakest() != cards.weakest() || !cards.contains(set.cards)) continue;
      fewest = std::min(fewest, isBeatable(set) + beatableIn(cards - set.cards));
    }
    return beatable_[cards.bits()] = fewest;
  }

  Cards hand_;
  Cards unseen_;
  std::optional<Combination> strongestFive_;
  QList<Combination> sets_;
  QList<Combination> choices_;
  int most_ = 0;
  QHash<std::uint64_t, int> beatable_;
};

struct Result {
  Game game;
  bool gaveWinAway = false;
};

// A beginner at seat 0, who leads sets of at most `most` cards, against three computer players.
Result play(World& world, const Value& table, int most) {
  Result result{Game(deal(4, 13, world.generator()))};
  Game& game = result.game;
  while (!game.isOver()) {
    const bool isGuest = game.seat() == 0;
    const Cards move = isGuest ? beginnersMove(game, most)
                               : chooseMove(game, hesitationAt(table), world.generator());
    if (!isGuest && !result.gaveWinAway) {
      SureWin win(game);
      result.gaveWinAway = !win.isMadeBy(move) && win.isThere();
    }
    if (move.isEmpty()) {
      game.pass();
    } else {
      game.play(move);
    }
  }
  return result;
}

// Plays one game, and books all that it costs and brings the guest.
void playForChips(World& world, Account& guest, const Value& table, int most) {
  const int unit = table["unit"].toInt();
  std::array<Account, 3> computers;
  std::vector<Seat> seats(4);
  for (std::size_t i = 0; i < seats.size(); ++i) {
    seats[i].player = i == 0 ? &guest : &computers[i - 1];
    if (i > 0) computers[i - 1].chips = qint64{kMinimumUnits} * unit;
    seats[i].player->chips -= kAnteUnits * unit;
    seats[i].player->staked += kAnteUnits * unit;
  }
  const Game game = play(world, table, most).game;
  gainExperience(world, seats[0], game, 0);
  const Value scores = bookScores(seats, game, table);
  countGameOfDay(world, guest, game.winner() == 0 ? scores.at(0)["chips"].toInt() : 0);
}

// What becomes of a newcomer who takes quick play whenever he can't afford his table any more.
struct Career {
  bool isBrokeInAnHour = false;
  bool leadsTheDay = false;
};

Career careerOf(quint32 seed, int most) {
  SteppedClock clock;
  World world(clock, optionsFor(seed));
  Account& guest = world.accounts.add({});
  guest.chips = world.setting("chipsOnStart");
  Career career;
  Value table;
  for (int game = 0; game < kManyGames; ++game) {
    if (table.isAbsent() || guest.chips < chipsForGame(table)) {
      guest.chips += prizesToHandOver(world, guest);
      table = bestTable(world, guest);
    }
    if (table.isAbsent()) {
      career.isBrokeInAnHour = career.isBrokeInAnHour || game < kGamesAnHour;
      guest.chips = world.setting("chipsOnStart");
      table = bestTable(world, guest);
    }
    playForChips(world, guest, table, most);
    const Value leader = leaderOfToday(world)["player"];
    career.leadsTheDay = career.leadsTheDay || leader["id"] == Value(guest.id);
  }
  return career;
}

void measure(const char* name, int most, int games) {
  std::printf("%s\n", name);
  SteppedClock clock;
  World world(clock, optionsFor(1));
  for (int id = 1; id <= 3; ++id) {
    int wins = 0;
    int givenAway = 0;
    for (int i = 0; i < games; ++i) {
      const Result result = play(world, tableById(world, id), most);
      wins += result.game.winner() == 0;
      givenAway += result.gaveWinAway;
    }
    std::printf("  table %d: wins %.1f %%; a computer player gives a sure win away in %.1f %%\n",
                id, 100.0 * wins / games, 100.0 * givenAway / games);
  }
  const int careers = std::max(1, games / 10);
  int broke = 0;
  int leading = 0;
  for (int i = 0; i < careers; ++i) {
    const Career career = careerOf(static_cast<quint32>(i), most);
    broke += career.isBrokeInAnHour;
    leading += career.leadsTheDay;
  }
  std::printf(
      "  can't sit down anywhere within an hour: %.1f %%; leads the day within %d games: "
      "%.1f %%\n",
      100.0 * broke / careers, kManyGames, 100.0 * leading / careers);
}

}  // namespace

int main(int argc, char** argv) {
  const QCoreApplication application(argc, argv);
  const int games = countAsked(1, 3000, "opponents [GAMES AT EACH TABLE]");
  measure("A beginner who leads single cards and pairs", 2, games);
  measure("A beginner who leads the longest set", 5, games);
}
