#pragma once

#include "kit/facebookAPI/IFacebook.h"

namespace kit::facebookAPI {

// The phone's own login and dialogs. The graph is reached with its token.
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
  // The phone's dialogs. A player who closes one has answered it.
  void inviteUsersToApp(const QString& message, const QString& title, const Callback& answer,
                        const QStringList& users = {});
  void postOnFBWall(const Value& story, const Callback& answer = {});
  // Nobody waits for the answer.
  void postGraphFacebook(const QString& path, const Value& params,
                         const QString& requestMethod = "GET");

 private:
  void end(bool loggedIn);
  // Whether nobody is logged in, which ends the request.
  bool refuse(const Callback& answer) const;
  void postTitled(const QString& kind, const QString& address, const Value& story);
  void onPermission(bool granted);

  // Of the login under way.
  Callback onComplete_;
  Callback onFail_;
  Value friends_;
  Callback onPermission_;
};

}  // namespace kit::facebookAPI
