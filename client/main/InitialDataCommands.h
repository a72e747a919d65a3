#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::main {

// The Main core's share of what the first screen shows.
class GetMainInitialDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "lobbyReady": asks for what the first screen shows.
class LoadInitialDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// The first moment without a request under way: the loading screen may go.
class GetInitialDataLoadedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
