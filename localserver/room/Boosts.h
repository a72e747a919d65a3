#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// The player who has the two of spades in his hand; null if nobody has.
const Account* holderOfTwo(const std::vector<Seat>& seats, const Game& game);

// All boosts, and whether this player can use them now. "Show2Spade" is useless if he holds the two
// of spades or it was played, "CardExplosion" at the practice table, where nobody loses chips.
Value boostRecords(World& world, const Seat& seat, const Account* holderOfTwo);
// The state of each boost as a letter: locked, usable or neither. Can change without any message
// from the player.
QString boostStates(const World& world, const Seat& seat, const Account* holderOfTwo);
// An object whose keys are the boosts in effect for this player.
Value activeBoosts(World& world, const Seat& seat);

// Both take coins. They return false if the player lacks them, or has no use for the boost.
bool useBoost(World& world, Seat& seat, const Account* holderOfTwo, const QString& id);
bool openBoost(World& world, Account& player, const QString& id);

}  // namespace localserver
