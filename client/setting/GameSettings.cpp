/*
 * Starts the phone edition's services and gives the rest of the game static access to them. init()
 * reads the hosts, passes their ids on and fills the shared State with the analytics and push
 * proxies; until then those two are null and tracked events are dropped. The login, locale and
 * language go through one local store, where a failed save is logged instead of thrown. Leaving
 * the game runs from confirmExit() through an event to exit().
 */
#include "client/setting/GameSettings.h"

#include "client/common/GoogleAnalyticsProxy.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/setting/Hosts.h"
#include "client/setting/NativeAlert.h"
#include "client/setting/RateBoxManager.h"
#include "client/tools/AdsManager.h"
#include "client/tools/AndroidPurchaseManager.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/utils/SystemInformation.h"
#include "platform/Clock.h"
#include "platform/Error.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace der2::setting {

using common::LaunchVars;

namespace {

// The data behind the static methods, created on first use. The analytics and push proxies are
// owned here.
struct State {
  Ref<common::GoogleAnalyticsProxy> analytics;
  Ref<EasyPushProxy> push;
  // Weak, so this hub does not keep a session alive; CurrentSession() gives null once the session
  // is gone.
  Weak<common::Session> session;
  kit::data::LocalDataManager store{"com.kalvorin.Vvs3Ienoxjc"};
  // Empty until the picture's number is first asked for.
  QString avatar;
  // Empty until init() has run, and until then BrisloSocialConnection::isAvailable() is false.
  QString socialAppId;
  kit::facebookAPI::FacebookPermissionsConf permissions{
      QStringList{"email", "publish_actions", "user_friends"},
      QStringList{"name", "id", "last_name", "locale", "languages", "picture.width(100)"},
      kit::facebookAPI::FacebookSettings::USER_FIELDS() + ",currency,payment_mobile_pricepoints"};
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

platform::Services& services() { return platform::Runtime::current().services(); }

// The game was opened from outside, perhaps while running.
void onInvokeEvent(const platform::InvokeEvent& event) {
  // The launch arguments have the same form as a notification's data, {source, bonusKey}.
  EasyPushProxy::takeInvitation(event.arguments);
}

}  // namespace

void GameSettings::init(const Ref<platform::Container>& hiddenDisplay) {
  const Hosts hosts = Hosts::load();
  tools::AndroidPurchaseManager::getInstance().init(hosts.storePublicKey);
  services().native->keepAwake(true);
  // Can be subscribed before the push proxy exists, since the listener calls a static method of
  // it.
  services().native->addEventListener("invoke", callback(&onInvokeEvent));
  state().socialAppId = hosts.socialAppId;
  kit::facebookAPI::FacebookSettings::SITE() = hosts.socialSite;
  kit::facebookAPI::FacebookSettings::GRAPH() = hosts.socialGraph;

  state().analytics = make<common::GoogleAnalyticsProxy>();
  const QString trackerId = LaunchVars::get("gaId").toText(QString());
  // A tracker id among the launch variables takes precedence over the one from the hosts.
  state().analytics->initTracker(hiddenDisplay, trackerId.isEmpty() ? hosts.trackerId : trackerId);
  // Has to follow the creation of the tracker: while `analytics` is null, forceTrackEvent() does
  // nothing and this event would be lost.
  forceTrackEvent(APP_INIT);

  state().push = make<EasyPushProxy>();
  state().push->init();
  RateBoxManager::getInstance().init();
  tools::AdsManager::getInstance().init(hosts.adPlacementId);
  if (services().installTracker->isSupported()) services().installTracker->track();
}

// Exit and restart.

Ref<NativeAlert> GameSettings::confirmExit() {
  // The result is listened for before the question is shown, so the answer cannot be missed. A
  // "no" leaves the game running. The caller gets the alert back and can withdraw the question.
  const auto alert = make<NativeAlert>();
  alert->addEventListener(NativeAlertEvent::GOT_RESULT, callback([](const NativeAlertEvent& event) {
                            if (event.result) GameSettings::exit();
                          }));
  alert->confirm("are you sure you want to exit?");
  return alert;
}

void GameSettings::exit() { services().native->exit(); }
// Goes through the runtime and not the native service as exit() does, since the exit code is what
// tells a restart from an end.
void GameSettings::restart() { platform::Runtime::current().exit(RESTART); }

// The social network.

QString GameSettings::FACEBOOK_APP_ID() { return state().socialAppId; }

const kit::facebookAPI::FacebookPermissionsConf& GameSettings::FACEBOOK_PERMISSONS() {
  return state().permissions;
}

// Reports.

QString GameSettings::getFunnelID() {
  return kit::utils::SystemInformation::opSystem() + u'_' + FUNNEL_ID_VERSION;
}

void GameSettings::trackEvent(const QString& action) {
  // Before init() there is no tracker, and the event is dropped without an error.
  if (state().analytics) state().analytics->trackEvent(getFunnelID(), action);
}
void GameSettings::forceTrackEvent(const QString& action) {
  forceTrackEvent(getFunnelID(), action);
}
void GameSettings::forceTrackEvent(const QString& category, const QString& action) {
  if (state().analytics) state().analytics->forceTrackEvent(category, action);
}

Ref<common::GoogleAnalyticsProxy> GameSettings::googleAnalyticsProxy() { return state().analytics; }
Ref<EasyPushProxy> GameSettings::EasyPushHandler() { return state().push; }
void GameSettings::setSession(common::Session* session) { state().session = session; }
common::Session* GameSettings::CurrentSession() { return state().session.get(); }

QString GameSettings::uniqueDeviceId() { return services().deviceIdentity->id(); }

QString GameSettings::avatarCurrentUserImageNum() {
  QString& number = state().avatar;
  // Drawn once and then kept. A draw of 0 gives "1"; a draw of 0.99 gives 6.93, cut to 6, and so
  // "7".
  if (number.isEmpty()) number = QString::number(static_cast<int>(platform::randomReal() * 7) + 1);
  return number;
}

double GameSettings::STAGE_MARGINES_GAP() {
  // Scaled by the kit, so the margin follows the scaling factor instead of being a fixed 20.
  return kit::guiModule::ScalingFactors::getScaleNum(20);
}

// The login on the device.

namespace {

// Shared by the save methods below. A failed save ends here, so callers go on as if it had worked
// and get no sign of it.
void keep(const QString& key, const Value& value) {
  try {
    state().store.saveOrUpdate(key, value);
  } catch (const platform::Error& error) {
    // Not fatal: only the next run will miss the value.
    platform::trace(error.message());
  }
}

}  // namespace

// Tells whether anything is stored under the key; the content is not checked.
bool GameSettings::hasFBUserData() { return !state().store.load(LOCAL_FB_USER).isNone(); }
bool GameSettings::hasGuestUserData() { return !state().store.load(LOCAL_GUEST_USER).isNone(); }
void GameSettings::saveFBUserData(const Value& user) { keep(LOCAL_FB_USER, user); }
void GameSettings::saveGuestUserData(const Value& user) { keep(LOCAL_GUEST_USER, user); }
void GameSettings::saveLocaleData(const QString& locale) { keep(LOCAL_LOCALE, locale); }
void GameSettings::saveLanguageData(const QString& language) { keep(LOCAL_LANGUAGE, language); }
// Gives an empty string when no locale has been saved.
QString GameSettings::getSavedLocaleData() {
  return state().store.load(LOCAL_LOCALE).toText(QString());
}
QString GameSettings::getSavedLanguageData() {
  return state().store.load(LOCAL_LANGUAGE).toText(QString());
}

}  // namespace der2::setting
