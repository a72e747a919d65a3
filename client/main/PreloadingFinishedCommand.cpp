#include "client/main/PreloadingFinishedCommand.h"

#include "client/common/GoogleAnalyticsProxy.h"
#include "client/common/LaunchVars.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/common/StartupRows.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/MainNotifications.h"
#include "client/main/MaintenanceScreen.h"
#include "client/setting/GameSettings.h"
#include "client/social/BrisloSocialConnection.h"
#include "platform/Date.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"

namespace der2::main {

using common::StartupRows;
using platform::Date;
using platform::Value;
using setting::GameSettings;

namespace {

constexpr double kRefresh = 60000;  // milliseconds
constexpr std::int64_t kDay = 86'400'000;
const QString kFirstLogin = QStringLiteral("firstLoginDate");
const QString kChecked = QStringLiteral("checked");

int& refreshes() {
  static platform::PerRun<int> count;
  return *count;
}

}  // namespace

void GetMainInitialDataCommand::execute(const platform::Notification&) {
  common::StartupMonitor::getInstance().info("GetMainInitialDataCommand");
  // Each asks the server when it is there.
  for (const char* request : {"getQuest", "getCurrentReceivers", "getInboxMessages",
                              "loadWheelConfig", "getInvitations"}) {
    StartupRows::call(request, true);
  }
  const QString bonusKey = getLaunchVar("bonusKey").toText(QString());
  if (!bonusKey.isEmpty() && StartupRows::get().calls.contains("claimBonus")) {
    StartupRows::call("claimBonus", bonusKey);
    common::LaunchVars::setNewValue("bonusKey", Value());
  }
  if (session()->isNoob) StartupRows::call("greetFriends");
}

void PreloadingFinishedCommand::execute(const platform::Notification&) {
  sendNotification(MainNotifications::PARSE_POPUPS_QUEUE, session()->startupWindows);
  startTutorial();
  askSocialQuestions();
  const platform::Ref<platform::Facade> core(facade());
  platform::every(kRefresh, callback(core.get(), [core = core.get()] {
                    core->executeCommand<UpdateServerDataCommand>();
                  }));
  session()->unlockStartupWindowsActionsQueue();
  const auto analytics = GameSettings::googleAnalyticsProxy();
  if (analytics) analytics->trackEvent(GameSettings::getFunnelID(), "App_Loaded");
  checkSecondDay();
  if (analytics) {
    analytics->forceTrackEvent("AND_NoobCheck",
                               session()->isNoob ? "Noob - app loaded" : "NOT Noob - app loaded");
  }
}

void PreloadingFinishedCommand::startTutorial() {
  const Value body = Value::object({{"tutorialId", "main"}});
  if (getLaunchVar("mode").toText() == "tutorial") {
    sendAndRoute("showTutorial", body);
  } else if (session()->isNoob || !session()->ftueCompleted) {
    // Windows would only be in the way.
    session()->resetPopupsQueue();
    sendAndRoute("showTutorialOnce", body);
  }
}

void PreloadingFinishedCommand::askSocialQuestions() {
  const common::Session& run = *session();
  if (run.isNoob) return;
  if (!run.isGuest) {
    if (!social::BrisloSocialConnection::getInstance().isPublishPermissionGranted()) {
      sendAndRoute(MainNotifications::SHOW_PUBLISH_PERMISSION_DIALOG);
    }
  } else if (run.ftueCompleted) {
    sendAndRoute(MainNotifications::SHOW_FACEBOOK_CONNECT);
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
  const Date yesterday = Date::parse(Date(Date().time() - kDay).toDateText());
  const std::int64_t days = (Date::parse(first).time() - yesterday.time()) / kDay;
  if (days > 0) return;
  device.setProperty(kFirstLogin, kChecked);
  platform::InstallTracker& tracker = *platform::Runtime::current().services().installTracker;
  if (days == 0 && tracker.isSupported()) tracker.post("second_day_login");
}

void UpdateServerDataCommand::execute(const platform::Notification&) {
  if (!session() || session()->playing || MaintenanceScreen::getInstance()->isMaintenanceOn())
    return;
  const int count = ++refreshes();
  if (count % 3 == 0) StartupRows::call("getInboxMessages");
  if (count % 2 == 0) StartupRows::call("getGraphRequests");
  lobby::LobbyServiceProxy::current()->getTiles();
}

}  // namespace der2::main
