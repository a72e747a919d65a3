/*
 * Implements login, user, friends and stories on top of the library that a subclass supplies. A
 * login goes from `begin` through `readUser` and `getMeHandler` to `end`, which calls one of the
 * two callbacks. The stored user object also serves as the sign of being logged in. Friend lists
 * are requested through `api` and sorted by name before the caller gets them.
 */
#include "kit/facebookAPI/FacebookCommon.h"

#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/FacebookConnection.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "kit/log/LoggerFactory.h"
#include "platform/Text.h"

namespace kit::facebookAPI {

using platform::Callback;
using platform::callback;
using platform::Value;

log::Logger& FacebookCommon::logger() {
  return log::LoggerFactory::fromClass<FacebookConnection>();
}

// The login.

void FacebookCommon::begin(const QString& appID, const Callback& onComplete,
                           const Callback& onFail) {
  // Must come before the new callbacks are stored, because it fails the earlier login through the
  // old ones.
  end(false);
  appID_ = appID;
  onComplete_ = onComplete;
  onFail_ = onFail;
}

void FacebookCommon::readUser(const QString& path) {
  // If no answer comes in time, the handler gets a null user and the login fails. `during` drops
  // an answer that belongs to a login already ended.
  api(path, answerInTime(during(
                [this](const Value& user, const Value& failure) { getMeHandler(user, failure); })));
}

void FacebookCommon::getMeHandler(const Value& user, const Value& failure) {
  if (!user.isObject()) {
    logger().warn("failed to connect! " + failure.toText(), "FacebookConnection");
    return end(false);
  }
  // Stored before `end`, so that the completion callback already finds `isLogged()` true and can
  // ask for the user.
  user_ = user;
  logger().info("Got information: " + user.keys().join(u' '));
  end(true);
}

void FacebookCommon::end(bool loggedIn) {
  // Makes outstanding callbacks stale: one created while the number was 1 is ignored once it is 2.
  ++login_;
  // Both callbacks are taken out before either is called, so a callback can start a new login
  // without its own callbacks being wiped, and none is called twice.
  const Callback complete = std::exchange(onComplete_, {});
  const Callback fail = std::exchange(onFail_, {});
  (loggedIn ? complete : fail)();
}

void FacebookCommon::logout(const Callback& onComplete) {
  // The local user and friends are cleared first, so `isLogged()` is false without waiting for the
  // library.
  user_ = {};
  friends_ = {};
  library().logout(onComplete);
}

platform::Ref<UserDesc> FacebookCommon::userDesc() const {
  if (!user_.isObject()) return nullptr;
  return platform::make<UserDesc>(user_, library().pictureAddress(user_["id"].toText(), "large"));
}

void FacebookCommon::requestNewPublishPermissions(const Callback& answer) {
  library().requestPermission(answer, "publish_actions");
}

void FacebookCommon::api(const QString& path, const Callback& answer, const Value& params,
                         const QString& requestMethod) {
  library().call(path, answer, params, requestMethod);
}

void FacebookCommon::fqlQuery(const QString& /*query*/, const Callback& /*answer*/) {
  logger().exception(
      "FQL has been removed in v2.1, and can no longer by queried either directly, or via the "
      "Graph API.",
      "FacebookCommon");
}

// The friends.

Value FacebookCommon::request(const QString& message, const QString& title,
                              const QStringList& users) {
  const Value params =
      Value::object({{"method", "apprequests"}, {"title", title}, {"message", message}});
  // With no users named, the dialog offers people without the game; otherwise the ids go in as one
  // text, such as "7,12".
  if (users.isEmpty())
    params.set("filters", Value::list({"app_non_users"}));
  else
    params.set("to", users.join(u','));
  return params;
}

Value FacebookCommon::byName(const Value& people) {
  QList<Value> list = people.items();
  // The sort takes the sign of the comparison. It goes by character code, so "Zoe" comes before
  // "adam".
  platform::sortBy<Value>(list, [](const Value& a, const Value& b) -> double {
    return a["name"].toText().compare(b["name"].toText());
  });
  return Value::list(list);
}

Callback FacebookCommon::sorted(const Callback& answer) {
  return callback([answer = answer](const Value& people, const Value& failure) {
    // Anything but a list, such as the null result of a failure, is passed on unchanged together
    // with the failure.
    return answer(people.isList() ? byName(people) : people, failure);
  });
}

void FacebookCommon::getAllFriends(const Callback& answer, bool checkForCache) {
  // A cached list is answered before this method returns, so callers must be ready for that.
  if (checkForCache && friends_.isList()) return void(answer(friends_, nullptr));
  const auto keep = [this, answer](const Value& friends, const Value& failure) {
    if (friends.isList()) friends_ = friends;
    answer(friends, failure);
  };
  // `sorted` is the outer wrapper, so the cache keeps the list already in order and later cached
  // answers need no sorting.
  api("/me/invitable_friends?fields=" + FacebookSettings::FRIENDS_FIELDS() + u'&',
      sorted(callback(this, keep)));
}

void FacebookCommon::getAppUsersFriends(const Callback& answer) {
  api("/me/friends", sorted(answer));
}

void FacebookCommon::getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) {
  api(u'/' + appID + "?fields=context.fields(friends_using_app.limit(20))", sorted(answer));
}

// The stories.

void FacebookCommon::postOnWall(const QString& message) {
  api("/me/feed", {}, Value::object({{"message", message}}), "POST");
}

void FacebookCommon::postOnPageWall(const QString& message, const QString& pageName) {
  api(u'/' + pageName + "/feed", {}, Value::object({{"message", message}}), "POST");
}

void FacebookCommon::postVideo(const QString& link, const Value& story) {
  // The link is set on a copy, so the caller's story stays as it was and can be posted again.
  const Value whole = story.copy();
  whole.set("link", link);
  api("/me/feed", {}, whole, "POST");
}

void FacebookCommon::postImage(const QString& imageLink, const Value& story) {
  const Value whole = story.copy();
  whole.set("picture", imageLink);
  api("/me/feed", {}, whole, "POST");
}

void FacebookCommon::achievementPublish(const QString& id, const QString& /*appSecret*/,
                                        const Callback& answer, const Value& params,
                                        const QString& requestMethod) {
  api(u'/' + id + "/achievements", answer, params, requestMethod);
}

}  // namespace kit::facebookAPI
