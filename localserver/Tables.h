#pragma once

#include "localserver/World.h"

namespace localserver {

inline constexpr int kAnteUnits = 5;
inline constexpr int kMinimumUnits = 100;
// The points for all 13 cards left, which count three times.
inline constexpr int kWorstLoss = 39;

// The chips needed to sit down, and to be dealt in: the most that a game can cost.
int minimumChips(const Value& table);
int chipsForGame(const Value& table);
// The chips from which a table is recommended. With less, a few games could take them all.
int easyChips(const Value& table);
// The minimum that players are told, as in the lobby: it includes the first ante.
int shownMinimum(const Value& table);
// How much the table's computer players hesitate, for `chooseMove`.
double hesitationAt(const Value& table);

// A table as the data defines it; absent if the id is unknown. Id 0 is the practice table, which
// costs nothing.
Value tableById(const World& world, int id);
// The most expensive open table with `easyChips`, or else the first that the player can afford;
// absent if there is none.
Value bestTable(const World& world, const Account& player);
// The cheapest open table that costs more than this one; absent if there is none.
Value nextTable(const World& world, const Account& player, const Value& table);

bool isOpen(const Account& player, const Value& table);
bool canAfford(const Account& player, const Value& table);

// The table's record for this player's client, which sends it back to enter the table.
Value tableRecord(const World& world, const Account& player, const Value& table);
Value tableRecords(const World& world, const Account& player);

// Adds a ticket with the bonus of each table that the player has unlocked since `levelBefore`.
void giveTableBonuses(World& world, Account& player, int levelBefore);
// The windows that offer these bonuses: all, or only those that the player was not offered yet.
QList<Value> tableBonusWindows(const World& world, const Account& player, bool all);

}  // namespace localserver
