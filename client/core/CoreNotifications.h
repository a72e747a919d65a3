#pragma once

#include <QString>

namespace der2::core {

// Notifications that the Core sends or handles.
struct CoreNotifications {
  inline static const QString CORE_INIT_PROGRESS = QStringLiteral("coreInitProgress");
  inline static const QString CORE_INIT_DEBUG = QStringLiteral("coreInitDebug");
  inline static const QString CORE_INIT_RESTART = QStringLiteral("coreInitRestart");
  inline static const QString CORE_RESOURCES_LOADING_UPDATE =
      QStringLiteral("coreResourcesLoadingUpdate");
  inline static const QString CORE_INIT_COMPLETE = QStringLiteral("coreInitComplete");
  inline static const QString CONFIG_LOADED = QStringLiteral("configLoaded");
  inline static const QString UPDATE_PLAYER = QStringLiteral("updatePlayer");
  inline static const QString OPTION_UPDATED = QStringLiteral("optionsUpdated");
  inline static const QString SHOW_ALERT = QStringLiteral("showAlert");
  // Something has changed that may make the alert on screen untrue.
  inline static const QString CHECK_ALERT = QStringLiteral("checkAlert");
  inline static const QString PLAYER_NOT_REGISTERED = QStringLiteral("playerNotRegistered");
  inline static const QString PLAYER_LOGGED_IN = QStringLiteral("playerLoggedIn");
  inline static const QString PLAYER_REGISTERED = QStringLiteral("playerRegistered");
  inline static const QString PLAYER_UPDATED = QStringLiteral("PLAYER_UPDATED");
  // See `Session::changePlace`.
  inline static const QString PLACE_CHANGED = QStringLiteral("placeChanged");
  inline static const QString PAY = QStringLiteral("corePay");
  inline static const QString CHANGE_GRADIENT_COLOR = QStringLiteral("changeGradientColor");
  // Tells the Main core to claim the bonus of the launch parameter "bonusKey". Without one, it
  // claims again what the player has not taken yet.
  inline static const QString CLAIM_BONUS = QStringLiteral("claimBonus");
  inline static const QString SAVE_FRIENDS = QStringLiteral("saveFriends");
};

// The error codes of a failed start. Two failures share "8".
struct StartupErrors {
  inline static const QString NO_FB_ID = QStringLiteral("1");
  inline static const QString CONFIG_LOAD_ERROR = QStringLiteral("2");
  inline static const QString LOGIN_ERROR = QStringLiteral("3");
  inline static const QString FONT_LIB_LOAD_ERROR = QStringLiteral("4");
  inline static const QString FONT_CSS_LOAD_ERROR = QStringLiteral("5");
  inline static const QString REGISTRATION_ERROR = QStringLiteral("6");
  inline static const QString COMMON_LOC_ASSETS_ERROR = QStringLiteral("7");
  inline static const QString SOUNDS_DATA_ERROR = QStringLiteral("8");
  inline static const QString STATIC_LOCALISATION_LOAD_ERROR = QStringLiteral("8");
  inline static const QString SOUNDS_RESOURCES_ERROR = QStringLiteral("9");

  // What the player reads when the server is out of reach, and when the game itself has failed.
  inline static const QString NO_ANSWER =
      QStringLiteral("The server does not answer.\nPlease check your internet connection.");
  inline static const QString NO_START =
      QStringLiteral("The game could not start.\nPlease try again later.");
};

}  // namespace der2::core
