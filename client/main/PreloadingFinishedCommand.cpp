#include "client/main/PreloadingFinishedCommand.h"

#include <cmath>

#include "client/common/AlertFeedVO.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/common/StartupRows.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/MainNotifications.h"
#include "client/main/MaintenanceScreen.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/FacebookProxy.h"
#include "client/tutorial/TutorialNotifications.h"
#include "platform/Date.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"

namespace der2::main {

using platform::Date;
using setting::BackKey;
using setting::GameSettings;
using tutorial::TutorialNotifications;

namespace {

// Milliseconds. Many services close a connection that was idle for a minute, and a request that
// crosses its end is reported as a loss.
constexpr double kRefresh = 50000;
constexpr double kDay = 86'400'000;
const QString kFirstLogin = QStringLiteral("firstLoginDate");
const QString kChecked = QStringLiteral("checked");

// Closes the game if the player says so.
void askToExit() {
  using common::AlertFeedVO;
  const auto question =
      make<AlertFeedVO>(common::IMVCActor::localization()->getText("Mobile_ExitAppPressed"),
                        callback([](unsigned option) {
                          if (option == AlertFeedVO::OK) GameSettings::exit();
                        }),
                        QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL);
  common::IMVCActor::sendAndRouteFromCore(core::CoreNotifications::SHOW_ALERT,
                                          common::IMVCActor::session()->onlyHere(question));
}

int& refreshes() {
  static platform::PerRun<int> count;
  return *count;
}

}  // namespace

void PreloadingFinishedCommand::execute(const platform::Notification&) {
  const auto maintenance = MaintenanceScreen::getInstance();
  if (maintenance->isMaintenanceOn()) return maintenance->restartAfterwards();
  BackKey::take(BackKey::EXIT, callback(&askToExit));
  const bool isNew = session()->isNoob || !session()->ftueCompleted;
  const bool wantsTutorial = getLaunchVar("mode").toText() == "tutorial";
  // Newcomers get no windows. A player who has asked for the tutorial sees them after it.
  if (wantsTutorial || !isNew)
    sendNotification(MainNotifications::PARSE_POPUPS_QUEUE, session()->startupWindows);
  if (wantsTutorial || isNew)
    sendAndRoute(wantsTutorial ? TutorialNotifications::SHOW_TUTORIAL
                               : TutorialNotifications::SHOW_TUTORIAL_ONCE,
                 Value::object({{"tutorialId", "main"}}));
  else
    askSocialQuestions();
  const Ref<platform::Facade> core(facade());
  const auto refresh = callback(
      core.get(), [core = core.get()] { core->executeCommand<UpdateServerDataCommand>(); });
  platform::every(kRefresh, refresh);
  // The player may have played on another device.
  platform::Runtime::current().stage().addEventListener("activate", refresh);
  session()->unlockStartupWindowsActionsQueue();
  GameSettings::trackEvent("App_Loaded");
  checkSecondDay();
  GameSettings::forceTrackEvent("AND_NoobCheck",
                                session()->isNoob ? "Noob - app loaded" : "NOT Noob - app loaded");
}

void PreloadingFinishedCommand::askSocialQuestions() {
  if (session()->isGuest) {
    if (social::BrisloSocialConnection::isAvailable())
      sendAndRoute(MainNotifications::SHOW_FACEBOOK_CONNECT);
  } else if (!social::BrisloSocialConnection::getInstance().isPublishPermissionGranted()) {
    sendAndRoute(MainNotifications::SHOW_PUBLISH_PERMISSION_DIALOG);
  }
}

// Tells the advertisers' tracker of players who come back on the day after their first.
void PreloadingFinishedCommand::checkSecondDay() {
  devlib::storage::IStorage& device = *session()->globalStorage();
  const QString first = device.getProperty(kFirstLogin).toText(QString());
  if (first == kChecked) return;
  if (first.isEmpty()) {
    device.setProperty(kFirstLogin, session()->isNoob ? Date().toDateText() : kChecked);
    return;
  }
  // 0 is yesterday. Rounded, since a day may have 23 or 25 hours.
  const std::int64_t today = Date::parse(Date().toDateText()).time();
  const long days = std::lround((Date::parse(first).time() - today) / kDay) + 1;
  if (days > 0) return;
  device.setProperty(kFirstLogin, kChecked);
  platform::InstallTracker& tracker = *platform::Runtime::current().services().installTracker;
  if (days == 0 && tracker.isSupported()) tracker.post("second_day_login");
}

void UpdateServerDataCommand::execute(const platform::Notification&) {
  if (!session() || MaintenanceScreen::getInstance()->isMaintenanceOn()) return;
  if (session()->playing) {
    // The lobby then answers at once when the player returns to it.
    const auto line =
        coreFacade()->retrieveProxy<rest::RestWebSocketProxy>(rest::RestWebSocketProxy::NAME);
    return line->ping();
  }
  const int count = ++refreshes();
  auto* inbox = view::gifts::InboxMessagesProxy::current();
  if (inbox && count % 3 == 0) inbox->getInboxMessages();
  if (count % 2 == 0) social::FacebookProxy::getGraphRequests();
  // The header shows the free spins, so a lost answer has to be requested again.
  auto* wheel = view::wheel::WheelOfFortuneProxy::current();
  if (wheel && wheel->isMissing()) wheel->loadConfig();
  lobby::LobbyServiceProxy::current()->getTiles();
}

}  // namespace der2::main
