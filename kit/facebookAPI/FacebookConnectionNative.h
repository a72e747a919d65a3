#pragma once

#include "kit/facebookAPI/IFacebook.h"

namespace kit::facebookAPI {

// Uses the native login and dialogs of the phone, and their token for the graph API.
class FacebookConnectionNative : public IFacebook {
 public:
  FacebookConnectionNative();

  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  bool isLogged() const override;
  void leavePage() override { end(false); }
  QString getFacebookToken() const;

  void getAllFriends(const Callback& answer, bool checkForCache = true) override;
  void getAppUsersFriends(const Callback& answer) override;
  void postOnWall(const QString& message) override;
  void postOnPageWall(const QString& message, const QString& pageName) override;
  void postVideo(const QString& link, const Value& story) override;
  void postImage(const QString& imageLink, const Value& story) override;
  void requestNewPublishPermissions(const Callback& answer) override;
  // Show native dialogs. Closing one counts as an answer.
  void inviteUsersToApp(const QString& message, const QString& title, const Callback& answer,
                        const QStringList& users = {});
  void postOnFBWall(const Value& story, const Callback& answer = {});
  // Ignores the answer.
  void postGraphFacebook(const QString& path, const Value& params,
                         const QString& requestMethod = "GET");

 private:
  void end(bool loggedIn);
  // If nobody is logged in, answers with a failure and returns true.
  bool refuse(const Callback& answer) const;
  void postTitled(const QString& kind, const QString& address, const Value& story);
  void onPermission(bool granted);

  // The callbacks of the current login.
  Callback onComplete_;
  Callback onFail_;
  Value friends_;
  Callback onPermission_;
};

}  // namespace kit::facebookAPI
