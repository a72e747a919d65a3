/*
 * Starts a core once its container is on the stage. `build` creates the facade, connects the
 * router and only then runs the start command, which can therefore already route.
 */
#include "platform/mvc/Application.h"

namespace platform {

Application::Application(const QString& name, const Ref<Router>& router)
    : coreName_(name), router_(router) {}

Application::~Application() = default;

void Application::made() {
  addEventListener("addedToStage", callback(this, &Application::build), false, 1);
  if (isOnStage()) build();
}

Facade* Application::facade() const {
  return Facade::hasCore(coreKey()) ? Facade::getInstance(coreKey()).get() : nullptr;
}

void Application::build() {
  removeEventListener("addedToStage", callback(this, &Application::build));
  // Set before the command runs, so a nested call cannot start the core twice.
  if (std::exchange(built_, true)) return;
  const Ref<Facade> core = Facade::getInstance(coreKey());
  core->setRouter(router_);
  core->execute(startupCommand()(), Ref<Application>(this));
}

// `built_` stays true, so coming onto the stage again does not recreate the core.
void Application::dispose() { Facade::removeCore(coreKey()); }

}  // namespace platform
