#pragma once

#include "localserver/room/Seat.h"

namespace localserver {

// Who sits down where no guest does, and what they say. How they play is `chooseMove`.

// One of the characters in the data who has neither name nor face of anybody here.
std::unique_ptr<Account> newComputerPlayer(World& world, const std::vector<Seat>& seats,
                                           const Value& table);
// Gives him new chips when he has too few for this table.
void keepInChips(World& world, Account& computer, const Value& table);

// Before a game one of them greets who is new at the table; else somebody may have a word on the
// last one. What was `said` is not repeated until there is nothing else to say.
void makeSmallTalk(World& world, const std::vector<Seat>& seats, QList<Value>& said);

}  // namespace localserver
