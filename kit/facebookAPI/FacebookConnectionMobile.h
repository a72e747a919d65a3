#pragma once

#include "kit/facebookAPI/IFacebook.h"
#include "kit/facebookAPI/WebPage.h"

namespace kit::facebookAPI {

// The way over the network's graph, with web views for the pages that the player must see.
class FacebookConnectionMobile : public IFacebook {
 public:
  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  bool isLogged() const override { return user_.isObject(); }
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& requestMethod = "GET") override;
  void getAllFriends(const Callback& answer) override;
  void getAppUsersFriends(const Callback& answer) override;
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  void requestNewPublishPermissions(const Callback& answer) override;
  void leavePage() override;
  Value userObject() const override { return user_; }
  platform::Ref<UserDesc> userDesc() const override;
  Value getSession() const override;

 private:
  void onSession(const Value& session, const Value& failure);
  void showLoginPage();
  void onLogin(const Value& login, const Value& failure);
  void getMeHandler(const Value& user, const Value& failure);
  void end(bool loggedIn);

  QString appID_;
  // Of the login under way.
  Callback onComplete_;
  Callback onFail_;
  // The one that the player sees.
  platform::Weak<WebPage> page_;
  Value user_;
};

}  // namespace kit::facebookAPI
