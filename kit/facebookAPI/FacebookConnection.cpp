/*
 * Puts analytics, time limits and login events around the one connection chosen for the profile.
 * Calls are forwarded to `paradigm_`, and most are then reported. `init` wraps the application's
 * callbacks, so that a successful login is registered, announced and reported before the
 * application hears of it. The first logged-in connection and the event dispatcher are shared by
 * all objects of this class.
 */
#include "kit/facebookAPI/FacebookConnection.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/FacebookConnectionDesktop.h"
#include "kit/facebookAPI/FacebookConnectionMobile.h"
#include "kit/facebookAPI/FacebookConnectionProxy.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/PerRun.h"
#include "platform/Secrets.h"

namespace kit::facebookAPI {

using analyticsSolutions::Analytics;
using analyticsSolutions::AnalyticsEnum;
using platform::callback;
using platform::make;
using platform::Ref;

namespace {

// Relies on the logger's `exception` to throw: a function marked this way must not return, and
// callers carry on as if the refused case were gone.
[[noreturn]] void refuse(const QString& reason) {
  FacebookCommon::logger().exception(reason, "FacebookConnection");
}

Ref<IFacebook> connectionFor(const QString& profile, const Ref<IFacebook>& iFacebook) {
  if (profile == FacebookProfiler::WEB) return make<FacebookConnectionWeb>();
  if (profile == FacebookProfiler::DESKTOP) return make<FacebookConnectionDesktop>();
  if (profile == FacebookProfiler::PROXY) return make<FacebookConnectionProxy>();
  // Catches "mobile" and every unknown word, so past this line the profile can only be `CUSTOM`.
  if (profile != FacebookProfiler::CUSTOM) return make<FacebookConnectionMobile>();
  if (!iFacebook) {
    refuse("When Facebook profiler is set to \"CUSTOM\", iFacebook class must be not null.");
  }
  return iFacebook;
}

struct Logins {
  // Weak, so that this record does not keep a connection alive after the application has dropped
  // it.
  platform::Weak<FacebookConnection> first;
  Ref<platform::EventDispatcher> dispatcher = make<platform::EventDispatcher>();
};

Logins& logins() {
  static platform::PerRun<Logins> logins;
  return *logins;
}

}  // namespace

// The connection is chosen before the body runs, so a custom profile without a connection throws
// before the permission settings are changed.
FacebookConnection::FacebookConnection(const QString& profile,
                                       const FacebookPermissionsConf& permissionConfig,
                                       const Ref<IFacebook>& iFacebook)
    : isReal_(profile != FacebookProfiler::PROXY), paradigm_(connectionFor(profile, iFacebook)) {
  FacebookSettings::apply(permissionConfig);
}

Ref<FacebookConnection> FacebookConnection::Instance() { return logins().first.hold(); }

const Ref<platform::EventDispatcher>& FacebookConnection::dispatcher() {
  return logins().dispatcher;
}

// The login.

void FacebookConnection::init(const QString& appID, const Callback& onComplete,
                              const Callback& onFail, const QString& accessToken) {
  // All arguments are checked before anything is tracked or forwarded, so a refused call starts no
  // login.
  if (appID.isEmpty()) refuse("Facebook app ID cant be empty!");
  if (!onComplete) refuse("onComplete function cant be null!");
  if (!onFail) refuse("onFail function cant be null!");
  if (Analytics::isReady()) Analytics::trackEvent("FACEBOOK_EVENT", "INIT");
  const auto completed = [this, onComplete] {
    // Set before "connect" is sent, so listeners can already use `Instance()`. While a first
    // connection is recorded, logins of others do not replace it.
    if (!logins().first) logins().first = platform::Weak<FacebookConnection>(this);
    dispatcher()->dispatchEvent("connect");
    reportLogin();
    onComplete();
  };
  const auto failed = [this, onFail] {
    report(AnalyticsEnum::FB_FAILED_LOGIN);
    onFail();
  };
  paradigm_->init(appID, callback(this, completed), callback(this, failed), accessToken);
}

void FacebookConnection::logout(const Callback& onComplete) {
  // The user is read before the logout, because a connection such as FacebookCommon forgets it
  // there and the report needs the id.
  const auto user = userDesc();
  paradigm_->logout(onComplete);
  const auto engine = Analytics::brisloAnalytics();
  if (isReal_ && engine && user) {
    engine->social(AnalyticsEnum::FACEBOOK, user->SocialID, AnalyticsEnum::FB_LOGOUT);
  }
}

// Reports to two places that may each be absent. The event tracker gets only the event, while the
// engine also gets the user's details and is skipped if there is no user description.
void FacebookConnection::reportLogin() const {
  if (!isReal_) return;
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

// The tracker takes one text, so the details are joined: "users" and "3" become "users_3", and a
// label alone gives "_". The engine gets them separately. Nothing is sent for the proxy profile,
// whose user is made up.
void FacebookConnection::report(const QString& label, const QString& detail,
                                const QString& more) const {
  if (!isReal_) return;
  if (Analytics::isReady()) Analytics::trackEvent("FACEBOOK_EVENT", label, detail + u'_' + more);
  if (const auto engine = Analytics::brisloAnalytics()) {
    engine->social(AnalyticsEnum::FACEBOOK, userObject()["id"].toText(QString()), label, detail,
                   more);
  }
}

// Requests.

void FacebookConnection::api(const QString& path, const Callback& answer, const Value& params,
                             const QString& requestMethod) {
  // The time limit is added here, so it holds for whichever connection is in use. Calls that a
  // connection makes to its own `api`, such as reading the user at login, do not pass through here
  // and need their own limit.
  paradigm_->api(path, answerInTime(answer), params, requestMethod);
  // The path is reported only after `withoutToken`, because it leaves for analytics.
  report(AnalyticsEnum::FB_API_CALL, platform::withoutToken(path));
}

void FacebookConnection::getAllFriends(const Callback& answer, bool checkForCache) {
  // With a cached list the answer can arrive during this call, before the report is made.
  paradigm_->getAllFriends(answerInTime(answer), checkForCache);
  report(AnalyticsEnum::FB_FRIEND_LIST);
}

void FacebookConnection::getAppUsersFriends(const Callback& answer) {
  paradigm_->getAppUsersFriends(answerInTime(answer));
  report(AnalyticsEnum::FB_GET_APP_USERS);
}

void FacebookConnection::getAppUsersFriendsOfOther(const QString& appID, const Callback& answer) {
  paradigm_->getAppUsersFriendsOfOther(appID, answerInTime(answer));
  report(AnalyticsEnum::FB_GET_APP_USERS);
}

void FacebookConnection::invite(const QString& message, const QString& title,
                                const Callback& answer, const QStringList& users) {
  // The answer is passed on without a time limit, since the player may keep the page open for
  // longer than a request may take.
  paradigm_->invite(message, title, answer, users);
  // An empty list is reported as "non_users" with "0", three names as "users" with "3".
  report(AnalyticsEnum::FB_INVITE_NON_USERS, users.isEmpty() ? "non_users" : "users",
         QString::number(users.size()));
}

void FacebookConnection::postOnWall(const QString& message) {
  paradigm_->postOnWall(message);
  report(AnalyticsEnum::FB_POST_ON_WALL, message);
}

void FacebookConnection::postOnPageWall(const QString& message, const QString& pageName) {
  paradigm_->postOnPageWall(message, pageName);
  report(AnalyticsEnum::FB_POST_ON_PAGE_WALL, pageName, message);
}

void FacebookConnection::postVideo(const QString& link, const Value& story) {
  paradigm_->postVideo(link, story);
  report(AnalyticsEnum::FB_POST_VIDEO, link);
}

void FacebookConnection::postImage(const QString& imageLink, const Value& story) {
  paradigm_->postImage(imageLink, story);
  report(AnalyticsEnum::FB_POST_IMAGE, imageLink);
}

void FacebookConnection::achievementPublish(const QString& id, const QString& appSecret,
                                            const Callback& answer, const Value& params,
                                            const QString& requestMethod) {
  // This is a graph request without a page for the player, so the time limit applies, unlike in
  // `showDialogue`.
  paradigm_->achievementPublish(id, appSecret, answerInTime(answer), params, requestMethod);
}

void FacebookConnection::fqlQuery(const QString& query, const Callback& answer) {
  // FacebookCommon throws here, so the report is reached only with a connection that returns.
  paradigm_->fqlQuery(query, answer);
  report(AnalyticsEnum::FB_FQL_QUERY, query);
}

void FacebookConnection::showDialogue(const QString& path, const Callback& answer,
                                      const Value& params) {
  paradigm_->showDialogue(path, answer, params);
}

void FacebookConnection::requestNewPublishPermissions(const Callback& answer) {
  paradigm_->requestNewPublishPermissions(answer);
}

}  // namespace kit::facebookAPI
