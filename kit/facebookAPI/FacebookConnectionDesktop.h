#pragma once

#include "kit/facebookAPI/FacebookConnectionWeb.h"

namespace kit::facebookAPI {

// The connection of a desktop application. Uses the web library for what the desktop library lacks.
class FacebookConnectionDesktop : public FacebookConnectionWeb {
 public:
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {}) override;
  void getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) override;
  void achievementPublish(const QString& id, const QString& appSecret, const Callback& answer,
                          const Value& params = {}, const QString& requestMethod = "POST") override;
  void requestNewPublishPermissions(const Callback& answer) override;

 protected:
  platform::SocialGraph& library() const override;
};

}  // namespace kit::facebookAPI
