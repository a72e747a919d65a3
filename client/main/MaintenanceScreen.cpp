/*
 * Turns the modes that server responses report into a splash over the stage, and takes it away
 * again. A report goes from handleMode() through update() to setMode(), which calls show() or
 * hide() only when the mode changes. `reported_` keeps the last report even while the screen is
 * locked, so unlock() can catch up with it. init() has to supply the container before anything can
 * appear. While the splash is up, the popups queue is paused and the back key asks about leaving
 * the game.
 */
#include "client/main/MaintenanceScreen.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/LobbyServerResponse.h"
#include "client/rest/RestNotifications.h"
#include "client/rest/StaticServerResponse.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/social/FacebookProxy.h"
#include "devlibs/logger/Logger.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "platform/PerRun.h"

namespace der2::main {

using assets::EmbeddedAssets;
using assets::GlobalAssets;
using kit::animationUtils::TweenFactory;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using kit::guiModule::gui::GuiTextQuick;
using setting::BackKey;
using setting::GameSettings;

namespace {

// Serves twice: as the base of the ping intervals, and in setMode() as the time below which a
// screen counts as a false alarm.
constexpr int kFirstWait = 5000;  // milliseconds
constexpr int kLongestWait = 60000;
constexpr double kFade = 0.2;

Ref<logger::LoggerChannel> channel() { return logger::Logger::getChannel("maintenance"); }

}  // namespace

BrisloMaintenanceScreenAsset::BrisloMaintenanceScreenAsset(const QString& language)
    : logo_(make<assets::CSprite>("C_logo", GlobalAssets::getLogoBitmap(language))),
      message_(make<GuiTextQuick>(QString(), 46, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY, 0, 3)),
      credit_(GlobalAssets::getCredit()) {
  message_->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  message_->setMaxWidth(s(800));
}

void BrisloMaintenanceScreenAsset::selectFrame(unsigned mode) {
  // The position of each text is its mode: 0 is OK, 3 is PLAYER_BLOCKED. A mode beyond the list
  // gives an empty text, not an error.
  static const QStringList messages{
      "", "Der 2 Carravo is down for maintenance.\nWe should be back shortly.",
      "Oops... You are disconnected.\nPlease check your internet connection and try again.",
      "Your account has been blocked.\nPlease contact support for more information."};
  message_->setText(messages.value(mode));
}

void BrisloMaintenanceScreenAsset::play() {
  // play() runs each time the screen is shown, so the old background has to go before a new one is
  // put at the bottom.
  if (background_) removeChild(background_);
  background_ = GlobalAssets::getCover("loading BG", EmbeddedAssets::LOADING_SCREEN_ATLAS);
  addChildAt(background_, 0);
  add(logo_, credit_, message_);
  logo_->setAlign(GuiElementAlignmentMethods::STAGE_TOP_CENTER);
  message_->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
  message_->moveBy(0, s(95));
  // The logo and the credit are placed as on the loading screen.
  logo_->moveBy(0, s(24));
  credit_->setAlign(GuiElementAlignmentMethods::STAGE_TOP_RIGHT);
  credit_->moveBy(-s(18), s(18));
}

Ref<MaintenanceScreen> MaintenanceScreen::getInstance() {
  static platform::PerRun<Ref<MaintenanceScreen>> instance;
  if (!*instance) *instance = make<MaintenanceScreen>();
  return *instance;
}

void MaintenanceScreen::init(const Ref<platform::Container>& container) {
  container_ = container;
  const platform::Callback mode = callback(this, &MaintenanceScreen::handleMode);
  // Both kinds of response feed one handler, so the latest report counts, whichever kind it came
  // from.
  rest::LobbyServerResponse::MAINTENANCE_MODE_HANDLER() = mode;
  rest::StaticServerResponse::MAINTENANCE_MODE_HANDLER() = mode;
  rest::LobbyServerResponse::API_VERSION_HANDLER() =
      callback(this, &MaintenanceScreen::handleVersion);
}

void MaintenanceScreen::handleMode(unsigned mode) {
  reported_ = mode;
  channel()->info("mode changed: " + QString::number(mode));
  update();
}

// Hides a screen that came up while the player was entering a table, until he leaves the table.
void MaintenanceScreen::lock() {
  // `reported_` stays as it is. If it is 1 here, `mode_` drops to 0, and unlock() later sets 1
  // again and shows the screen.
  if (mode_ != PLAYER_BLOCKED) setMode(OK);
  locked_ = true;
}

void MaintenanceScreen::unlock() {
  locked_ = false;
  update();
}

void MaintenanceScreen::update() {
  channel()->debug(QString("updateOn locked: %1").arg(locked_));
  channel()->debug(QString("updateOn mode: %1").arg(mode_));
  channel()->debug(QString("updateOn tmpMode: %1").arg(reported_));
  if (!locked_) setMode(reported_);
}

void MaintenanceScreen::setMode(unsigned mode) {
  if (mode != mode_) {
    // Going from PLAYER_BLOCKED to OK hides nothing, so the notice for a blocked player stays up.
    // A change between two modes above OK calls show() again, which swaps the text and restarts
    // the clock for false alarms.
    const unsigned before = std::exchange(mode_, mode);
    if (mode_ > OK)
      show();
    else if (before != PLAYER_BLOCKED)
      hide(platform::now() - shownAt_ < kFirstWait);
  }
  // Repeated even if the mode is the same, so that a session created since the last call learns
  // the state.
  setShown(isShown_);
}

void MaintenanceScreen::setShown(bool shown) {
  isShown_ = shown;
  if (session()) session()->maintenanceMode = shown;
}

// A server that reports a new version is up again, even if it still reports maintenance.
void MaintenanceScreen::handleVersion(const Value& version) {
  const QString text = version.toText(QString());
  if (locked_ || text.isEmpty()) return;
  const QString before = std::exchange(version_, text);
  // The first version is only remembered. hide() leaves `mode_` alone, so a server that goes on
  // reporting the same mode doesn't bring the screen back.
  if (!before.isEmpty() && before != text) hide();
}

void MaintenanceScreen::show() {
  // Until init() has run, the mode is recorded but nothing is shown.
  if (!container_) return;
  if (!splash_) {
    splash_ = make<BrisloMaintenanceScreenAsset>(GameSettings::getSavedLanguageData());
    // Only a new splash starts transparent. One that is still fading out turns back from the alpha
    // it has reached.
    splash_->setAlpha(0);
  }
  setShown(true);
  shownAt_ = platform::now();
  splash_->selectFrame(mode_);
  container_->addChild(splash_);
  splash_->play();
  // A fade-out that is still running would remove the splash when it completes.
  TweenFactory::removeTweensOf(splash_.get(), false);
  TweenFactory::tweenTo(splash_, kFade, Value::object({{"alpha", 1}}));
  // PLAYER_BLOCKED starts no pings.
  if (mode_ != PLAYER_BLOCKED) startPing();
  pausePopups(true);
  if (const auto social = social::FacebookProxy::current()) social->hideLikebox();
  BackKey::take(BackKey::MAINTENANCE, callback(this, &MaintenanceScreen::askToExit));
  // Sent last, so listeners already find isMaintenanceOn() true and the popups paused.
  sendAndRoute(MAINTENANCE_ON);
}

// An open dialog stays open below the screen. The queue goes on once the screen has gone.
void MaintenanceScreen::pausePopups(bool paused) const {
  if (!session()) return;
  devlib::actions::ActionsSequenceBlock& queue = *session()->popupsQueue();
  queue.setPaused(paused);
  if (!paused && queue.empty()) queue.execute();
}

// Asks through the device, since the game's own alerts would be hidden below this screen.
void MaintenanceScreen::askToExit() { question_ = Weak(GameSettings::confirmExit().get()); }

void MaintenanceScreen::hide(bool falseAlarm) {
  stopPing();
  setShown(false);
  if (!splash_) return;
  // An interrupted start does not continue, so the game restarts. After a false alarm, a new start
  // would probably fail again, so the loading screen lets the player decide when to try.
  const platform::Facade* main = getFacade("Main");
  // The game counts as starting until MainView is registered. During the start, a screen that was
  // up for 3 seconds just fades out, while one that was up for 8 seconds restarts the game.
  // `restarts_` forces the restart in both cases.
  const bool isStarting = !main || !main->hasMediator("MainView");
  if (restarts_ || (isStarting && !falseAlarm)) return GameSettings::restart();
  // Otherwise the device would still ask about leaving after the game has come back.
  if (const auto question = question_.hold()) question->withdraw();
  sendAndRoute(MAINTENANCE_OFF);
  pausePopups(false);
  BackKey::release(callback(this, &MaintenanceScreen::askToExit));
  TweenFactory::removeTweensOf(splash_.get(), false);
  TweenFactory::tweenTo(splash_, kFade,
                        Value::object({{"alpha", 0}, {"onComplete", callback(this, [this] {
                                                        if (splash_->parent()) {
                                                          splash_->parent()->removeChild(splash_);
                                                        }
                                                      })}}));
}

void MaintenanceScreen::startPing() {
  // ping() sends at once and lengthens the wait before it sets the timer, so the pauses are 7500,
  // 11250, 16875 and so on, up to 60000. Each show() that pings begins again from here.
  wait_ = kFirstWait;
  ping();
}

void MaintenanceScreen::ping() {
  sendAndRoute(rest::RestNotifications::REST_REQUEST, make<rest::LobbyServerRequest>("ping"));
  wait_ = std::min(kLongestWait, wait_ * 3 / 2);
  // Drops the timer of an earlier series, so that two never run side by side.
  stopPing();
  timer_ = platform::after(wait_, callback(this, &MaintenanceScreen::ping));
}

}  // namespace der2::main
