/*
 * Leads the start from an empty stage to the running game, each stage calling the next when it is
 * done. Once on the stage, the object starts the kit, then sets up the settings and assets and
 * shows the loading screen. A remembered player is logged in straight away, others choose a
 * button. Both ways of logging in meet in endChoice() and loadLaunchVars(), after which the
 * version file is read and the Main module is added. The timer choiceReturns_ is shared by the
 * login methods, and showWaiting() and endChoice() both cancel it.
 */
#include "client/Preloader.h"

#include "client/Subsystems.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/common/LaunchVars.h"
#include "client/common/StartupMonitor.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/setting/Hosts.h"
#include "client/setting/NativeAlert.h"
#include "client/social/BrisloSocialConnection.h"
#include "devlibs/devlib/formatters/DateFormatter.h"
#include "devlibs/logger/LogFormatter.h"
#include "devlibs/logger/Logger.h"
#include "kit/analyticsSolutions/Analytics.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "platform/Runtime.h"
#include "platform/TextField.h"

namespace der2 {

using assets::EmbeddedAssets;
using common::LaunchVars;
using common::StartupMonitor;
using devlib::version::VersionEvent;
using kit::guiModule::appCheif::AppChiefConfig;
using kit::rireveVuredInitiator::Brislo;
using setting::GameSettings;
using social::BrisloSocialConnection;

namespace {

// How long the buttons stay hidden during a login, in milliseconds.
constexpr double kPatience = 15000;

// Creating the first text in a font takes long, so it is done while there is nothing to see.
void findLetters() {
  for (const QString& face : {EmbeddedAssets::KOZGOPRO_REGULAR, EmbeddedAssets::KOZGOPRO_HEAVY}) {
    const auto text = make<platform::TextField>();
    text->setDefaultFormat({face, 24, {}, {}, {}, {}});
    text->setEmbeddedFonts(true);
    text->setAutoSize("left");
    text->setText("A");
  }
}

void trackFunnel(const QString& action) { GameSettings::forceTrackEvent(action); }

}  // namespace

// The rest of the start waits for the stage, which Brislo::init() is given in onAdded().
Preloader::Preloader() {
  setCurrent(this);
  registerSubsystems();
  addEventListener("addedToStage", callback(this, &Preloader::onAdded));
}

Preloader::~Preloader() { setCurrent(nullptr); }

void Preloader::onAdded() {
  // Makes the start happen once, even if the object is taken off the stage and added again.
  removeEventListener("addedToStage", callback(this, &Preloader::onAdded));
  logger::Logger& developers = logger::Logger::getInstance();
  if (!developers.id().contains("kalvorin-der2")) {
    developers.setId("kalvorin-der2");
    developers.enable();
  }
  LaunchVars::launchVars();
  Brislo::setDebug(false);
  Brislo::setDebugLogger(false);
  // Set ahead of Brislo::init(), so that the address is in place before the kit starts.
  kit::analyticsSolutions::Analytics::engines().brisloAddress = setting::Hosts::load().analytics;
  Brislo::init(stage(), "settings.xml", callback(this, &Preloader::onBrisloReady), Brislo::CUSTOM,
               {"BrisloGuiModule"});
  findLetters();
}

void Preloader::onBrisloReady() {
  Brislo::setupErrorReport(this);
  kit::guiModule::BrisloGuiModule::enforceOrientation(
      kit::guiModule::BrisloGuiModule::ORIENTATION_LANDSCAPE);
  const auto trackerDisplay = make<platform::Container>();
  addChild(trackerDisplay);
  // Hidden before it is handed over, so whatever is put into it stays out of sight.
  trackerDisplay->setVisible(false);
  GameSettings::init(trackerDisplay);
  EmbeddedAssets::init();
  AppChiefConfig behaviour;
  behaviour.onBack = callback(&setting::BackKey::press);
  Brislo::configAppBehaviour(behaviour);
  // Comes last, because the loading screen reads the saved language from GameSettings and its
  // pictures and fonts from EmbeddedAssets.
  loadSkin();
}

// The login.

void Preloader::loadSkin() {
  screen_ = make<BrisloPreLoader>(GameSettings::getSavedLanguageData());
  view_ = make<PreloaderView>(screen_);
  addChild(screen_);
  view_->play();
  kit::analyticsSolutions::ScreenProxyReporter::instance().reportScreen(
      setting::ScreensNamesEnum::PRELOADER_SCREEN);
  view_->fbButton()->addEventListener("click", callback(this, &Preloader::onFbButtonClick));
  view_->guestButton()->addEventListener("click", callback(this, &Preloader::onGuestButtonClick));
  // Facebook goes first if both kinds of data are saved. The listeners are already attached at
  // this point, because a failed login brings the buttons back and they must then work.
  if (GameSettings::hasFBUserData())
    loginWithFacebook();
  else if (GameSettings::hasGuestUserData())
    loginAsGuest();
}

// Cancels the pending return first, so that the timer of an earlier attempt cannot show the
// buttons in the middle of the next. The timer itself calls this with false, which also resets its
// handle to 0.
void Preloader::showWaiting(bool waiting) {
  platform::cancel(std::exchange(choiceReturns_, 0));
  view_->fbButton()->setVisible(!waiting);
  view_->fbGlow()->setVisible(!waiting);
  view_->guestButton()->setVisible(!waiting);
  view_->loadingBigText()->setVisible(waiting);
}

// Called once the player has logged in to the social network or has chosen to play as a guest.
void Preloader::endChoice() {
  // Otherwise the buttons would come back over the loading screen up to 15 seconds later.
  platform::cancel(std::exchange(choiceReturns_, 0));
  view_->onFbLogin();
  // From here on, no press can begin a second login.
  view_->fbButton()->removeEventListener("click", callback(this, &Preloader::onFbButtonClick));
  view_->guestButton()->removeEventListener("click",
                                            callback(this, &Preloader::onGuestButtonClick));
}

void Preloader::onFbButtonClick() {
  trackFunnel("Facebook_Button_Click");
  // The game's own alerts and texts are loaded after the login.
  if (!BrisloSocialConnection::isAvailable())
    return make<setting::NativeAlert>()->alert("Sorry, this isn't available here.");
  loginWithFacebook();
}

void Preloader::onGuestButtonClick() {
  trackFunnel("Guest_Button_Click");
  loginAsGuest();
}

void Preloader::loginWithFacebook() {
  BrisloSocialConnection::getInstance().leave();
  // Must come before the timer is set, since it cancels choiceReturns_.
  showWaiting(true);
  // Brings the buttons back, but the player may still complete the login on the phone's own page.
  choiceReturns_ = platform::after(kPatience, callback(this, &Preloader::showWaiting), {false});
  BrisloSocialConnection::getInstance().init(
      callback(this, &Preloader::onBrisloSocialConnectionSuccess),
      callback(this, &Preloader::onBrisloSocialConnectionFail));
}

// May come after the 15 seconds, when the buttons are showing again; endChoice() hides them in
// either case.
void Preloader::onBrisloSocialConnectionSuccess() {
  trackFunnel("Facebook_LoggedIn");
  endChoice();
  loadLaunchVars();
  GameSettings::forceTrackEvent("AND_NoobCheck", "Facebook_LoggedIn");
}

// Brings the buttons back at once instead of leaving the player to wait for the timer, which is
// cancelled on the way.
void Preloader::onBrisloSocialConnectionFail() {
  trackFunnel("Facebook_LoggedIn_Fail");
  showWaiting(false);
}

// Needs no answer from outside, so the login begins and ends within this call and sets no timer.
// showWaiting() is still needed for the loading text, which endChoice() does not touch.
void Preloader::loginAsGuest() {
  BrisloSocialConnection::getInstance().leave();
  // Must be set before loadLaunchVars(), which decides by it what to store.
  isGuest_ = true;
  showWaiting(true);
  trackFunnel("Guest_LoggedIn");
  endChoice();
  loadLaunchVars();
}

void Preloader::loadLaunchVars() {
  if (isGuest_) {
    LaunchVars::setNewValue("guest", "true");
    LaunchVars::setLocale(platform::Runtime::current().services().native->deviceLocale());
    // The record is empty; what counts is that loadSkin() looks for guest data at the next start.
    GameSettings::saveGuestUserData(Value::object());
  } else {
    BrisloSocialConnection::getInstance().rememberUser();
  }
  onLaunchVarsReady();
}

// The game.

void Preloader::onLaunchVarsReady() {
  StartupMonitor& log = StartupMonitor::getInstance();
  log.init("MobileUser_" +
           devlib::formatters::DateFormatter::format(platform::Date(), "YYYY-MM-DD_HH-NN-SS"));
  log.info("Runtime capabilities:\n" +
           platform::Runtime::current().services().native->capabilities());
  log.info("Launch vars:\n" + logger::LogFormatter::dump(LaunchVars::launchVars()));
  log.info("Loading version file [static/version.xml]");
  // Held in a member because the loading outlasts this method. Either event lets go of it.
  version_ = make<devlib::version::VersionManager>("static/version.xml");
  // Shared by both outcomes: without a version file the game starts all the same, with a warning
  // in the log. The second listener copies it, since this local is gone by the time the event
  // comes.
  const auto goOn = [this] {
    version_.reset();
    loadGame();
  };
  version_->addEventListener(VersionEvent::VERSION_LOADED, callback(this, goOn));
  version_->addEventListener(VersionEvent::ERROR, callback(this, [goOn] {
                               StartupMonitor::getInstance().warning("Version file not found");
                               goOn();
                             }));
  // Comes after both listeners are attached, so that neither event can be missed.
  version_->loadNow();
}

// Works as a switch. With no module present it creates one; with one present it removes that and
// returns, and the next call creates a new one.
void Preloader::loadGame() {
  stage()->setFocus(nullptr);
  // main_ is emptied before the removal, so a call that arrives during it finds no module.
  if (const auto present = std::exchange(main_, nullptr)) {
    removeChild(present);
    return;
  }
  main_ = make<main::MainModule>(router_);
  // Index 0 keeps the game beneath the loading screen while that is still there.
  addChildAt(main_, 0);
  trackFunnel("AddedGameToStage");
}

void Preloader::showFailure(const QString& message) {
  // view_ is set after screen_, so testing it covers both. A failure is ignored before the screen
  // exists and after it has been taken away.
  if (view_ && screen_->parent()) view_->showFailure(message);
}

void Preloader::print(const QString& text) {
  platform::trace(text);
  Brislo::debugPrint(text);
}

}  // namespace der2
