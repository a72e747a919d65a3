#pragma once

#include "client/core/AbstractStartupCommand.h"
#include "client/rest/RestableProxy.h"

namespace der2::social {

// The player's friends in the social network. A guest has none, and is done at once.
class FacebookProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("SocialProxy");

  FacebookProxy() : RestableProxy(NAME) {}

  void onRegister() override;
  bool loaded() const { return loaded_; }
  double loadingProgress() const { return progress_; }
  // One {"id", "name"} a friend.
  const platform::Value& friends() const { return friends_; }

 private:
  bool loaded_ = false;
  double progress_ = 0;
  platform::Value friends_ = platform::Value::list();
};

// The start's step that brings the social network in.
class InitFacebookCommand : public core::AbstractStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::social
