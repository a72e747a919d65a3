/*
 * Carries the start from the login's answer to CORE_INIT_COMPLETE. The answer goes into the
 * session first, because the locale chosen there decides which texts and files are loaded. Each
 * loading step then begins the next from its completion handler, and a failed one ends the start
 * through fail. After the list of sounds has arrived, progress reports run
 * CoreResourcesLoadingUpdateCommand again and again, until sounds and social data are both loaded
 * and CoreStartupCompleteCommand can finish.
 */
#include "client/core/PostLoginCommands.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/common/StartupRows.h"
#include "client/common/actions/GameActions.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/OptionsProxy.h"
#include "client/core/PlayerCommands.h"
#include "client/core/SmallProxies.h"
#include "client/core/SoundsProxy.h"
#include "client/rest/LobbyServerResponse.h"
#include "client/rest/RestHTTPRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/setting/GameSettings.h"
#include "client/social/FacebookProxy.h"
#include "client/social/SocialCommands.h"
#include "kit/utils/SystemInformation.h"

namespace der2::core {

using common::LaunchVars;
using common::Session;
using common::StartupMonitor;
using common::StartupRows;
using setting::GameSettings;

namespace {

constexpr int kBlocked = 3;  // a mode of the maintenance screen

void logInfo(const QString& text) { StartupMonitor::getInstance().info(text); }

}  // namespace

void PlayerLoggedInCommand::execute(const platform::Notification& notification) {
  logInfo("PlayerLoggedInCommand");
  const Value& answer = notification.body();
  // Tested before the session, so a blocked player gets the maintenance screen even if the answer
  // names no session. The start goes no further in either case.
  if (answer["player"]["blocked"].toFlag()) {
    rest::LobbyServerResponse::MAINTENANCE_MODE_HANDLER()(kBlocked);
    return;
  }
  if (!Session::isLogin(answer)) {
    return failStart(StartupErrors::LOGIN_ERROR, "the login's answer names no session");
  }
  GameSettings::forceTrackEvent("PlayerLoggedInCommand_execute");
  progress(0.3);
  debug("PlayerLoggedIn");
  // Must come before loadTexts, whose request and file paths depend on the locale and language set
  // here.
  takeAnswer(answer);
  loadTexts();
  GameSettings::setSession(session());
  // The row may create nothing; the start then goes on without a payments command.
  if (const auto payments = StartupRows::get().initPaymentsCommand.create()) {
    facade()->execute(payments);
  }
}

void PlayerLoggedInCommand::takeAnswer(const Value& answer) {
  Session& run = *session();
  run.takeLogin(answer);

  const auto push = GameSettings::EasyPushHandler();
  // Only a token marked as new is passed on for saving.
  if (push && push->gotNewToken) {
    configuration()->savePushApproval(push->NewToken, kit::utils::SystemInformation::opSystem(),
                                      QString());
  }
  if (run.player->isSuperuser()) facade()->registerProxy(make<DebugProxy>());

  // A locale that is not on offer has no texts.
  const QString locale = answer["locale"].toText(QString());
  // The locale in the answer wins if it is on offer. Otherwise the launch variable "locale"
  // decides, which RegisterPlayerCommand has set if the player was registered in this run, and
  // findBestLocaleCode turns it into a code to use.
  run.locale = configuration()->isLocaleAvailable(locale)
                   ? locale
                   : configuration()->findBestLocaleCode(getLaunchVar("locale").toText(QString()));
  // The language is derived from the locale, so the order of these two steps matters. Both are
  // also saved in GameSettings.
  run.setLanguage(configuration()->getLang(run.locale));
  LaunchVars::setNewValue("language", run.language());
  GameSettings::saveLocaleData(run.locale);
  GameSettings::saveLanguageData(run.language());

  // Ads are held back from a player who has just registered or has not completed the ftue,
  // whatever the server says.
  const bool knowsTheGame = !run.isNoob && run.ftueCompleted;
  const Value& interstitials = answer["showInterstitialsAds"];
  // An absent entry counts as yes here: for a player who knows the game, interstitials are off
  // only if the server says so. The entry for video ads has no such default.
  run.showInterstitialsAds = knowsTheGame && (interstitials.isNone() || interstitials.toFlag());
  run.showVideoAds = knowsTheGame && answer["showVideoAds"].toFlag();
}

void PlayerLoggedInCommand::fail(const QString& code, const Value& fault,
                                 const QString& funnelEvent) {
  // The loaders' callbacks may hold the last references to this command. This one keeps it alive
  // until the failure has been reported and tracked.
  const Ref<PlayerLoggedInCommand> self(this);
  // The loaders and this command hold each other.
  fonts_.reset();
  styles_.reset();
  commonAssets_.reset();
  failStart(code, fault);
  GameSettings::forceTrackEvent("PlayerLoggedInCommand_" + funnelEvent);
}

// Turns a loader's error event into a call of fail, with the event's text as the fault. The code
// and the event name are captured by value, since the callback is used long after this call has
// returned.
platform::Callback PlayerLoggedInCommand::whenMissing(const QString& code,
                                                      const QString& funnelEvent) {
  return callback(this, [this, code, funnelEvent](const platform::ErrorEvent& event) {
    fail(code, event.text, funnelEvent);
  });
}

void PlayerLoggedInCommand::loadTexts() {
  logInfo("Loading fonts lib (url: " + configuration()->getLocalizedAssetsFilePath("fonts.bundle") +
          ")");
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               make<rest::StaticServerRequest>(
                   "getLocalisations", callback(this, &PlayerLoggedInCommand::handleTexts),
                   callback(this, &PlayerLoggedInCommand::handleTextsFault),
                   Value::object({{"v", configuration()->localistaionVersion()},
                                  {"locale", session()->locale}})));
}

void PlayerLoggedInCommand::handleTextsFault(const Value& fault) {
  fail(StartupErrors::STATIC_LOCALISATION_LOAD_ERROR, fault, "LoadLocalistations_Error");
}

void PlayerLoggedInCommand::handleTexts(const Value& result) {
  // An answer can arrive without a fault and still hold no texts. It ends the start in the same
  // way as a failed request.
  if (!result["localisation"].isObject()) return handleTextsFault("the answer holds no texts");
  // The texts are held by a plain proxy under the name PROXY_NAME. It is registered before the
  // fonts are requested, so the later steps of the start can rely on it.
  facade()->registerProxy(make<common::AbstractProxy>(
      Localization::PROXY_NAME, make<Localization>(result["localisation"], session()->locale,
                                                   session()->language(), configuration())));
  fonts_ = make<platform::Bundle>();
  // Both listeners are attached before load is called, so that an early result is not missed. The
  // two loaders further down keep to the same order.
  fonts_->addEventListener("complete", callback(this, &PlayerLoggedInCommand::handleFonts));
  fonts_->addEventListener("ioError",
                           whenMissing(StartupErrors::FONT_LIB_LOAD_ERROR, "FontLoadError"));
  fonts_->load(configuration()->getLocalizedAssetsFilePath("fonts.bundle"));
}

void PlayerLoggedInCommand::handleFonts() {
  fonts_.reset();
  const QString path = configuration()->getLocalizedAssetsFilePath("text.css");
  logInfo("Loading CSS (url: " + path + ")");
  styles_ = make<platform::HttpLoader>();
  styles_->addEventListener("complete", callback(this, &PlayerLoggedInCommand::handleStyles));
  styles_->addEventListener("ioError",
                            whenMissing(StartupErrors::FONT_CSS_LOAD_ERROR, "CSSLoadError"));
  styles_->load(path);
  progress(0.35);
  debug("FontLoadComplete");
}

void PlayerLoggedInCommand::handleStyles() {
  logInfo("CSS ready");
  // The exchange empties the member but keeps the loader alive until the end of this statement, so
  // its data remains valid while it is parsed. The loader is released afterwards, which also ends
  // the cycle between it and this command.
  Localization::styleSheet()->parse(std::exchange(styles_, nullptr)->data());
  commonAssets_ = make<platform::Bundle>();
  commonAssets_->addEventListener("complete",
                                  callback(this, &PlayerLoggedInCommand::handleCommonAssets));
  commonAssets_->addEventListener(
      "ioError", whenMissing(StartupErrors::COMMON_LOC_ASSETS_ERROR, "LocalizedAssets_Error"));
  commonAssets_->load(configuration()->getLocalizedAssetsFilePath("common_loc.bundle"));
  progress(0.4);
  debug("CSSLoadComplete");
}

void PlayerLoggedInCommand::handleCommonAssets() {
  // Dropping the bundle may drop the last outside reference to this command, which is still needed
  // for the callback to loadTheRest.
  const Ref<PlayerLoggedInCommand> self(this);
  commonAssets_.reset();
  logInfo("Common localized assets loaded");
  // Registered before loadTheRest creates OptionsProxy, so that a notification about changed
  // options finds its command.
  facade()->registerCommand<OptionsUpdatedCommand>(CoreNotifications::OPTION_UPDATED);
  // The callback travels as the notification's body. InitSoundsCommand hands it to SoundsProxy,
  // which calls it when the server's list arrives, before the sounds are registered.
  facade()->executeCommand<InitSoundsCommand>(callback(this, &PlayerLoggedInCommand::loadTheRest));
}

// These requests wait until the list of sounds has arrived. If the server hangs up at one of them,
// the others stay unanswered, and without that list the start fails.
void PlayerLoggedInCommand::loadTheRest() {
  facade()->registerProxy(make<OptionsProxy>());
  facade()->executeCommand<social::InitFacebookCommand>();
  // Optional, like the payments command: if the row creates nothing, no proxy is registered.
  if (const auto premium = StartupRows::get().premiumProxy.create()) {
    facade()->registerProxy(premium);
  }
  progress(0.5);
  debug("CommonLocalizedAssetsLoaded");
  // Sent after the steps above, so that requests they have already made to the lobby server are
  // covered by the release.
  sendAndRoute(rest::RestNotifications::RELEASE_BULK_REQUEST, getLaunchVar("lobbyServer"));
  // LoginPlayerCommand clears this flag before its request, so it stays false while texts, fonts
  // and pictures are loading.
  session()->isPlayerLoggedIn = true;
}

// The end of the Core's start.

void CoreResourcesLoadingUpdateCommand::execute(const platform::Notification&) {
  const SoundsProxy* sounds = soundsProxy();
  const auto people =
      coreFacade()->retrieveProxy<social::FacebookProxy>(social::FacebookProxy::NAME);
  const auto word = [](bool flag) { return flag ? "true" : "false"; };
  // A proxy that is not registered counts as not loaded, and adds nothing to the progress below.
  const bool soundsLoaded = sounds && sounds->loaded();
  const bool peopleLoaded = people && people->loaded();
  logInfo(
      QString("CoreResourcesLoadingUpdateCommand soundsProxy.loaded[%1] facebookProxy.loaded[%2]")
          .arg(word(soundsLoaded), word(peopleLoaded)));
  // The first half of the bar belongs to the earlier steps, and each proxy fills a quarter. With
  // sounds at 0.6 and social data at 1, the result is 0.5 + 0.15 + 0.25 = 0.9.
  progress(0.5 + 0.25 * (sounds ? sounds->loadingProgress() : 0) +
           0.25 * (people ? people->loadingProgress() : 0));
  const QString& update = CoreNotifications::CORE_RESOURCES_LOADING_UPDATE;
  // The registered command doubles as a mark that the start is not complete. InitSoundsCommand
  // runs this class directly, not by its notification, so removing the command would not keep a
  // later report from getting here; this test stops it.
  if (!soundsLoaded || !peopleLoaded || !coreFacade()->hasCommand(update)) return;
  // Removed before the completion runs, so that a report made during it cannot complete the start
  // a second time.
  coreFacade()->removeCommand(update);
  coreFacade()->executeCommand<CoreStartupCompleteCommand>();
}

void CoreStartupCompleteCommand::execute(const platform::Notification&) {
  logInfo("CoreStartupCompleteCommand");
  facade()->registerCommand<UpdatePlayerCommand>(CoreNotifications::UPDATE_PLAYER);
  using devlib::actions::ActionList;
  using devlib::actions::ActionParameter;
  // Handlers receive their values in the order of the declared parameters, so value(0) is the
  // text's or the sound's id. On an empty list it yields a default Value instead of reading out of
  // range.
  session()->scriptParser()->registerHandlers(
      {{"alert",
        [](const QList<Value>& values) -> ActionList {
          return {make<common::actions::ShowAlertAction>(make<common::AlertFeedVO>(
              IMVCActor::localization()->getText(values.value(0).toText())))};
        },
        {{"textId", ActionParameter::Class::String}}},
       {"playSound",
        [](const QList<Value>& values) -> ActionList {
          return {make<common::actions::PlaySoundAction>(values.value(0).toText())};
        },
        {{"id", ActionParameter::Class::String}}}});
  // Comes last, so that listeners can already use the script handlers and UPDATE_PLAYER.
  sendAndRoute(CoreNotifications::CORE_INIT_COMPLETE);
}

}  // namespace der2::core
