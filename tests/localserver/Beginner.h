#pragma once

#include "localserver/rules/Game.h"

namespace localserver {

// A beginner's move: leads the longest set with his weakest card, and answers with the weakest set.
// He leads sets of at most `most` cards: large ones take some getting used to.
inline Cards beginnersMove(const Game& game, int most = 5) {
  const QList<Combination> choices = game.choices(game.seat());
  if (game.canPass()) return choices.isEmpty() ? Cards() : choices.first().cards;
  Cards best;
  for (const Combination& set : choices) {
    const bool holdsWeakest = set.cards.contains({game.hand(game.seat()).weakest()});
    if (holdsWeakest && set.cards.size() > best.size() && set.cards.size() <= most) {
      best = set.cards;
    }
  }
  return best;
}

}  // namespace localserver
