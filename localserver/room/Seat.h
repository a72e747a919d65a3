#pragma once

#include "localserver/Line.h"
#include "localserver/World.h"
#include "localserver/rules/Game.h"

namespace localserver {

// A place at the table: a guest's, or a computer player's.
struct Seat {
  // Set for computer players. One who replaces a guest has the guest's id until the game is over.
  std::unique_ptr<Account> computer;
  Account* player = nullptr;
  // Null for a computer player, and when the guest's connection is gone.
  Line* line = nullptr;
  bool afk = false;
  // The guest himself has played or passed in this game.
  bool tookPart = false;
  bool leavesAfterGame = false;
  bool heardOfHigherStake = false;
  // False at the practice table.
  bool playsForChips = false;
  qint64 chipsBeforeGame = 0;
  // The level that the player was last told at this table.
  int levelTold = 1;
  // The cards left at the end of the last game; none before the player's first game here.
  std::optional<int> cardsLeft;
  // What the last game has brought, kept until the player is told.
  int experienceGained = 0;
  int levelChips = 0;
  QStringList boostsUsed;
  // The `boostStates` that the player was last told.
  QString boostsTold;

  bool isComputer() const { return computer != nullptr; }
  // Whether a guest sits here whose client answers.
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

// Sends the guest's balance.
inline void tellChips(const Seat& seat, qint64 chips) {
  seat.send(message("onPlayerChipsChange", Value::Member{"newValue", chips}));
}

// Sends a guest back to the lobby with a text in his language. `chips` replaces its "[CV]".
inline Value farewell(World& world, const Account& player, const char* text, int chips = 0) {
  const QString said = world.spoken(text, player).toText();
  return message("kicked",
                 Value::Member{"message", QString(said).replace("[CV]", QString::number(chips))});
}

}  // namespace localserver
