#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// The end of a game: who pays whom, and what the players gain by it.

// What a seat would have to pay if the game ended now.
int debtOf(const Seat& seat, const Game& game, int index, const Value& table);

// Books payments and antes. Returns the list for "scores".
Value bookScores(std::vector<Seat>& seats, const Game& game, const Value& table);

// Counts the game and its experience, and books what a new level brings.
void gainExperience(World& world, Seat& seat, const Game& game, int index);
void tellExperience(const Seat& seat);

// Sends the new balance, and windows for what a new level or a win has opened. Returns whether
// there is something to read.
bool tellGains(World& world, Seat& seat, const Value& table, bool won);
// Sends the chips and coins of a new level, which `tellGains` leaves out.
void tellLevelGains(const Seat& seat);

}  // namespace localserver
