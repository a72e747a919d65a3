#pragma once

#include <QRandomGenerator>

#include "localserver/rules/Game.h"

namespace localserver {

// Chooses the move of a computer player: the cards to play, or none to pass. It knows only what
// everybody at the table knows: its own hand, the cards played and how many the others hold.
// `hesitation` makes it weaker: each play seems to cost up to this many turns more, at random.
Cards chooseMove(const Game& game, double hesitation = 0,
                 QRandomGenerator& random = *QRandomGenerator::global());

}  // namespace localserver
