#pragma once

#include "localserver/Line.h"
#include "localserver/World.h"
#include "localserver/rules/Game.h"

namespace localserver {

// A place at the table: a guest's, or a computer player's.
struct Seat {
  // Set at a computer's place. One that takes over a guest's keeps his id until the game is over.
  std::unique_ptr<Account> computer;
  Account* player = nullptr;
  // None at a computer's place, and when the guest's connection is gone.
  Line* line = nullptr;
  bool afk = false;
  // Has played or passed himself in this game.
  bool tookPart = false;
  bool leavesAfterGame = false;
  bool heardOfHigherStake = false;
  // Practice costs none.
  bool playsForChips = false;
  qint64 chipsBeforeGame = 0;
  // The level that the player last heard of here.
  int levelTold = 1;
  // When the last game was over; none before his first one here.
  std::optional<int> cardsLeft;
  // What the last game has brought, until the player is told.
  int experienceGained = 0;
  int levelChips = 0;
  QStringList boostsUsed;
  // As `boostStates` has them.
  QString boostsTold;

  bool isComputer() const { return computer != nullptr; }
  // Whether a guest is there, who can play.
  bool answers() const { return line && line->answers(); }
  void send(const Value& message) const {
    if (line) line->send(message);
  }
};

// A message of a room.
template <class... Members>
Value message(const char* name, Members... members) {
  return Value::object({Value::Member{"template", name}, members...});
}

// What the guest has now.
inline void tellChips(const Seat& seat, qint64 chips) {
  seat.send(message("onPlayerChipsChange", Value::Member{"newValue", chips}));
}

// Sends a guest back to the lobby, with a text in his language. It may name the chips he needs.
inline Value farewell(World& world, const Account& player, const char* text, int chips = 0) {
  const QString said = world.spoken(text, player).toText();
  return message("kicked",
                 Value::Member{"message", QString(said).replace("[CV]", QString::number(chips))});
}

}  // namespace localserver
