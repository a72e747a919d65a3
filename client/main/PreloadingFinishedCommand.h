#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// The loading screen has gone: starts the tutorial for newcomers, else shows the login's windows,
// and begins the refresh of every minute.
class PreloadingFinishedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void askSocialQuestions();
  void checkSecondDay();
};

// Every minute, unless a game is played or the servers are down.
class UpdateServerDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
