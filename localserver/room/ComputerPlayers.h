#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// Computer players fill free seats and make small talk. `chooseMove` plays for them.

// Picks a character from the data whose name and picture nobody else at the table has.
std::unique_ptr<Account> newComputerPlayer(World& world, const std::vector<Seat>& seats,
                                           const Value& table);
// Gives a computer player new chips if he has too few for this table.
void keepInChips(World& world, Account& computer, const Value& table);

// Before a game, one of them greets newcomers or may comment on the last game. Nothing in `said` is
// repeated until there is nothing else to say.
void makeSmallTalk(World& world, const std::vector<Seat>& seats, QList<Value>& said);

}  // namespace localserver
