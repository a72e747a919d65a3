#pragma once

#include <QRandomGenerator>

#include "localserver/rules/Game.h"

namespace localserver {

// What a computer player does now: the cards to play, or none to pass. It knows what anybody at the
// table knows: its own hand, the cards played and how many the others hold. Hesitation makes it
// weaker: by up to so much of a turn each play seems worse than it is.
Cards chooseMove(const Game& game, double hesitation = 0,
                 QRandomGenerator& random = *QRandomGenerator::global());

}  // namespace localserver
