/*
 * Declares the module that runs the table in a core of its own, and the command that fills this
 * core: the module hands out the command through startupCommand, and startupComplete registers the
 * commands, proxies and view.
 */
#pragma once

#include "client/common/AbstractModuleApplication.h"
#include "client/common/StartupRows.h"

namespace der2::gameTable {

void registerGameTable(common::StartupRows& rows);

class GameTableModule : public common::AbstractModuleApplication {
 public:
  static constexpr bool excludeChildrenSound = true;

  explicit GameTableModule(const Ref<platform::Router>& router)
      : AbstractModuleApplication("GameTable", router) {}

 protected:
  platform::CommandFactory startupCommand() const override;
};

class GameTableStartupCommand : public common::ModuleStartupCommand {
 protected:
  Ref<ModuleStartupCommand> another() const override { return make<GameTableStartupCommand>(); }
  void startupComplete() override;
};

}  // namespace der2::gameTable
