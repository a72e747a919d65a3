#pragma once

#include "kit/facebookAPI/FacebookCommon.h"
#include "kit/facebookAPI/WebPage.h"

namespace kit::facebookAPI {

// The phone's: web views show the pages that the player must see.
class FacebookConnectionMobile : public FacebookCommon {
 public:
  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {}) override;
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  void leavePage() override;
  // The picture of the user whose `SocialID` this is.
  QString getImageURLById(const QString& userId, const QString& size = "small") const {
    return library().pictureAddress(userId.section(u'_', 1, 1), size);
  }

 protected:
  platform::SocialGraph& library() const override;

 private:
  void onSession(const Value& session, const Value& failure);
  void showLoginPage();
  void onLogin(const Value& login, const Value& failure);

  // The one that the player sees.
  platform::Weak<WebPage> page_;
};

}  // namespace kit::facebookAPI
