#include "client/main/InitialDataCommands.h"

#include "client/common/LaunchVars.h"
#include "client/common/LoadingHost.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/common/StartupRows.h"
#include "client/main/PreloadingFinishedCommand.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "client/rest/RestNotifications.h"

namespace der2::main {

using common::LaunchVars;
using common::LoadingHost;
using common::StartupMonitor;
using common::StartupRows;
using platform::Value;

void GetMainInitialDataCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("GetMainInitialDataCommand");
  // Each asks the server when it is there.
  for (const char* request :
       {"getQuest", "getCurrentReceivers", "getInboxMessages", "getInvitations"}) {
    StartupRows::call(request, true);
  }
  if (auto* wheel = view::wheel::WheelOfFortuneProxy::current()) wheel->loadConfig();
  const QString bonusKey = getLaunchVar("bonusKey").toText(QString());
  if (!bonusKey.isEmpty() && StartupRows::get().calls.contains("claimBonus")) {
    StartupRows::call("claimBonus", bonusKey);
    LaunchVars::setNewValue("bonusKey", Value());
  }
  if (session()->isNoob) StartupRows::call("greetFriends");
}

void LoadInitialDataCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("LoadInitialDataCommand");
  facade()->executeCommand<GetMainInitialDataCommand>();
  if (const auto& askLobby = StartupRows::get().getLobbyInitialDataCommand)
    facade()->execute(askLobby.create());
  facade()->registerCommand<GetInitialDataLoadedCommand>(rest::RestNotifications::QUEUE_EMPTY);
}

void GetInitialDataLoadedCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("GetInitialDataLoadedCommand");
  facade()->removeCommand(rest::RestNotifications::QUEUE_EMPTY);
  sendAndRoute("initialDataLoaded");
  if (LoadingHost* host = LoadingHost::current()) return host->initialDataLoaded();
  facade()->executeCommand<PreloadingFinishedCommand>();
}

}  // namespace der2::main
