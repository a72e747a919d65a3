#pragma once

#include "client/common/AbstractModuleApplication.h"

namespace der2::main {

// Hosts the shell of the game: the one screen with its dialogs.
class MainModule : public common::AbstractModuleApplication {
 public:
  explicit MainModule(const Ref<platform::Router>& router)
      : AbstractModuleApplication("Main", router) {}

 protected:
  platform::CommandFactory startupCommand() const override;
};

// Runs twice: first to create the Core, then to build the screen once the Core is ready.
class MainStartupCommand : public common::ModuleStartupCommand {
 public:
  void execute(const platform::Notification& notification) override;

 protected:
  Ref<ModuleStartupCommand> another() const override { return make<MainStartupCommand>(); }
  void startupComplete() override;
  void createView(const Ref<platform::DisplayObject>& view) override;
  void viewReady() override;

 private:
  void handlePreloadingFinished();
};

class ShowAlertCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main
