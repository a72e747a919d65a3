#include "kit/facebookAPI/FacebookConnection.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/DialogWindow.h"
#include "kit/facebookAPI/FacebookConnectionMobile.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Secrets.h"

namespace kit::facebookAPI {

using platform::Value;

namespace {

void report(const QString& label, const QString& detail = {}, const QString& more = {}) {
  using analyticsSolutions::Analytics;
  if (Analytics::isReady()) Analytics::trackEvent("FACEBOOK_EVENT", label, detail + u'_' + more);
}

}  // namespace

FacebookConnection::FacebookConnection(const FacebookPermissionsConf& permissionConfig)
    : paradigm_(platform::make<FacebookConnectionMobile>()) {
  FacebookSettings::apply(permissionConfig);
}

void FacebookConnection::init(const QString& appID, const Callback& onComplete,
                              const Callback& onFail, const QString& accessToken) {
  report("INIT");
  const auto reported = [](const QString& label, const Callback& next) {
    return platform::callback([label, next] {
      report(label);
      next();
    });
  };
  paradigm_->init(appID, reported("Login", onComplete), reported("FailedLogin", onFail),
                  accessToken);
}

void FacebookConnection::logout(const Callback& onComplete) { paradigm_->logout(onComplete); }

void FacebookConnection::api(const QString& path, const Callback& answer, const Value& params,
                             const QString& requestMethod) {
  paradigm_->api(path, answerInTime(answer), params, requestMethod);
  report("API_CALL", platform::withoutToken(path));
}

void FacebookConnection::getAllFriends(const Callback& answer) {
  paradigm_->getAllFriends(answerInTime(answer));
  report("FRIEND_LIST");
}

void FacebookConnection::getAppUsersFriends(const Callback& answer) {
  paradigm_->getAppUsersFriends(answerInTime(answer));
  report("GET_APP_USERS");
}

void FacebookConnection::showDialogue(const QString& path, const Callback& answer,
                                      const Value& params) {
  paradigm_->showDialogue(path, answer, params);
}

void FacebookConnection::requestNewPublishPermissions(const Callback& answer) {
  paradigm_->requestNewPublishPermissions(answer);
}

void FacebookConnection::getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) {
  paradigm_->api(u'/' + appID + "?fields=context.fields(friends_using_app.limit(20))",
                 answerInTime(answer));
  report("GET_APP_USERS");
}

void FacebookConnection::invite(const QString& message, const QString& title,
                                const Callback& answer, const QStringList& users) {
  const Value params =
      Value::object({{"message", message}, {"method", "apprequests"}, {"title", title}});
  if (users.isEmpty())
    params.set("filters", Value::list({"app_non_users"}));
  else
    params.set("to", users.join(u','));
  showDialogue(DialogMethods::APP_REQUESTS, answer, params);
  report("Invite", users.isEmpty() ? "non_users" : "users", QString::number(users.size()));
}

// Stories.

void FacebookConnection::post(const QString& place, const Value& story) {
  paradigm_->api(u'/' + place + "/feed", {}, story, "POST");
}

void FacebookConnection::postOnWall(const QString& message) {
  post("me", Value::object({{"message", message}}));
  report("PostOnWall", message);
}

void FacebookConnection::postOnPageWall(const QString& message, const QString& pageName) {
  post(pageName, Value::object({{"message", message}}));
  report("PostOnPageWall", pageName, message);
}

void FacebookConnection::postVideo(const QString& link, const Value& story) {
  story.set("link", link);
  post("me", story);
  report("PostVideo", link);
}

void FacebookConnection::postImage(const QString& imageLink, const Value& story) {
  story.set("picture", imageLink);
  post("me", story);
  report("PostImage", imageLink);
}

void FacebookConnection::achievementPublish(const QString& id, const Callback& answer,
                                            const Value& params, const QString& requestMethod) {
  paradigm_->api(u'/' + id + "/achievements", answerInTime(answer), params, requestMethod);
}

}  // namespace kit::facebookAPI
