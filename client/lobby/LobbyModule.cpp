/*
 * Connects the lobby to the rest of the client. `registerLobby` enters the module and the command
 * for reloading tiles in the startup rows; the module then supplies the command that registers the
 * lobby's proxy, its other commands and its view. Once the view is ready, the lobby announces
 * itself with a notification.
 */
#include "client/lobby/LobbyModule.h"

#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/lobby/LobbyView.h"
#include "client/lobby/UnlockGameTableCommand.h"
#include "client/rest/RestNotifications.h"

namespace der2::lobby {

using common::model::premium::PremiumProxy;

namespace {

// Runs on "hideGameTable", when the player returns to the lobby.
class EnterLobbyCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    // A scripted tutorial plays without the server.
    if (session()->isOn(common::Session::SCRIPT_PLAYS_TABLE)) return;
    // Only a body that is exactly false skips this; a notification without a body enters the
    // lobby.
    if (!(notification.body() == Value(false))) LobbyServiceProxy::current()->enterLobby();
    if (PremiumProxy* store = PremiumProxy::current()) store->getPremiumPackages(false);
  }
};

}  // namespace

void registerLobby(common::StartupRows& rows) {
  rows.lobby.is<LobbyModule>();
  rows.addCommand<GetLobbyInitialDataCommand>(LobbyNotifications::RELOAD_MENU_TILES);
}

platform::CommandFactory LobbyModule::startupCommand() const {
  return [] { return Ref<platform::Command>(make<LobbyStartupCommand>()); };
}

void LobbyStartupCommand::startupComplete() {
  // The proxy has to come first, because `EnterLobbyCommand` uses `LobbyServiceProxy::current()`
  // without checking for null.
  facade()->registerProxy(make<LobbyServiceProxy>());
  facade()->registerCommand<EnterLobbyCommand>(gameTable::GameTableNotifications::HIDE_GAME_TABLE);
  facade()->registerCommand<UnlockGameTableCommand>(LobbyNotifications::UNLOCK_GAME_TABLE);
  initView([](const QList<Value>&) { return Ref<platform::Object>(make<LobbyAssets>()); },
           [](const Ref<platform::DisplayObject>& view) {
             return Ref<platform::Mediator>(make<LobbyView>(as<LobbyAssets>(view)));
           });
}

void LobbyStartupCommand::viewReady() { routeNotification(LobbyNotifications::LOBBY_READY); }

void GetLobbyInitialDataCommand::execute(const platform::Notification&) {
  LobbyServiceProxy* lobby = LobbyServiceProxy::current();
  if (!lobby) return;  // `LoadInitialDataCommand` asks once the Lobby core has started.
  lobby->getTiles(true);
  lobby->getPlayersCount(true);
  // Both requests above carry the bulk flag, so the release for the lobby's server goes out after
  // them.
  routeNotification(rest::RestNotifications::RELEASE_BULK_REQUEST, getLaunchVar("lobbyServer"));
}

}  // namespace der2::lobby
