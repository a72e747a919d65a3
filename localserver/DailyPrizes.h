#pragma once

#include "localserver/World.h"

namespace localserver {

// The biggest win of the day: {player, win}. Whoever led when the day ended gets the prize when he
// comes to the lobby.
Value leaderOfToday(World& world);

// Counts a game for the daily challenge, the daily winner and the daily bonus.
void countGameOfDay(World& world, Account& player, int chipsWon);

// What he has won as the day's winner and by the challenge, and is given now.
qint64 prizesToHandOver(World& world, Account& player);

// Offers the daily bonus, unless he has collected it or never played.
QList<Value> dailyBonusWindows(World& world, Account& player);

}  // namespace localserver
