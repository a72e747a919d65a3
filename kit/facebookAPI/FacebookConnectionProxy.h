/*
 * Implements the connection interface with no data members of its own, so no call depends on an
 * earlier one. Functions that aren't overridden here, such as achievementPublish and leavePage,
 * keep the empty bodies of IFacebook and call no answer.
 */
#pragma once

#include "kit/facebookAPI/IFacebook.h"

namespace kit::facebookAPI {

// Works without the social network: a made-up user is logged in at once, and most requests get an
// empty answer before the call returns.
class FacebookConnectionProxy : public IFacebook {
 public:
  void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
            const QString& accessToken = {}) override;
  void logout(const Callback& onComplete = {}) override;
  // True even before init and after logout, because there is no state to change.
  bool isLogged() const override { return true; }
  // Default arguments come from the static type of the caller's pointer, so they must match those
  // in IFacebook.
  void api(const QString& path, const Callback& answer, const Value& params = {},
           const QString& requestMethod = "GET") override;
  void getAllFriends(const Callback& answer, bool checkForCache = true) override;
  void getAppUsersFriends(const Callback& answer) override;
  void getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) override;
  void invite(const QString& message, const QString& title, const Callback& answer = {},
              const QStringList& users = {}) override;
  void postOnWall(const QString& message) override;
  void postOnPageWall(const QString& message, const QString& pageName) override;
  void postVideo(const QString& link, const Value& story) override;
  void postImage(const QString& imageLink, const Value& story) override;
  void fqlQuery(const QString& query, const Callback& answer) override;
  void showDialogue(const QString& path, const Callback& answer, const Value& params = {}) override;
  Value userObject() const override;
  platform::Ref<UserDesc> userDesc() const override;
  Value getSession() const override;
};

}  // namespace kit::facebookAPI
