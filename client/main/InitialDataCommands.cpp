/*
 * Requests what the first screen needs and notices when all of it has arrived.
 * LoadInitialDataCommand starts the Main core's requests, asks the lobby for its tiles and only
 * then listens for the request queue to run empty. At that point GetInitialDataLoadedCommand
 * reports the end of loading and lets the loading screen go on, or finishes the preloading itself.
 */
#include "client/main/InitialDataCommands.h"

#include "client/common/LoadingHost.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/core/CoreNotifications.h"
#include "client/core/OwedRewards.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/MainNotifications.h"
#include "client/main/PreloadingFinishedCommand.h"
#include "client/main/QuestProxy.h"
#include "client/main/WalletProxy.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/main/view/inviteFriends/FacebookInvitationsProxy.h"
#include "client/main/view/wheel/WheelOfFortuneProxy.h"
#include "client/rest/RestNotifications.h"
#include "client/social/FacebookProxy.h"

namespace der2::main {

using common::LoadingHost;
using common::StartupMonitor;
using view::gifts::InboxMessagesProxy;
using view::inviteFriends::FacebookInvitationsProxy;

void GetMainInitialDataCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("GetMainInitialDataCommand");
  // The tiles, which are requested next, bring the new balance.
  if (auto* wallet = WalletProxy::current()) wallet->commitAgain();
  core::OwedRewards::claimAgain();
  auto* inbox = InboxMessagesProxy::current();
  if (auto* quest = QuestProxy::current()) quest->getQuest();
  // As with the other proxies here, a missing inbox only leaves out its own requests.
  if (inbox) {
    inbox->getCurrentReceivers();
    inbox->getInboxMessages();
  }
  if (auto* wheel = view::wheel::WheelOfFortuneProxy::current()) wheel->loadConfig();
  if (auto* invitations = FacebookInvitationsProxy::current()) invitations->getInvitations();
  sendNotification(core::CoreNotifications::CLAIM_BONUS);
  // Sends a newcomer's friends a gift each, without asking him.
  if (inbox && session()->isNoob) {
    // Takes no more friends than there are gifts left: with 10 friends and 3 gifts, the first 3
    // get one.
    inbox->sendGift(social::FacebookProxy::current()->appUsersIds().mid(0, inbox->giftsLeft()));
  }
}

void LoadInitialDataCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("LoadInitialDataCommand");
  facade()->executeCommand<GetMainInitialDataCommand>();
  sendNotification(lobby::LobbyNotifications::RELOAD_MENU_TILES);
  // Registered after the requests have been made, so that a queue that ran empty earlier does not
  // count as the end of loading.
  facade()->registerCommand<GetInitialDataLoadedCommand>(rest::RestNotifications::QUEUE_EMPTY);
}

void GetInitialDataLoadedCommand::execute(const platform::Notification&) {
  StartupMonitor::getInstance().info("GetInitialDataLoadedCommand");
  // The queue runs empty again after later requests, so the command removes itself to act once per
  // loading.
  facade()->removeCommand(rest::RestNotifications::QUEUE_EMPTY);
  sendAndRoute(MainNotifications::INITIAL_DATA_LOADED);
  // The host takes over from here, and the command below runs only if there is no loading screen.
  if (LoadingHost* host = LoadingHost::current()) return host->initialDataLoaded();
  facade()->executeCommand<PreloadingFinishedCommand>();
}

}  // namespace der2::main
