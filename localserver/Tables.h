#pragma once

#include "localserver/World.h"

namespace localserver {

inline constexpr int kAnteUnits = 5;
inline constexpr int kMinimumUnits = 100;
// All 13 cards left, counted three times.
inline constexpr int kWorstLoss = 39;

// What a player must have to sit down; and to be dealt in, which is the most that a game can cost.
int minimumChips(const Value& table);
int chipsForGame(const Value& table);
// Nobody is sent to a table with less, where a few games can take all he has.
int easyChips(const Value& table);
// What players are told that it takes: as in the lobby, with the first ante.
int shownMinimum(const Value& table);
// That of its computer players, for `chooseMove`.
double hesitationAt(const Value& table);

// The definition of a table, as the data has it; absent when there is none of this id. The practice
// table has id 0 and costs nothing.
Value tableById(const World& world, int id);
// The dearest table that the player may enter and can afford; absent when there is none.
Value bestTable(const World& world, const Account& player);
// The cheapest open one above this table; absent when there is none.
Value nextTable(const World& world, const Account& player, const Value& table);

bool isOpen(const Account& player, const Value& table);
bool canAfford(const Account& player, const Value& table);

// The table as this player's client shows it. It can be sent back to enter by.
Value tableRecord(const World& world, const Account& player, const Value& table);
Value tableRecords(const World& world, const Account& player);

// Keeps the bonus of each table that the levels above this one have opened until it is collected.
void giveTableBonuses(World& world, Account& player, int levelBefore);
// Windows that offer these bonuses: those of which he has not heard, or all.
QList<Value> tableBonusWindows(const World& world, const Account& player, bool all);

}  // namespace localserver
