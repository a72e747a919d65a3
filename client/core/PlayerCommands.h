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

// "saveFriends": stores the list of the player's friends on the server.
class SaveFriendsCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "changeGradientColor": does nothing, since a phone shows no page around the game.
class ChangeBodyBackgroundGradientColor : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override {}
};

}  // namespace der2::core
