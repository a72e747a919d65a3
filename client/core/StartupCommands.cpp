/*
 * Leads the start from its first command to an answered login or registration. The steps are
 * chained by notifications: the version's arrival leads to the configuration, and the
 * configuration's to the login. A step registers the command for the next notification before it
 * sets off the work that leads to it. The session has to exist before the REST layer is set up,
 * and later steps fill it. Login and registration both end in PLAYER_LOGGED_IN, where
 * PlayerLoggedInCommand takes over.
 */
#include "client/core/StartupCommands.h"

#include "client/common/GoogleAnalyticsProxy.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/common/StartupRows.h"
#include "client/core/Configuration.h"
#include "client/core/CoreModule.h"
#include "client/core/CoreNotifications.h"
#include "client/core/PlayerCommands.h"
#include "client/core/PostLoginCommands.h"
#include "client/core/SmallProxies.h"
#include "client/core/VersionProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestCommands.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "devlibs/logger/Logger.h"

namespace der2::core {

using common::LaunchVars;
using common::Session;
using common::StartupMonitor;
using rest::LobbyServerRequest;
using setting::GameSettings;

platform::CommandFactory CoreModule::startupCommand() const {
  return [] { return Ref<platform::Command>(make<CoreStartupCommand>()); };
}

void CoreStartupCommand::execute(const platform::Notification&) {
  logger::Logger::getChannel("startup")->info("CoreStartupCommand.execute()");
  progress(0);
  debug("CoreStartupCommand");
  // Must be registered before sounds and social data are loaded: CoreResourcesLoadingUpdateCommand
  // completes the start only while this registration exists.
  facade()->registerCommand<CoreResourcesLoadingUpdateCommand>(
      CoreNotifications::CORE_RESOURCES_LOADING_UPDATE);
  facade()->registerCommand<ChangeBodyBackgroundGradientColor>(
      CoreNotifications::CHANGE_GRADIENT_COLOR);
  facade()->registerCommand<SaveFriendsCommand>(CoreNotifications::SAVE_FRIENDS);
  facade()->executeCommand<InitSessionCommand>();
  facade()->registerProxy(make<ConversionProxy>());
  if (const auto analytics = GameSettings::googleAnalyticsProxy())
    facade()->registerProxy(analytics);
  // InitSessionCommand registers no session if there are neither social parameters nor a guest
  // launch. Stopping here keeps REST and the version request from being set up without one.
  if (!session()) {
    debug("CoreStartupCommand NO session !!");
    return failStart("no session");
  }
  debug("CoreStartupCommand session");
  facade()->executeCommand<rest::InitRestCommand>();
  // Registered before the proxy that fetches the version, so that the notification finds its
  // command however early it comes.
  facade()->registerCommand<LoadStartupAssetsCommand>(VersionProxy::VERSION_AVAILABLE);
  facade()->registerProxy(make<VersionProxy>("/static/version.xml"));
}

void InitSessionCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("InitSessionCommand");
  // Social parameters win over the launch variable, so a guest session is made only without them,
  // and only if "guest" is exactly "true".
  if (const auto social = social::BrisloSocialConnection::getInstance().socialParameters()) {
    facade()->registerProxy(make<Session>(social));
  } else if (getLaunchVar("guest").toText() == "true") {
    facade()->registerProxy(make<Session>(
        make<common::SocialParameters>("guestD", "guestF", "guestL", "guestEmail", "male"), true));
  } else {
    failStart("No FB ID");
  }
}

void LoadStartupAssetsCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("LoadStartupAssetsCommand");
  // Removed at once, so that a repeated notification cannot begin the configuration a second time.
  // InitPlayerCommand does the same with CONFIG_LOADED.
  facade()->removeCommand(VersionProxy::VERSION_AVAILABLE);
  progress(0.1);
  debug("LoadStartupAssetsCommand");
  facade()->executeCommand<InitFacadeCommand>();
}

void InitFacadeCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("InitFacadeCommand");
  facade()->registerCommand<InitPlayerCommand>(CoreNotifications::CONFIG_LOADED);
  facade()->registerProxy(make<Configuration>(launchVars()));
}

void InitPlayerCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("InitPlayerCommand");
  facade()->removeCommand(CoreNotifications::CONFIG_LOADED);
  // Both outcomes of the login get their commands before the request goes out.
  facade()->registerCommand<PlayerLoggedInCommand>(CoreNotifications::PLAYER_LOGGED_IN);
  facade()->registerCommand<RegisterPlayerCommand>(CoreNotifications::PLAYER_NOT_REGISTERED);
  facade()->executeCommand<LoginPlayerCommand>();
}

void LoginPlayerCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("LoginPlayerCommand");
  // Stays false until PlayerLoggedInCommand has loaded its files and received the list of sounds.
  session()->isPlayerLoggedIn = false;
  // The last argument names the error that handleFault expects as a normal outcome: it leads a new
  // player to the registration.
  sendAndRoute(
      rest::RestNotifications::REST_REQUEST,
      make<LobbyServerRequest>("loginPlayer", callback(this, &LoginPlayerCommand::handleResult),
                               session()->getLoginParameters(),
                               callback(this, &LoginPlayerCommand::handleFault),
                               QStringList{"NOT_REGISTERED"}));
}

void LoginPlayerCommand::handleResult(const Value& result) {
  // The answer is passed on unchecked; PlayerLoggedInCommand tests it for a blocked player and for
  // a session.
  sendAndRoute(CoreNotifications::PLAYER_LOGGED_IN, result);
}

void LoginPlayerCommand::handleFault(const Value& fault) {
  // Only this error continues the start. With any other fault it ends here.
  if (fault["error"].toText() == "NOT_REGISTERED") {
    return sendAndRoute(CoreNotifications::PLAYER_NOT_REGISTERED);
  }
  failStart(StartupErrors::LOGIN_ERROR, fault);
}

void RegisterPlayerCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("RegisterPlayerCommand");
  // There is no login answer to name a locale yet, so the launch variable "fbLocale" decides. The
  // language is derived from the result and therefore set after it.
  session()->locale =
      configuration()->findBestLocaleCode(getLaunchVar("fbLocale").toText(QString()));
  session()->setLanguage(configuration()->getLang(session()->locale));
  LaunchVars::setNewValue("language", session()->language());
  // PlayerLoggedInCommand falls back on this variable if the registration's answer names no locale
  // that is on offer.
  LaunchVars::setNewValue("locale", session()->locale);
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               make<LobbyServerRequest>("registerPlayerNew",
                                        callback(this, &RegisterPlayerCommand::handleResult),
                                        session()->getLoginParameters(),
                                        callback(this, &RegisterPlayerCommand::handleFault)));
}

void RegisterPlayerCommand::handleResult(const Value& result) {
  // Set before PLAYER_LOGGED_IN is sent, since PlayerLoggedInCommand reads it to hold back ads.
  session()->isNoob = true;
  GameSettings::forceTrackEvent("AND_NoobCheck", "is noob true");
  // The registration's answer takes the place of a login's, so no second login request follows.
  sendAndRoute(CoreNotifications::PLAYER_LOGGED_IN, result);
}

void RegisterPlayerCommand::handleFault(const Value& fault) {
  failStart(StartupErrors::REGISTRATION_ERROR, fault);
}

}  // namespace der2::core
