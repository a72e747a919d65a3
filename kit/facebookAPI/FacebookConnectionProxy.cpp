/*
 * Answers requests on the spot without sending anything. Functions that take an answer go through
 * answerEmpty, which logs a warning and hands back an empty list, while the posts have no callback
 * and just log. Login succeeds at once, and the user, description and session are built from fixed
 * values.
 */
#include "kit/facebookAPI/FacebookConnectionProxy.h"

#include "kit/facebookAPI/FacebookCommon.h"

namespace kit::facebookAPI {

using platform::Callback;
using platform::Value;

namespace {

void warn(const QString& operation) {
  FacebookCommon::logger().warn("Cant " + operation + ", facebook module is on proxy mode",
                                "FacebookConnection");
}

// An empty list with no failure counts as success, so callers go on as if there were simply no
// friends or results. The log warning is the only sign that nothing was asked.
void answerEmpty(const QString& operation, const Callback& answer) {
  warn(operation);
  answer(Value::list(), nullptr);
}

}  // namespace

void FacebookConnectionProxy::init(const QString&, const Callback& onComplete, const Callback&,
                                   const QString&) {
  // Neither the application nor the token is checked, so onFail is never used. Unlike logout, this
  // logs no warning.
  onComplete();
}

void FacebookConnectionProxy::logout(const Callback& onComplete) {
  warn("use logout");
  onComplete();
}

void FacebookConnectionProxy::api(const QString&, const Callback& answer, const Value&,
                                  const QString&) {
  answerEmpty("use api", answer);
}

void FacebookConnectionProxy::getAllFriends(const Callback& answer, bool) {
  answerEmpty("get friends", answer);
}

void FacebookConnectionProxy::getAppUsersFriends(const Callback& answer) {
  answerEmpty("use getAppUsersFriends", answer);
}

void FacebookConnectionProxy::getAppUsersFriendsOfOther(const QString&, const Callback& answer) {
  answerEmpty("use getAppUsersFriendsOfOther", answer);
}

void FacebookConnectionProxy::invite(const QString&, const QString&, const Callback& answer,
                                     const QStringList&) {
  answerEmpty("invite friends", answer);
}

void FacebookConnectionProxy::postOnWall(const QString&) { warn("use postOnWall"); }
void FacebookConnectionProxy::postOnPageWall(const QString&, const QString&) {
  warn("use postOnPageWall");
}
void FacebookConnectionProxy::postVideo(const QString&, const Value&) { warn("use postVideo"); }
void FacebookConnectionProxy::postImage(const QString&, const Value&) { warn("use postImage"); }

void FacebookConnectionProxy::fqlQuery(const QString&, const Callback& answer) {
  answerEmpty("use fqlQuery", answer);
}

void FacebookConnectionProxy::showDialogue(const QString&, const Callback& answer, const Value&) {
  answerEmpty("use showDialogue", answer);
}

Value FacebookConnectionProxy::userObject() const {
  // A new object on each call, so a change to one doesn't show in the next.
  return Value::object({{"id", "100000000000001"},
                        {"first_name", "Test"},
                        {"last_name", "Player"},
                        {"name", "Test"},
                        {"email", "player@social.example"},
                        {"gender", "male"},
                        {"birthday", "01/31/1990"},
                        {"locale", "en_GB"},
                        {"website", "https://social.example"}});
}

platform::Ref<UserDesc> FacebookConnectionProxy::userDesc() const {
  // The constructor derives the names from the record: SocialID and UserName become
  // "fb_100000000000001", and getMostSutableUserName gives "Test Player".
  const auto user = platform::make<UserDesc>(userObject(), "https://social.example/player.png");
  // Set afterwards, as the constructor takes no coins.
  user->Coins = 10;
  return user;
}

Value FacebookConnectionProxy::getSession() const {
  // Has the accessToken key that readers of a session look for.
  return Value::object({{"accessToken", "12345678"}});
}

}  // namespace kit::facebookAPI
