#pragma once

#include "kit/facebookAPI/FacebookCommon.h"
#include "kit/facebookAPI/WebPage.h"

namespace kit::facebookAPI {

// The connection of a phone. Shows the social network's pages in web views.
class FacebookConnectionMobile : public FacebookCommon {
 public:
  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {}) override;
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  void leavePage() override;
  // The URL of a user's picture. `userId` is a `UserDesc::SocialID`.
  QString getImageURLById(const QString& userId, const QString& size = "small") const {
    return library().pictureAddress(userId.section(u'_', 1, 1), size);
  }

 protected:
  platform::SocialGraph& library() const override;

 private:
  void onSession(const Value& session, const Value& failure);
  void showLoginPage();
  void onLogin(const Value& login, const Value& failure);

  // The page that the player sees, if any.
  platform::Weak<WebPage> page_;
};

}  // namespace kit::facebookAPI
