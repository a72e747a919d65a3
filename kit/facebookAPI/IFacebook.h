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
  // Those who can be invited / who have the game; sorted by name.
  virtual void getAllFriends(const Callback& /*answer*/) {}
  virtual void getAppUsersFriends(const Callback& /*answer*/) {}
  // A page of the network over the game, such as "/apprequests".
  virtual void showDialogue(const QString& /*path*/, const Callback& /*answer*/,
                            const Value& /*params*/ = {}) {}
  virtual void requestNewPublishPermissions(const Callback& /*answer*/) {}
  // The player has turned away from the page that he sees: it ends as refused.
  virtual void leavePage() {}

  // His record, shared: whoever writes into it writes for all. Absent before a login.
  virtual Value userObject() const { return {}; }
  // None before a login.
  virtual platform::Ref<UserDesc> userDesc() const { return nullptr; }
  // {"accessToken", ...}, or absent.
  virtual Value getSession() const { return {}; }
};

}  // namespace kit::facebookAPI
