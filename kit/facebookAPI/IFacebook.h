#pragma once

#include <QStringList>

#include "kit/facebookAPI/UserDesc.h"
#include "platform/Callback.h"

namespace kit::facebookAPI {

// A connection to the social network. Callbacks named `answer` receive (result, failure), one of
// which is set. Functions that a connection does not support do nothing or throw.
class IFacebook : public platform::Object {
 public:
  using Callback = platform::Callback;
  using Value = platform::Value;

  // Logs in, without a login page if the token is valid. Calls one of the two callbacks.
  virtual void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
                    const QString& accessToken = {}) = 0;
  virtual void logout(const Callback& onComplete = {}) = 0;
  virtual bool isLogged() const = 0;

  // `path` may include a query.
  virtual void api(const QString& /*path*/, const Callback& /*answer*/,
                   const Value& /*params*/ = {}, const QString& /*requestMethod*/ = "GET") {}

  // Lists of friends, sorted by name: those who can be invited, those who have the game, and those
  // who have the game `appID`. `checkForCache` allows a list from an earlier call.
  virtual void getAllFriends(const Callback& /*answer*/, bool /*checkForCache*/ = true) {}
  virtual void getAppUsersFriends(const Callback& /*answer*/) {}
  virtual void getAppUsersFriendsOfOther(const QString& /*appID*/, const Callback& /*answer*/) {}
  // Without `users`, invites people who don't have the game.
  virtual void invite(const QString& /*message*/, const QString& /*title*/,
                      const Callback& /*answer*/ = {}, const QStringList& /*users*/ = {}) {}

  // Stories. Only `achievementPublish` tells the caller whether it has succeeded.
  virtual void postOnWall(const QString& /*message*/) {}
  virtual void postOnPageWall(const QString& /*message*/, const QString& /*pageName*/) {}
  // `story` may contain "message", "name", "caption" and "description".
  virtual void postVideo(const QString& /*link*/, const Value& /*story*/) {}
  virtual void postImage(const QString& /*imageLink*/, const Value& /*story*/) {}
  virtual void achievementPublish(const QString& /*id*/, const QString& /*appSecret*/,
                                  const Callback& /*answer*/, const Value& /*params*/ = {},
                                  const QString& /*requestMethod*/ = "POST") {}

  virtual void fqlQuery(const QString& /*query*/, const Callback& /*answer*/) {}
  // Shows a page of the network over the game, such as "/apprequests".
  virtual void showDialogue(const QString& /*path*/, const Callback& /*answer*/,
                            const Value& /*params*/ = {}) {}
  // Closes the page that the player sees, if any. It ends with a failure.
  virtual void leavePage() {}
  virtual void requestNewPublishPermissions(const Callback& /*answer*/) {}

  // The user's record, absent before a login. It is shared, so changes affect all who read it.
  virtual Value userObject() const { return {}; }
  // Null before a login.
  virtual platform::Ref<UserDesc> userDesc() const { return nullptr; }
  // {"accessToken", ...}, or absent.
  virtual Value getSession() const { return {}; }
};

}  // namespace kit::facebookAPI
