#include "kit/facebookAPI/FacebookConnection.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/facebookAPI/AnswerInTime.h"
#include "kit/facebookAPI/FacebookConnectionMobile.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Secrets.h"

namespace kit::facebookAPI {

namespace {

void report(const QString& label, const QString& detail = {}) {
  using analyticsSolutions::Analytics;
  if (Analytics::isReady()) Analytics::trackEvent("FACEBOOK_EVENT", label, detail + u'_');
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

}  // namespace kit::facebookAPI
