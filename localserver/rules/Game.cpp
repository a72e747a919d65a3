/*
 * Keeps the state of one game and turns its result into points. `play` and `pass` check the move
 * themselves and then hand the turn on, so `seat_`, `table_` and `passes_` change together.
 * `scoresFor` needs no `Game`, only the cards left in each seat.
 */
#include "localserver/rules/Game.h"

namespace localserver {

// Needs at least one hand, and no empty ones. `seat_` serves as the running minimum while the
// hands are compared.
Game::Game(const QList<Cards>& hands) : hands_(hands), dealt_(hands.first().size()) {
  for (int seat = 0; seat < seats(); ++seat) {
    if (hand(seat).weakest() < hand(seat_).weakest()) seat_ = seat;
  }
  opening_ = {hand(seat_).weakest()};
}

QList<Combination> Game::choices(int seat) const {
  QList<Combination> found = combinationsIn(hand(seat), table_);
  if (seat == seat_ && !opening_.isEmpty()) {
    found.removeIf([&](const Combination& set) { return !set.cards.contains(opening_); });
  }
  return found;
}

bool Game::mayPlay(const Combination& combination) const {
  // Once `opening_` is empty, every set contains it, so this test binds only the first play.
  return hand(seat_).contains(combination.cards) && combination.cards.contains(opening_) &&
         (!table_ || combination.beats(*table_));
}

bool Game::play(Cards cards) {
  const auto combination = combinationOf(cards);
  if (isOver() || !combination || !mayPlay(*combination)) return false;
  hands_[seat_] = hand(seat_) - cards;
  played_ = played_ | cards;
  opening_ = {};
  table_ = combination;
  passes_ = 0;
  // The winner must be recorded before `seat_` moves on.
  if (hand(seat_).isEmpty()) winner_ = seat_;
  seat_ = (seat_ + 1) % seats();
  return true;
}

void Game::pass() {
  if (isOver() || !canPass()) return;
  // With four seats, the third pass in a row clears the table, and the turn returns to the seat
  // that played last. The next play resets the count.
  if (++passes_ == seats() - 1) table_.reset();
  seat_ = (seat_ + 1) % seats();
}

int pointsFor(int cardsLeft) {
  if (cardsLeft >= 13) return 3 * cardsLeft;
  return cardsLeft >= 10 ? 2 * cardsLeft : cardsLeft;
}

// The list must not be empty. Cards left of 0, 5, 10, 5 give 30, -5, -5, -20 points in order of
// places, with places 1, 2, 2, 4.
QList<Score> scoresFor(const QList<int>& cardsLeft) {
  QList<Score> scores;
  int sum = 0;
  for (int seat = 0; seat < cardsLeft.size(); ++seat) {
    const int points = pointsFor(cardsLeft[seat]);
    scores.append({seat, -points});
    sum += points;
  }
  std::stable_sort(scores.begin(), scores.end(), [&](const Score& a, const Score& b) {
    return cardsLeft[a.seat] < cardsLeft[b.seat];
  });
  scores.first().points = sum;
  for (int i = 1; i < scores.size(); ++i) {
    const bool isEqual = cardsLeft[scores[i].seat] == cardsLeft[scores[i - 1].seat];
    scores[i].place = isEqual ? scores[i - 1].place : i + 1;
  }
  return scores;
}

}  // namespace localserver
