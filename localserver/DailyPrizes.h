#pragma once

#include "localserver/World.h"

namespace localserver {

// Today's biggest win: {player, win}. The first call on a new day sets the last leader's prize
// aside until he comes to the lobby.
Value leaderOfToday(World& world);

// Counts a game for the daily challenge, the daily winner and the daily bonus.
void countGameOfDay(World& world, Account& player, int chipsWon);

// Takes out the chips won as daily winner and in the daily challenge, for the caller to pay.
qint64 prizesToHandOver(World& world, Account& player);

// The window with the daily bonus; none if it was collected today or the player has never played.
QList<Value> dailyBonusWindows(World& world, Account& player);

}  // namespace localserver
