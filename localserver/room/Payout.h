#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// The end of a game: who pays whom, and what the players gain by it.

// What a seat would have to pay if the game ended now.
int debtOf(const Seat& seat, const Game& game, int index, const Value& table);

// Books payments and antes; gives the list for "scores".
Value bookScores(std::vector<Seat>& seats, const Game& game, const Value& table);

// Counts the game and its experience, and books what a new level brings.
void gainExperience(World& world, Seat& seat, const Game& game, int index);
void tellExperience(const Seat& seat);

// Tells the new balance, and whatever a new level or a win has opened; whether that takes time to
// read.
bool tellGains(World& world, Seat& seat, const Value& table, bool won);
// What a new level has brought, which the balance of `tellGains` leaves out.
void tellLevelGains(const Seat& seat);

}  // namespace localserver
