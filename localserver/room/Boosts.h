#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// The player who has the two of spades in his hand; null if nobody has.
const Account* holderOfTwo(const std::vector<Seat>& seats, const Game& game);

// All boosts as this player may use them. Looking for the two of spades has no use when he holds it
// or it was played, and smaller losses have none in practice.
Value boostRecords(World& world, const Seat& seat, const Account* holderOfTwo);
// The state of each boost as a letter: locked, usable or neither. It can change without the player.
QString boostStates(const World& world, const Seat& seat, const Account* holderOfTwo);
// An object whose keys are the boosts in effect for this player.
Value activeBoosts(World& world, const Seat& seat);

// Both take coins. They return false if the player lacks them, or has no use for the boost.
bool useBoost(World& world, Seat& seat, const Account* holderOfTwo, const QString& id);
bool openBoost(World& world, Account& player, const QString& id);

}  // namespace localserver
