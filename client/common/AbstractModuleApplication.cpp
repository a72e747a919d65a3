/*
 * Hosts a module on the stage and runs its start-up. execute() either goes straight to
 * startupComplete() or creates the Core and lets a fresh command continue once the Core is ready.
 * initView() then builds the skin, waits for the localised library if one is named, and ends in
 * showView(), which puts the view on the host and registers its mediator. Leaving the stage
 * disposes of the host.
 */
#include "client/common/AbstractModuleApplication.h"

#include "client/common/AbstractProxy.h"
#include "client/core/AssetsLoaderUtil.h"
#include "client/core/Configuration.h"
#include "client/core/CoreModule.h"
#include "client/core/CoreNotifications.h"
#include "devlibs/devlib/display/SkinUtil.h"
#include "devlibs/logger/Logger.h"
#include "devlibs/logger/TraceLoggerListener.h"
#include "platform/Clock.h"
#include "platform/Frames.h"
#include "platform/Stage.h"

namespace der2::common {

using core::AssetsLoaderUtil;

namespace {
// In milliseconds, a little longer than one frame.
constexpr double kFrame = 1000.0 / platform::frames::kRate + 1;
}  // namespace

AbstractModuleApplication::AbstractModuleApplication(const QString& name,
                                                     const Ref<platform::Router>& router)
    : Application(name, router) {}

void AbstractModuleApplication::made() {
  addEventListener("addedToStage", callback(this, [this] { handleAddedToStage(); }), false, 2);
  addEventListener("removedFromStage", callback(this, &AbstractModuleApplication::handleRemoved));
  Application::made();
}

void AbstractModuleApplication::handleAddedToStage() {
  logger::Logger& developers = logger::Logger::getInstance();
  // The logger is shared by all modules, so the id marks it as set up and later modules skip this.
  if (!developers.id().contains("kalvorin-der2")) {
    developers.setId("kalvorin-der2");
    developers.enable();
    developers.addListener(std::make_shared<logger::TraceLoggerListener>(
        QRegularExpression("^(main|rest|websocket|game)$")));
    for (const char* channel : {"main", "game"}) {
      logger::Logger::getChannel(channel)->logObject(IMVCActor::launchVars());
    }
  }
}

void AbstractModuleApplication::handleRemoved() {
  dispose();
  view_.reset();
}

void AbstractModuleApplication::setView(const Ref<DisplayObject>& view) {
  // The old view is removed only if it is still a child of this host, as it may have been moved
  // elsewhere. A null view just clears the place.
  if (view_ && view_->parent() == this) removeChild(view_);
  view_ = view;
  if (view) addChild(view);
}

void ModuleStartupCommand::execute(const platform::Notification& notification) {
  // On the second run the body may hold no host; the one copied from the first command then stays.
  if (const auto host = notification.body().as<AbstractModuleApplication>()) application_ = host;
  if (coreFacade()) return startupComplete();
  // Registered before the Core is added, so that its announcement finds a command. The lambda's
  // reference keeps this command alive until then.
  facade()->registerCommand(core::CoreNotifications::CORE_INIT_COMPLETE,
                            [self = Ref<ModuleStartupCommand>(this)]() -> Ref<platform::Command> {
                              const Ref<ModuleStartupCommand> next = self->another();
                              next->application_ = self->application_;
                              return next;
                            });
  application_->addChildAt(make<core::CoreModule>(application_->router()), 0);
}

void ModuleStartupCommand::initView(const platform::Factory& skinClass,
                                    const MediatorFactory& skinMediatorClass,
                                    const QString& localizedAssetsFilename) {
  createMediator_ = skinMediatorClass;
  const auto skin = make<devlib::display::SkinUtil>();
  skin->initSkinUsingEmbededAsset(skinClass);
  // Kept in a member because showView() may run only after the library has loaded.
  view_ = skin->skin();
  if (localizedAssetsFilename.isEmpty()) return showView();
  const auto library = make<AssetsLoaderUtil>();
  // Creating the view and showing it both take long, so a frame is painted in between.
  const auto showNext = [this] {
    platform::after(kFrame, callback(this, &ModuleStartupCommand::showView));
  };
  // Both listeners are attached before load(), so neither outcome can be missed. Each leads to
  // showNext.
  library->addEventListener("complete", callback(this, showNext));
  library->addEventListener("ioError", callback(this, [this, showNext] {
                              logger::Logger::getChannel("main")->warning(
                                  "localizedAssetsErrorHandler for " + qualifiedName());
                              showNext();
                            }));
  library->load(configuration()->getLocalizedAssetsFilePath(localizedAssetsFilename));
  // The view is created after a timer, so by then this proxy is registered and the view's mediator
  // can find the library.
  facade()->registerProxy(make<AbstractProxy>(AssetsLoaderUtil::PROXY_NAME, library));
}

void ModuleStartupCommand::showView() {
  // Emptying the member makes a repeated call do nothing, so the view is created once.
  const Ref<platform::DisplayObject> view = std::exchange(view_, nullptr);
  if (!view) return;
  createView(view);
  viewReady();
}

void ModuleStartupCommand::createView(const Ref<platform::DisplayObject>& view) {
  // The host gets the view before the mediator is created.
  if (application_) application_->setView(view);
  facade()->registerMediator(createMediator_(view));
}

}  // namespace der2::common
