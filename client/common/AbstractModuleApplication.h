#pragma once

#include "client/common/AbstractCommand.h"
#include "platform/ClassRegistry.h"
#include "platform/mvc/Application.h"

namespace der2::common {

// The display object that hosts a core and its view. Ends the core when it leaves the stage.
class AbstractModuleApplication : public platform::Application {
 public:
  AbstractModuleApplication(const QString& name, const Ref<platform::Router>& router);

  const Ref<platform::DisplayObject>& view() const { return view_; }
  void setView(const Ref<platform::DisplayObject>& view);

 protected:
  void made() override;
  virtual void handleAddedToStage();

 private:
  void handleRemoved();

  Ref<platform::DisplayObject> view_;
};

// Starts a module: creates the Core if there is none yet, then builds the module's view from its
// skin and its localised library. Runs a second time if it had to wait for the Core.
class ModuleStartupCommand : public AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override;

 protected:
  using MediatorFactory =
      std::function<Ref<platform::Mediator>(const Ref<platform::DisplayObject>&)>;

  // A new command of the same class, for the second run.
  virtual Ref<ModuleStartupCommand> another() const = 0;
  // Registers what the module needs, then calls `initView`.
  virtual void startupComplete() {}
  // If the localised library cannot be loaded, the module starts without it.
  void initView(const platform::Factory& skinClass, const MediatorFactory& skinMediatorClass,
                const QString& localizedAssetsFilename = {});
  virtual void createView(const Ref<platform::DisplayObject>& view);
  virtual void viewReady() {}

  AbstractModuleApplication* application() const { return application_.get(); }

 private:
  void showView();

  Weak<AbstractModuleApplication> application_;
  Ref<platform::DisplayObject> view_;
  MediatorFactory createMediator_;
};

}  // namespace der2::common
