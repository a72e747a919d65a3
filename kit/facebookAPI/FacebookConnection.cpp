#include "kit/facebookAPI/FacebookConnection.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/DialogWindow.h"
#include "kit/facebookAPI/FacebookConnectionMobile.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Secrets.h"

namespace kit::facebookAPI {

using platform::Value;

using analyticsSolutions::Analytics;
using analyticsSolutions::AnalyticsEnum;

FacebookConnection::FacebookConnection(const FacebookPermissionsConf& permissionConfig)
    : paradigm_(platform::make<FacebookConnectionMobile>()) {
  FacebookSettings::apply(permissionConfig);
}

void FacebookConnection::init(const QString& appID, const Callback& onComplete,
                              const Callback& onFail, const QString& accessToken) {
  if (Analytics::isReady()) Analytics::trackEvent("FACEBOOK_EVENT", "INIT");
  const platform::Weak<FacebookConnection> self(this);
  paradigm_->init(appID, platform::callback([self, onComplete] {
                    if (self) self->reportLogin();
                    onComplete();
                  }),
                  platform::callback([self, onFail] {
                    if (self) self->report(AnalyticsEnum::FB_FAILED_LOGIN);
                    onFail();
                  }),
                  accessToken);
}

void FacebookConnection::logout(const Callback& onComplete) {
  const auto user = userDesc();
  paradigm_->logout(onComplete);
  const auto engine = Analytics::brisloAnalytics();
  if (engine && user) {
    engine->social(AnalyticsEnum::FACEBOOK, user->SocialID, AnalyticsEnum::FB_LOGOUT);
  }
}

void FacebookConnection::report(const QString& label, const QString& detail,
                                const QString& more) const {
  if (Analytics::isReady()) Analytics::trackEvent("FACEBOOK_EVENT", label, detail + u'_' + more);
  if (const auto engine = Analytics::brisloAnalytics()) {
    engine->social(AnalyticsEnum::FACEBOOK, userObject()["id"].toText(QString()), label, detail,
                   more);
  }
}

void FacebookConnection::reportLogin() const {
  if (Analytics::isReady()) {
    Analytics::trackEvent("FACEBOOK_EVENT", AnalyticsEnum::FB_COMPLETE_LOGIN);
  }
  const auto engine = Analytics::brisloAnalytics();
  const auto user = userDesc();
  if (!engine || !user) return;
  engine->social(AnalyticsEnum::FACEBOOK, user->UserID, AnalyticsEnum::FB_COMPLETE_LOGIN);
  engine->user({user->FirstName, user->LastName, user->Email, user->Locale(), user->Gender,
                AnalyticsEnum::FACEBOOK, user->UserID});
}

void FacebookConnection::api(const QString& path, const Callback& answer, const Value& params,
                             const QString& requestMethod) {
  paradigm_->api(path, answerInTime(answer), params, requestMethod);
  report(AnalyticsEnum::FB_API_CALL, platform::withoutToken(path));
}

void FacebookConnection::getAllFriends(const Callback& answer) {
  paradigm_->getAllFriends(answerInTime(answer));
  report(AnalyticsEnum::FB_FRIEND_LIST);
}

void FacebookConnection::getAppUsersFriends(const Callback& answer) {
  paradigm_->getAppUsersFriends(answerInTime(answer));
  report(AnalyticsEnum::FB_GET_APP_USERS);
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
  report(AnalyticsEnum::FB_GET_APP_USERS);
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
  report(AnalyticsEnum::FB_INVITE_NON_USERS, users.isEmpty() ? "non_users" : "users",
         QString::number(users.size()));
}

// Stories.

void FacebookConnection::post(const QString& place, const Value& story) {
  paradigm_->api(u'/' + place + "/feed", {}, story, "POST");
}

void FacebookConnection::postOnWall(const QString& message) {
  post("me", Value::object({{"message", message}}));
  report(AnalyticsEnum::FB_POST_ON_WALL, message);
}

void FacebookConnection::postOnPageWall(const QString& message, const QString& pageName) {
  post(pageName, Value::object({{"message", message}}));
  report(AnalyticsEnum::FB_POST_ON_PAGE_WALL, pageName, message);
}

void FacebookConnection::postVideo(const QString& link, const Value& story) {
  story.set("link", link);
  post("me", story);
  report(AnalyticsEnum::FB_POST_VIDEO, link);
}

void FacebookConnection::postImage(const QString& imageLink, const Value& story) {
  story.set("picture", imageLink);
  post("me", story);
  report(AnalyticsEnum::FB_POST_IMAGE, imageLink);
}

void FacebookConnection::achievementPublish(const QString& id, const Callback& answer,
                                            const Value& params, const QString& requestMethod) {
  paradigm_->api(u'/' + id + "/achievements", answerInTime(answer), params, requestMethod);
}

}  // namespace kit::facebookAPI
