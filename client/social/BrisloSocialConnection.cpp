/*
 * Runs the social login and the calls that follow it. With the native extension, init() goes
 * through the native login, hands its access token to the web connection and asks for the locale;
 * without it, the web connection logs in alone. Success, failure and the back key all meet in
 * end(), which closes the attempt and runs one of the two stored callbacks. The later methods work
 * through the same web connection, whose user object feeds the login parameters and the data kept
 * on the device.
 */
#include "client/social/BrisloSocialConnection.h"

#include <QTextBoundaryFinder>

#include "client/common/LaunchVars.h"
#include "client/common/StartupMonitor.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "kit/facebookAPI/AnswerInTime.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"

namespace der2::social {

using common::StartupMonitor;
using platform::SocialExtension;
using setting::BackKey;
using setting::GameSettings;

namespace {

const QString kPublish = QStringLiteral("publish_actions");

platform::Services& services() { return platform::Runtime::current().services(); }
SocialExtension& extension() { return *services().socialExtension; }

// Includes any combining marks.
QString firstLetter(const QString& name) {
  // For an empty name the finder returns -1, which is raised to 0 and gives an empty text.
  QTextBoundaryFinder letters(QTextBoundaryFinder::Grapheme, name);
  return name.left(std::max<qsizetype>(letters.toNextBoundary(), 0));
}

}  // namespace

BrisloSocialConnection& BrisloSocialConnection::getInstance() {
  static platform::PerRun<Ref<BrisloSocialConnection>> connection;
  if (!*connection) *connection = make<BrisloSocialConnection>();
  return **connection;
}

// `native_` stays null without the extension; the methods below test it to choose between the two
// ways.
BrisloSocialConnection::BrisloSocialConnection()
    : native_(extension().isSupported() ? make<kit::facebookAPI::FacebookConnectionNative>()
                                        : nullptr),
      fbConnection_(make<kit::facebookAPI::FacebookConnection>(
          kit::facebookAPI::FacebookProfiler::MOBILE, GameSettings::FACEBOOK_PERMISSONS())) {}

// Needs an app id, which GameSettings::init() sets, and at least one of the two ways to log in.
bool BrisloSocialConnection::isAvailable() {
  return !GameSettings::FACEBOOK_APP_ID().isEmpty() &&
         (extension().isSupported() || services().socialGraph->isSupported());
}

// The login.

void BrisloSocialConnection::init(const Callback& onComplete, const Callback& onFail) {
  StartupMonitor::getInstance().info("BrisloSocialConnection init");
  if (!isAvailable()) return void(onFail());
  // Ends an attempt that is still running, whose own onFail is then called. This has to come
  // before the new callbacks are stored, or the new attempt would be the one to fail.
  leave();
  onComplete_ = onComplete;
  onFail_ = onFail;
  BackKey::take(BackKey::WEB_PAGE, callback(this, &BrisloSocialConnection::leave));
  const QString& id = GameSettings::FACEBOOK_APP_ID();
  const Callback failed = callback(this, [this] { end(false); });
  if (native_) {
    native_->init(id, callback(this, &BrisloSocialConnection::onNativeInitComplete), failed);
  } else {
    // There is no extension to ask for the permission here, so it is taken as granted.
    isPublishPermissionGranted_ = true;
    fbConnection_->init(id, callback(this, [this] { end(true); }), failed);
  }
}

void BrisloSocialConnection::onNativeInitComplete() {
  // Second step of the native way: the web connection takes over the token that the extension now
  // holds.
  fbConnection_->init(GameSettings::FACEBOOK_APP_ID(),
                      callback(this, &BrisloSocialConnection::onInitComplete),
                      callback(this, [this] { end(false); }), extension().accessToken());
}

void BrisloSocialConnection::onInitComplete() {
  isPublishPermissionGranted_ = extension().isGranted(kPublish);
  // The login succeeds without the locale too. A locale that comes after its end is ignored.
  const auto takeLocale = [this, attempt = attempt_](const Value& result) {
    // If this request was made in attempt 4 and the back key ended it, `attempt_` is 5 by now and
    // the late answer is dropped.
    if (attempt != attempt_) return;
    // Set on the user object itself, from which rememberUser() later reads it.
    if (result["locale"].toFlag()) fbConnection_->userObject().set("locale", result["locale"]);
    end(true);
  };
  extension().call("me/", kit::facebookAPI::answerInTime(callback(this, takeLocale)),
                   Value::object({{"fields", "locale"}}));
}

// The single end of an attempt. The counter moves on first, which makes an outstanding locale
// answer stale.
void BrisloSocialConnection::end(bool loggedIn) {
  ++attempt_;
  BackKey::release(callback(this, &BrisloSocialConnection::leave));
  // Both are cleared before either runs, so neither can run twice and a callback may start a new
  // login.
  const Callback complete = std::exchange(onComplete_, {});
  const Callback fail = std::exchange(onFail_, {});
  // `complete` is set only while a login is running. Leaving a dialogue also comes through here,
  // with nothing stored, and must not log the player out.
  if (complete) isLoggedIn_ = loggedIn;
  (loggedIn ? complete : fail)();
}

// The back key's handler, for the login and for dialogues. The attempt is ended before the pages
// close, so its callbacks are already gone by then.
void BrisloSocialConnection::leave() {
  end(false);
  if (native_) native_->leavePage();
  fbConnection_->leavePage();
}

void BrisloSocialConnection::logout(const Callback& onComplete) {
  if (native_ && native_->isLogged()) native_->logout();
  // `onComplete` goes to the web connection alone; the native logout takes no callback.
  fbConnection_->logout(onComplete);
}

// After the login.

void BrisloSocialConnection::api(const QString& path, const Callback& answer, const Value& params,
                                 const QString& method) {
  StartupMonitor::getInstance().info("BrisloSocialConnection api");
  fbConnection_->api(path, answer, params, method);
}

void BrisloSocialConnection::showDialogue(const QString& path, const Callback& answer,
                                          const Value& params) {
  // The old page goes before the key is taken: if closing it brings its answer, that answer
  // releases the same handler.
  fbConnection_->leavePage();
  const Callback left = callback(this, &BrisloSocialConnection::leave);
  BackKey::take(BackKey::WEB_PAGE, left);
  const auto answered = [left, answer](const Value& result, const Value& failure) {
    // Released before the answer is passed on. If the answer opens another dialogue, that one
    // takes the same handler, and a later release would take the key from it.
    BackKey::release(left);
    answer(result, failure);
  };
  fbConnection_->showDialogue(path, callback(answered), params);
}

void BrisloSocialConnection::getPublishActionsPermission(const Callback& onSuccess) {
  // Without the native extension nothing is requested, and `onSuccess` is not called.
  if (!native_) return;
  permissionGranted_ = onSuccess;
  extension().addEventListener(SocialExtension::PERMISSION_GRANTED,
                               callback(this, &BrisloSocialConnection::onPermission));
  extension().requestPublishPermission(kPublish);
}

void BrisloSocialConnection::onPermission() {
  isPublishPermissionGranted_ = true;
  // Emptied as it is run, so a repeated event does not call it again.
  if (const Callback granted = std::exchange(permissionGranted_, {})) granted();
}

Ref<common::FacebookSocialParameters> BrisloSocialConnection::socialParameters() const {
  const auto user = fbConnection_->userDesc();
  // Callers have to expect null: there are no parameters without a login or without a user id.
  if (!isLoggedIn_ || !user || user->UserID.isEmpty()) return nullptr;
  // Only the first letter goes into the display name: "Ann" and "Lee" give "Ann L". Without a last
  // name the space that remains is trimmed.
  const QString last = user->userObject["last_name"].toText(QString());
  return make<common::FacebookSocialParameters>(
      user->UserID, fbConnection_->getSession()["accessToken"].toText(QString()), false,
      (user->FirstName + u' ' + firstLetter(last)).trimmed(), user->FirstName, user->LastName,
      user->Email, user->Gender);
}

void BrisloSocialConnection::rememberUser() const {
  using common::LaunchVars;
  const Value user = fbConnection_->userObject();
  // Kept on the device, so that hasFBUserData() finds it in a later run.
  GameSettings::saveFBUserData(user);
  const Value& currency = user["currency"];
  // The currency fields are set together or, if the network sent no such object, left as they
  // were.
  if (currency.isObject()) {
    LaunchVars::setNewValue("userCurrency", currency["user_currency"]);
    LaunchVars::setNewValue("currencyOffset", currency["currency_offset"]);
    LaunchVars::setNewValue("usdExchange", currency["usd_exchange"]);
    LaunchVars::setNewValue("usdExchangeInverse", currency["usd_exchange_inverse"]);
  }
  if (!user["locale"].isNone()) LaunchVars::setLocale(user["locale"].toText());
}

}  // namespace der2::social
