#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// Requests the Main core's part of the data for the first screen.
class GetMainInitialDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "lobbyReady": requests all data for the first screen.
class LoadInitialDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// The first "restQueueEmpty": no request is in flight, so the loading screen can close.
class GetInitialDataLoadedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
