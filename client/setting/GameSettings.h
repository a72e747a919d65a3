#pragma once

#include "client/setting/EasyPushProxy.h"
#include "kit/data/LocalDataManager.h"
#include "kit/facebookAPI/FacebookPermissionsConf.h"
#include "platform/Container.h"

namespace der2::common {
class GoogleAnalyticsProxy;
class Session;
}  // namespace der2::common

namespace der2::setting {

class NativeAlert;

// The names of screens in reports.
struct ScreensNamesEnum {
  inline static const QString PRELOADER_SCREEN = QStringLiteral("preloader_screen");
  inline static const QString MAIN_SCREEN = QStringLiteral("main_screen");
  inline static const QString TABLE_SELECT_SCREEN = QStringLiteral("table_select_screen");
  inline static const QString GAME_TABLE_SCREEN = QStringLiteral("game_table_screen");
};

// The hub of the phone edition: starts its services, keeps the login on the device and ends the
// application.
class GameSettings {
 public:
  static constexpr const char* FUNNEL_ID_VERSION = "21012016";
  inline static const QString APP_INIT = QStringLiteral("App_Init");
  inline static const QString LOCAL_FB_USER = QStringLiteral("local_fb_user");
  inline static const QString LOCAL_GUEST_USER = QStringLiteral("local_guest_user");
  inline static const QString LOCAL_LOCALE = QStringLiteral("local_locale");
  inline static const QString LOCAL_LANGUAGE = QStringLiteral("local_language");
  // The code with which `Runtime::exit` restarts the game instead of ending it.
  static constexpr int RESTART = 64;

  // Called once, when the kit is ready. `hiddenDisplay` hosts the web-analytics tracker.
  static void init(const Ref<platform::Container>& hiddenDisplay);

  // Asks in a dialog of the device, which needs neither texts nor a view.
  static Ref<NativeAlert> confirmExit();
  static void exit();
  static void restart();

  // "AND_21012016" on an Android device: the category of funnel events.
  static QString getFunnelID();
  // Reports a funnel event: `trackEvent` for newcomers only, `forceTrackEvent` for all players.
  static void trackEvent(const QString& action);
  static void forceTrackEvent(const QString& action);
  // The same for another category.
  static void forceTrackEvent(const QString& category, const QString& action);
  static Ref<common::GoogleAnalyticsProxy> googleAnalyticsProxy();
  static Ref<EasyPushProxy> EasyPushHandler();
  static void setSession(common::Session* session);
  static common::Session* CurrentSession();
  static QString uniqueDeviceId();
  // "1" to "7", the same for the whole run: the number of the player's own guest picture.
  static QString avatarCurrentUserImageNum();
  // The game's id at the social network, and the permissions that it asks for.
  static QString FACEBOOK_APP_ID();
  static const kit::facebookAPI::FacebookPermissionsConf& FACEBOOK_PERMISSONS();
  // The margin at the screen's edges.
  static double STAGE_MARGINES_GAP();

  // The login that is kept on the device. Saving null clears it.
  static bool hasFBUserData();
  static bool hasGuestUserData();
  static void saveFBUserData(const Value& user);
  static void saveGuestUserData(const Value& user);
  static void saveLocaleData(const QString& locale);
  static void saveLanguageData(const QString& language);
  static QString getSavedLocaleData();
  static QString getSavedLanguageData();
};

}  // namespace der2::setting
