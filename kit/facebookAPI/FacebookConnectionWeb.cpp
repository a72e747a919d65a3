/*
 * Connects through the web version of the social graph library, in the order start, login, read
 * user. init builds this chain backwards, as each step needs the callback of the next. A failure
 * at either of the first two steps goes to getMeHandler, and a login leads to readUser.
 */
#include "kit/facebookAPI/FacebookConnectionWeb.h"

#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Runtime.h"

namespace kit::facebookAPI {

platform::SocialGraph& FacebookConnectionWeb::library() const {
  return *platform::Runtime::current().services().socialGraphWeb;
}

void FacebookConnectionWeb::init(const QString& appID, const Callback& onComplete,
                                 const Callback& onFail, const QString& /*accessToken*/) {
  logger().info("Initializing facebook connection.");
  begin(appID, onComplete, onFail);
  const Callback onLogin = during([this](const Value& login, const Value& failure) {
    login.isObject() ? readUser("/me") : getMeHandler(nullptr, failure);
  });
  const auto onStart = [this, onLogin](const Value& started, const Value& failure) {
    // The start just has to give some result, whereas a login must be an object.
    if (started.isNone()) return getMeHandler(nullptr, failure);
    // The phone's connection passes a web view in place of this null. Here the library shows its
    // own page.
    library().login(onLogin, nullptr, FacebookSettings::EXTENDED_PERMISSIONS());
  };
  // The time limit covers the start alone. The login that follows has none, since the player may
  // need a while.
  library().start(appID, answerInTime(during(onStart)));
}

void FacebookConnectionWeb::getAppUsersFriendsOfOther(const QString& appID,
                                                      const Callback& answer) {
  // For appID "42" the path is "/42?fields=context&".
  api(u'/' + appID + "?fields=context&", sorted(answer));
}

void FacebookConnectionWeb::invite(const QString& message, const QString& title,
                                   const Callback& answer, const QStringList& users) {
  library().showDialog("apprequests", answer, request(message, title, users));
}

void FacebookConnectionWeb::achievementPublish(const QString& id, const QString& appSecret,
                                               const Callback& answer, const Value& params,
                                               const QString& requestMethod) {
  api(u'/' + id + "/achievements?access_token=" + id + u'|' + appSecret, answer, params,
      requestMethod);
}

void FacebookConnectionWeb::showDialogue(const QString&, const Callback&, const Value&) {
  throw platform::Error("Not implemented yet!");
}

}  // namespace kit::facebookAPI
