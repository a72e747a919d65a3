#pragma once

#include "localserver/rules/Game.h"

namespace localserver {

// What a computer player does now: the cards to play, or none to pass. It knows what anybody at the
// table knows: its own hand, the cards played and how many the others hold.
Cards chooseMove(const Game& game);

}  // namespace localserver
