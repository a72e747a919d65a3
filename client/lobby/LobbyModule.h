/*
 * Declares the lobby's module, the command that starts it and the command that reloads its data,
 * along with the function that registers them for startup.
 */
#pragma once

#include "client/common/AbstractModuleApplication.h"
#include "client/common/Names.h"
#include "client/common/StartupRows.h"

namespace der2::lobby {

void registerLobby(common::StartupRows& rows);

class LobbyModule : public common::AbstractModuleApplication {
 public:
  explicit LobbyModule(const Ref<platform::Router>& router)
      : AbstractModuleApplication("Lobby", router) {}

 protected:
  platform::CommandFactory startupCommand() const override;
};

class LobbyStartupCommand : public common::ModuleStartupCommand {
 protected:
  // Returns a fresh command of this same class, so code that knows only the base type still gets
  // the overrides below.
  Ref<ModuleStartupCommand> another() const override { return make<LobbyStartupCommand>(); }
  void startupComplete() override;
  void viewReady() override;
};

// "reloadMenuTiles": requests the tiles and the number of players. Runs in the Main core.
class GetLobbyInitialDataCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::lobby
