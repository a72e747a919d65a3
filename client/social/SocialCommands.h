#pragma once

#include "client/core/AbstractStartupCommand.h"

namespace der2::social {

// The start's step that brings the social network in.
class InitFacebookCommand : public core::AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class BrisloPostFeedCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class FacebookLikeToggledCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

class GetPublishPermissionCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 private:
  void onGranted();
};

}  // namespace der2::social
