#pragma once

#include "localserver/rules/Combination.h"

namespace localserver {

// One game, from the deal to the first empty hand. Seats count from 0 in the order of play.
class Game {
 public:
  // The holder of the weakest card begins, and must play it.
  explicit Game(const QList<Cards>& hands);

  int seats() const { return static_cast<int>(hands_.size()); }
  const Cards& hand(int seat) const { return hands_.at(seat); }
  // How many cards each seat began with.
  int dealt() const { return dealt_; }
  // The seat whose turn it is.
  int seat() const { return seat_; }
  // The set to beat; none at the start of a round.
  const std::optional<Combination>& table() const { return table_; }
  // All cards that have left the hands.
  Cards played() const { return played_; }

  bool canPass() const { return table_.has_value(); }
  // All sets that a seat could play now, weakest first.
  QList<Combination> choices(int seat) const;

  // Both act for the seat whose turn it is. An illegal play changes nothing and returns false.
  bool play(Cards cards);
  // Clears the table when all others have passed since the last play.
  void pass();

  bool isOver() const { return winner_ >= 0; }
  int winner() const { return winner_; }

 private:
  bool mayPlay(const Combination& combination) const;

  QList<Cards> hands_;
  int dealt_;
  std::optional<Combination> table_;
  Cards played_;
  // The card that the first play must contain; empty afterwards.
  Cards opening_;
  int seat_ = 0;
  int passes_ = 0;
  int winner_ = -1;
};

// Deals hands of `cards` cards from a shuffled pack.
template <class Generator>
QList<Cards> deal(int seats, int cards, Generator& random) {
  QList<Card> pack;
  for (const Card card : Cards::all()) pack.append(card);
  std::shuffle(pack.begin(), pack.end(), random);
  QList<Cards> hands(seats);
  for (int i = 0; i < seats * cards; ++i) {
    Cards& hand = hands[i % seats];
    hand = hand | Cards{pack[i]};
  }
  return hands;
}

// The points for the cards left at the end: from 10 on they count twice, all 13 three times.
int pointsFor(int cardsLeft);

struct Score {
  int seat = 0;
  int points = 0;
  int place = 1;
};
// In order of places: the winner, whose `cardsLeft` is 0, then by fewest cards. Equal losses share
// a place.
QList<Score> scoresFor(const QList<int>& cardsLeft);

}  // namespace localserver
