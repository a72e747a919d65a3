#pragma once

#include "client/common/AbstractCommand.h"

namespace der2::core {

// "updatePlayer": reads the player's record again.
class UpdatePlayerCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void handleResult(const Value& result);
};

// "saveFriends": keeps the list of the player's friends on the server.
class SaveFriendsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "changeGradientColor": there is no page around the game on a phone.
class ChangeBodyBackgroundGradientColor : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override {}
};

}  // namespace der2::core
