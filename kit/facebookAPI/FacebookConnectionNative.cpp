/*
 * Passes login, dialogs and graph requests to the phone's social extension, which reports login
 * and permission results as events. The constructor subscribes to these events. init and
 * requestNewPublishPermissions store their callbacks before they ask, and the events later reach
 * them through end and onPermission. The friends list and the dialogs check the login through
 * refuse, which answers the caller itself.
 */
#include "kit/facebookAPI/FacebookConnectionNative.h"

#include "kit/facebookAPI/FacebookCommon.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Runtime.h"

namespace kit::facebookAPI {

using platform::callback;
using platform::SocialExtension;

namespace {

SocialExtension& extension() { return *platform::Runtime::current().services().socialExtension; }
log::Logger& logger() { return FacebookCommon::logger(); }

}  // namespace

FacebookConnectionNative::FacebookConnectionNative() {
  // The callback copies line and loggedIn, since the arguments of listen are gone when an event
  // arrives. Each of the four events ends the login attempt, with success for LOGGED_IN alone.
  const auto listen = [this](const QString& event, const QString& line, bool loggedIn) {
    extension().addEventListener(event, callback(this, [this, line, loggedIn] {
                                   logger().info(line);
                                   end(loggedIn);
                                 }));
  };
  listen(SocialExtension::LOGGED_IN, "Logged in to facebook!", true);
  listen(SocialExtension::LOGGED_OUT, "Logged out of facebook.", false);
  listen(SocialExtension::LOGIN_CANCELLED, "Canceled facebook login.", false);
  listen(SocialExtension::LOGIN_FAILED, "Login failed", false);
  extension().addEventListener(SocialExtension::PERMISSION_GRANTED,
                               callback(this, [this] { onPermission(true); }));
  extension().addEventListener(SocialExtension::PERMISSION_REFUSED,
                               callback(this, [this] { onPermission(false); }));
}

void FacebookConnectionNative::init(const QString& appID, const Callback& onComplete,
                                    const Callback& onFail, const QString& /*accessToken*/) {
  logger().info("Initializing facebook connection.");
  // Stored before start, because start may already send LOGGED_IN, and end would then find no
  // callbacks.
  onComplete_ = onComplete;
  onFail_ = onFail;
  // Sends `LOGGED_IN` if the player is still logged in.
  extension().start(appID);
  if (extension().isLoggedIn()) return;
  QStringList permissions = FacebookSettings::EXTENDED_PERMISSIONS();
  // This changes a copy, so the shared settings stay as they are. The permission is requested
  // separately in requestNewPublishPermissions.
  permissions.removeAll("publish_actions");
  logger().info("Waiting for login response...");
  extension().login(permissions);
}

void FacebookConnectionNative::logout(const Callback& onComplete) {
  // The list belongs to the player who leaves. Without this the next one would get it, as
  // getAllFriends looks here first.
  friends_ = {};
  extension().logout();
  // Runs without waiting for the LOGGED_OUT event.
  onComplete();
}

bool FacebookConnectionNative::isLogged() const { return extension().isLoggedIn(); }

QString FacebookConnectionNative::getFacebookToken() const { return extension().accessToken(); }

void FacebookConnectionNative::end(bool loggedIn) {
  // Both members are emptied before either callback runs, so a callback may start a new init
  // without losing the callbacks it sets, and a later event can't call the old ones again.
  const Callback complete = std::exchange(onComplete_, {});
  const Callback fail = std::exchange(onFail_, {});
  (loggedIn ? complete : fail)();
}

// Requests.

bool FacebookConnectionNative::refuse(const Callback& answer) const {
  if (isLogged()) return false;
  logger().info("Not logged in to facebook");
  answer(nullptr, "not logged in");
  return true;
}

void FacebookConnectionNative::getAllFriends(const Callback& answer, bool /*checkForCache*/) {
  // A kept list is answered at once, without a login check or a request.
  if (friends_.isList()) return void(answer(friends_, nullptr));
  if (refuse(answer)) return;
  const auto keep = [this, answer](const Value& friends, const Value& failure) {
    // A failed reply isn't kept, so the next call asks again.
    if (friends.isList()) friends_ = friends;
    answer(friends, failure);
  };
  extension().call("me/friends", FacebookCommon::sorted(callback(this, keep)),
                   Value::object({{"fields", FacebookSettings::FRIENDS_FIELDS()}}));
}

void FacebookConnectionNative::getAppUsersFriends(const Callback& answer) {
  getAllFriends(callback(this, [answer](const Value& friends, const Value& failure) {
    if (!friends.isList()) return answer(friends, failure);
    const Value players = Value::list();
    for (const Value& each : friends.items()) {
      // Depends on FRIENDS_FIELDS asking for "installed". If one of three friends has "true", the
      // answer holds that one. If none has, it is an empty list, not a failure.
      if (each["installed"].toText() == "true") players.append(each);
    }
    return answer(players, failure);
  }));
}

void FacebookConnectionNative::inviteUsersToApp(const QString& message, const QString& title,
                                                const Callback& answer, const QStringList& users) {
  if (refuse(answer)) return;
  extension().showDialog("apprequests", answer,
                         Value::object({{"message", message},
                                        {"title", title},
                                        {"filters", "app_non_users"},
                                        {"to", users.join(u',')}}));
}

void FacebookConnectionNative::postOnFBWall(const Value& story, const Callback& answer) {
  if (!refuse(answer)) extension().showDialog("feed", answer, story);
}

void FacebookConnectionNative::postOnWall(const QString& /*message*/) {
  // The player writes the message in the dialog.
  postOnFBWall(Value::object());
}

void FacebookConnectionNative::postOnPageWall(const QString&, const QString&) {
  logger().info("This facebook connection not provide post on page");
}

void FacebookConnectionNative::postVideo(const QString& link, const Value& story) {
  postTitled("link", link, story);
}

void FacebookConnectionNative::postImage(const QString& imageLink, const Value& story) {
  postTitled("picture", imageLink, story);
}

void FacebookConnectionNative::postTitled(const QString& kind, const QString& address,
                                          const Value& story) {
  // There is no callback to tell the caller, so a story without a name or caption leaves just a
  // log line.
  if (story["name"].isNone() || story["caption"].isNone()) {
    return logger().info("In this facebook connection 'name' and 'caption' cannot be null");
  }
  // The caller's story stays unchanged. From postVideo, a story with name, caption and message is
  // sent with name, caption and link.
  const Value whole = story.copy();
  whole.remove(u"message");
  whole.set(kind, address);
  postOnFBWall(whole);
}

void FacebookConnectionNative::requestNewPublishPermissions(const Callback& answer) {
  onPermission_ = answer;
  extension().requestPublishPermission("public_profile, publish_actions");
}

void FacebookConnectionNative::onPermission(bool granted) {
  // Emptied first, so the answer may itself request permissions again.
  const Callback answer = std::exchange(onPermission_, {});
  granted ? answer(true, nullptr) : answer(nullptr, "refused");
}

void FacebookConnectionNative::postGraphFacebook(const QString& path, const Value& params,
                                                 const QString& requestMethod) {
  // Without a login the request is dropped silently, unlike those that go through refuse.
  if (isLogged()) extension().call(path, {}, params, requestMethod);
}

}  // namespace kit::facebookAPI
