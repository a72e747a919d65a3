#pragma once

#include <QStringList>

#include "kit/facebookAPI/UserDesc.h"
#include "platform/Callback.h"

namespace kit::facebookAPI {

// A way to the social network. Callbacks named `answer` get (result, failure), one of them set.
// What a connection does not offer, it leaves undone.
class IFacebook : public platform::Object {
 public:
  using Callback = platform::Callback;
  using Value = platform::Value;

  // Logs in, without a page for the player if the token is good. Ends at one of the two.
  virtual void init(const QString& appID, const Callback& onComplete, const Callback& onFail,
                    const QString& accessToken = {}) = 0;
  virtual void logout(const Callback& onComplete = {}) = 0;
  virtual bool isLogged() const = 0;

  // A path with its query.
  virtual void api(const QString& /*path*/, const Callback& /*answer*/,
                   const Value& /*params*/ = {}, const QString& /*requestMethod*/ = "GET") {}

  // Those who can be invited / who have the game / who have another one; sorted by name. With
  // `checkForCache`, a list that was got before will do.
  virtual void getAllFriends(const Callback& /*answer*/, bool /*checkForCache*/ = true) {}
  virtual void getAppUsersFriends(const Callback& /*answer*/) {}
  virtual void getAppUsersFriendsOfOther(const QString& /*appID*/, const Callback& /*answer*/) {}
  // Without users: all who don't have the game.
  virtual void invite(const QString& /*message*/, const QString& /*title*/,
                      const Callback& /*answer*/ = {}, const QStringList& /*users*/ = {}) {}

  // Stories. Nobody hears whether they could be told.
  virtual void postOnWall(const QString& /*message*/) {}
  virtual void postOnPageWall(const QString& /*message*/, const QString& /*pageName*/) {}
  // {"message", "name", "caption", "description"}, as far as there are such.
  virtual void postVideo(const QString& /*link*/, const Value& /*story*/) {}
  virtual void postImage(const QString& /*imageLink*/, const Value& /*story*/) {}
  virtual void achievementPublish(const QString& /*id*/, const QString& /*appSecret*/,
                                  const Callback& /*answer*/, const Value& /*params*/ = {},
                                  const QString& /*requestMethod*/ = "POST") {}

  virtual void fqlQuery(const QString& /*query*/, const Callback& /*answer*/) {}
  // A page of the network over the game, such as "/apprequests".
  virtual void showDialogue(const QString& /*path*/, const Callback& /*answer*/,
                            const Value& /*params*/ = {}) {}
  // The player has turned away from the page that he sees: it ends as refused.
  virtual void leavePage() {}
  virtual void requestNewPublishPermissions(const Callback& /*answer*/) {}

  // His record, shared: whoever writes into it writes for all. Absent before a login.
  virtual Value userObject() const { return {}; }
  // None before a login.
  virtual platform::Ref<UserDesc> userDesc() const { return nullptr; }
  // {"accessToken", ...}, or absent.
  virtual Value getSession() const { return {}; }
};

}  // namespace kit::facebookAPI
