#pragma once

#include "client/core/AbstractStartupCommand.h"

namespace der2::social {

// The step of the start that sets up the social network.
class InitFacebookCommand : public core::AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class GetPublishPermissionCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void onGranted();
};

// "edgeCreated" and "edgeRemoved": tells the server whether the player likes the game's page.
class FacebookLikeToggledCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

// "accessTokenExpired": logs in again. If another player logs in, the game restarts.
class FacebookLoginCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void onLoggedIn();
};

}  // namespace der2::social
