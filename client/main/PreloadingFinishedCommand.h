#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// The Main core's share of what the first screen shows.
class GetMainInitialDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// The loading screen has gone: opens the dialogs' queue, starts the tutorial for newcomers, and the
// refresh of every minute.
class PreloadingFinishedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void startTutorial();
  void askSocialQuestions();
  void checkSecondDay();
};

// Every minute, unless a game is played or the servers are down.
class UpdateServerDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
