#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// Runs when the loading screen has gone. Starts the tutorial for newcomers, or else shows the
// windows that came with the login, and starts the regular refresh.
class PreloadingFinishedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void askSocialQuestions();
  void checkSecondDay();
};

// Refreshes the lobby's data, unless the servers are down. At a table, it only keeps the connection
// to the lobby open. Runs regularly, when the player returns to the game, and repeatedly while the
// connection is lost.
class UpdateServerDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
