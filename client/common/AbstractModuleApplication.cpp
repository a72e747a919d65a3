#include "client/common/AbstractModuleApplication.h"

#include "client/common/AbstractProxy.h"
#include "client/core/AssetsLoaderUtil.h"
#include "client/core/Configuration.h"
#include "client/core/CoreModule.h"
#include "client/core/CoreNotifications.h"
#include "devlibs/logger/Logger.h"
#include "devlibs/logger/TraceLoggerListener.h"
#include "platform/Stage.h"

namespace der2::common {

using core::AssetsLoaderUtil;
using devlib::display::SkinUtil;
using platform::callback;
using platform::make;
using platform::Ref;

// The host.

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
  if (!developers.id().contains("kalvorin-der2")) {
    developers.setId("kalvorin-der2");
    developers.enable();
    developers.addListener(std::make_shared<logger::TraceLoggerListener>(
        QRegularExpression("^(main|rest|websocket|game)$")));
    for (const char* channel : {"main", "game"}) {
      logger::Logger::getChannel(channel)->logObject(IMVCActor::launchVars());
    }
  }
  stage()->setShowsContextMenu(false);
  stage()->setShowsFocusRectangle(false);
}

void AbstractModuleApplication::handleRemoved() {
  dispose();
  view_.reset();
}

void AbstractModuleApplication::setView(const Ref<DisplayObject>& view) {
  if (view_ && view_->parent() == this) removeChild(view_);
  view_ = view;
  if (view) addChild(view);
}

// The start.

void ModuleStartupCommand::execute(const platform::Notification& notification) {
  if (const auto host = notification.body().as<AbstractModuleApplication>()) application_ = host;
  if (coreFacade()) return startupComplete();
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
  libraryReady_ = localizedAssetsFilename.isEmpty();
  skin_ = make<SkinUtil>();
  skin_->addEventListener(SkinUtil::SKIN_READY, callback(this, [this] {
                            skinReady_ = true;
                            goOn();
                          }));
  skin_->addEventListener(SkinUtil::SKIN_LOAD_ERROR, callback(this, [this] { skin_.reset(); }));
  if (!libraryReady_) {
    const auto library = make<AssetsLoaderUtil>();
    const auto loaded = [this] {
      libraryReady_ = true;
      goOn();
    };
    library->addEventListener("complete", callback(this, loaded));
    library->addEventListener("ioError", callback(this, [this, loaded] {
                                logger::Logger::getChannel("main")->warning(
                                    "localizedAssetsErrorHandler for " + qualifiedName());
                                loaded();
                              }));
    library->load(configuration()->getLocalizedAssetsFilePath(localizedAssetsFilename));
    facade()->registerProxy(make<AbstractProxy>(AssetsLoaderUtil::PROXY_NAME, library));
  }
  skin_->initSkinUsingEmbededAsset(skinClass);
}

void ModuleStartupCommand::goOn() {
  if (!skinReady_ || !libraryReady_) return;
  createView(std::exchange(skin_, nullptr)->skin());
  viewReady();
}

void ModuleStartupCommand::createView(const Ref<platform::DisplayObject>& view) {
  if (application_) application_->setView(view);
  facade()->registerMediator(createMediator_(view));
}

}  // namespace der2::common
