#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// The player who has the two of spades in his hand; none when nobody has.
const Account* holderOfTwo(const std::vector<Seat>& seats, const Game& game);

// All boosts as this player may use them now. Who holds the two of spades himself, or sees it on
// the table, need not look for it, and practice has no losses to make smaller.
Value boostRecords(World& world, const Seat& seat, const Account* holderOfTwo);
// What can change without him: a sign for each boost that is locked, that he can use, or neither.
QString boostStates(const World& world, const Seat& seat, const Account* holderOfTwo);
// An object whose keys are the boosts that are at work for this player.
Value activeBoosts(World& world, const Seat& seat);

// Both pay with coins; false when the player can't, or has no use for it.
bool useBoost(World& world, Seat& seat, const Account* holderOfTwo, const QString& id);
bool openBoost(World& world, Account& player, const QString& id);

}  // namespace localserver
