#pragma once

#include "localserver/World.h"

namespace localserver {

// The biggest win of the day: {player, win}. Whoever led when the day ended gets the prize at his
// next return to the lobby.
Value leaderOfToday(World& world);

// Counts a game for the daily challenge, the daily winner and the daily bonus.
void countGameOfDay(World& world, Account& player, int chipsWon);

}  // namespace localserver
