/*
 * Checks the card rules and the strategy without a server: which cards form a set, which set beats
 * which, how a game passes from seat to seat, and what the losers pay. Hands are written as short
 * ids, suit first, and turned into Cards by a helper. The later tests build a Game from such hands
 * or from a seeded deal and drive it through play and pass until it is over. The seeds are fixed,
 * so a failure can be repeated.
 */
#include <random>

#include "localserver/rules/Strategy.h"
#include "tests/localserver/Beginner.h"

namespace localserver {
namespace {

// Throws on an unknown or repeated id, so a typing error in a test cannot pass as a smaller hand.
Cards cards(const char* ids) { return Cards::fromIds(QString(ids).split(' ')).value(); }

QString kindOf(const char* ids) {
  // The kind serves as an index into kKinds, so that table must keep the order of the enumeration.
  // An empty text stands for no set.
  const auto combination = combinationOf(cards(ids));
  return combination ? QString(kKinds.at(static_cast<std::size_t>(combination->kind)).id) : "";
}

TEST(Rules, RecognisesCombinations) {
  // A straight runs from 3 up to the ace: the two neither follows the ace nor stands before the
  // three. Four equal cards need a fifth one to count as a set.
  const std::pair<const char*, const char*> cases[] = {
      {"s2", "single"},
      {"c9 h9", "pair"},
      {"c9 h10", ""},
      {"c9 h9 s9", "three"},
      {"c9 d9 h9 s9", ""},
      {"c3 d4 h5 s6 c7", "straight"},
      {"c10 dj hq sk ca", "straight"},
      {"cj dq hk sa c2", ""},
      {"ca d2 h3 s4 c5", ""},
      {"c3 c7 c9 cj c2", "flush"},
      {"c3 d3 h9 s9 c9", "fullHouse"},
      {"c3 d3 h3 s9 c9", "fullHouse"},
      {"c3 d3 h3 s3 c9", "four"},
      {"h10 hj hq hk ha", "straightFlush"},
      {"c3 d3 h3 s9 c10", ""},
  };
  for (const auto& [ids, kind] : cases) EXPECT_EQ(kindOf(ids), kind) << ids;
}

TEST(Rules, HigherSetsBeatLowerOnes) {
  // Each set beats the one before it.
  const QList<QList<const char*>> ladders{
      {"c3", "d3", "sa", "c2", "s2"},
      {"c9 d9", "c9 s9", "h10 s10"},
      {"c9 d9 h9", "c2 d2 h2"},
      {"c3 d4 h5 s6 c7", "d3 c4 h5 s6 s7", "c4 d5 h6 s7 c8", "c3 c7 c9 cj c2", "s3 s4 s5 s6 s2",
       "c3 d3 h3 s9 c9", "c4 d4 h4 s3 c3", "c3 d3 h3 s3 c9", "c3 c4 c5 c6 c7"}};
  // The five-card ladder mixes kinds. Between straights of equal ranks the suit of the top card
  // decides, and between full houses the three, so fours with threes beat threes with nines.
  for (const auto& ladder : ladders) {
    for (qsizetype i = 1; i < ladder.size(); ++i) {
      const auto lower = *combinationOf(cards(ladder[i - 1]));
      const auto higher = *combinationOf(cards(ladder[i]));
      EXPECT_TRUE(higher.beats(lower)) << ladder[i];
      EXPECT_FALSE(lower.beats(higher)) << ladder[i];
    }
  }
  // Sets of different size never beat each other, not even the strongest card against the weakest
  // pair.
  EXPECT_FALSE(combinationOf(cards("s2"))->beats(*combinationOf(cards("c3 d3"))));
}

TEST(Rules, FindsTheStrongestFiveCards) {
  std::mt19937 random(1);
  for (int i = 0; i < 25; ++i) {
    for (const Cards hand : deal(4, 13, random)) {
      // The full list runs from weak to strong, so its last entry is the yardstick for the quicker
      // search. Several sets can be equally strong, such as four of a kind with different fifth
      // cards, so the test asks that neither beats the other.
      const Combination best = combinationsIn(hand).last();
      const auto found = strongestFive(hand);
      ASSERT_EQ(found.has_value(), best.cards.size() == 5) << hand.ids().join(' ').toStdString();
      if (!found) continue;
      EXPECT_FALSE(found->beats(best) || best.beats(*found)) << hand.ids().join(' ').toStdString();
    }
  }
}

TEST(Rules, RejectsUnknownAndRepeatedCards) {
  // Splitting the empty text gives one empty id, which is refused like any unknown card.
  for (const char* ids : {"x9", "s1", "", "s2 s2", "S2"}) {
    EXPECT_FALSE(Cards::fromIds(QString(ids).split(' '))) << ids;
  }
}

TEST(Rules, PlaysAWholeGame) {
  // Seat 1 holds c3 and therefore begins. A refused play leaves the turn where it is. Once seats 2
  // and 0 have passed, the table is cleared and seat 1 may lead anything.
  Game game({cards("c4 s4"), cards("c3 s3 s2"), cards("d5")});
  ASSERT_EQ(game.seat(), 1);
  EXPECT_FALSE(game.canPass());
  EXPECT_FALSE(game.play(cards("s2"))) << "the first play must contain the weakest card";
  EXPECT_EQ(game.choices(1).size(), 2) << "c3, and c3 with s3";
  EXPECT_TRUE(game.play(cards("c3")));
  game.pass();
  EXPECT_FALSE(game.play(cards("d4"))) << "the card is not in the hand";
  game.pass();
  EXPECT_EQ(game.seat(), 1) << "all others have passed";
  EXPECT_FALSE(game.table());
  EXPECT_TRUE(game.play(cards("s3")));
  EXPECT_TRUE(game.play(cards("d5")));
  EXPECT_TRUE(game.isOver());
  EXPECT_EQ(game.winner(), 2);
}

TEST(Rules, LosersPayForTheirCards) {
  const struct {
    QList<int> cardsLeft;
    // Seat, points and place of each.
    int scores[4][3];
  } cases[] = {
      {{13, 0, 3, 11}, {{1, 64, 1}, {2, -3, 2}, {3, -22, 3}, {0, -39, 4}}},
      {{5, 9, 5, 0}, {{3, 19, 1}, {0, -5, 2}, {2, -5, 2}, {1, -9, 4}}},
  };
  for (const auto& [cardsLeft, expected] : cases) {
    const QList<Score> scores = scoresFor(cardsLeft);
    for (int i = 0; i < 4; ++i) {
      EXPECT_EQ(scores[i].seat, expected[i][0]);
      EXPECT_EQ(scores[i].points, expected[i][1]);
      EXPECT_EQ(scores[i].place, expected[i][2]);
    }
  }
}

TEST(Strategy, BeatsBeginnersMoreOftenThanChance) {
  std::mt19937 random(1);
  constexpr int kGames = 300;
  int wins = 0;
  for (int number = 0; number < kGames; ++number) {
    Game game(deal(4, 13, random));
    // The clever player changes seats with each game, so no seat's advantage distorts the count.
    const int clever = number % 4;
    while (!game.isOver()) {
      const Cards move = game.seat() == clever ? chooseMove(game) : beginnersMove(game);
      if (move.isEmpty()) {
        ASSERT_TRUE(game.canPass());
        game.pass();
      } else {
        ASSERT_TRUE(game.play(move));
      }
    }
    if (game.winner() == clever) ++wins;
  }
  // The bar is 100 wins, well above the 75 expected by chance.
  EXPECT_GT(wins, kGames / 3) << "chance alone would win a quarter of the games";
}

TEST(Strategy, KeepsALowCardForTheLastRound) {
  // Nobody can beat the two. It is played first, so that the five can then be led.
  Game round({cards("c3 c5 s2"), cards("d4 d5 d6"), cards("h6 h7 h8"), cards("d8 d9 s9")});
  ASSERT_TRUE(round.play(cards("c3")));
  for (int i = 0; i < 3; ++i) round.pass();
  EXPECT_EQ(chooseMove(round), cards("s2"));
}

TEST(Strategy, AvoidsSinglesIfAnOpponentHasOneCard) {
  Game game({cards("c3 c4 s7 c9 d9 hk"), cards("hj"), cards("d4 d5 d6 h10"), cards("h5 h6 c7 sq")});
  ASSERT_TRUE(game.play(cards("c3")));
  for (int i = 0; i < 3; ++i) game.pass();
  // The jack would beat c4 or s7 and end the game, but a player with one card cannot answer a
  // pair.
  EXPECT_EQ(chooseMove(game), cards("c9 d9"));
}

TEST(Strategy, NeverMissesASureWin) {
  // Only one of these sets can be beaten. Even a hesitating player keeps it for the end.
  Game game({cards("c3 c4 d4 sa s2"), cards("d5 d6 d7 h7 h8"), cards("h5 h6 c9 d9 h10"),
             cards("s5 s6 d8 sj sq")});
  ASSERT_TRUE(game.play(cards("c3")));
  // Three passes give the lead back to seat 0 with c4 d4 sa s2. No other two was dealt, so both
  // singles are sure, while d7 h7 or c9 d9 would beat the pair.
  for (int i = 0; i < 3; ++i) game.pass();
  while (!game.isOver()) {
    const Cards move = chooseMove(game, 0.6);
    if (game.seat() != 0 || move.isEmpty()) {
      ASSERT_NE(game.seat(), 0);
      game.pass();
    } else {
      ASSERT_TRUE(game.play(move));
    }
  }
  EXPECT_EQ(game.winner(), 0);
}

}  // namespace
}  // namespace localserver
