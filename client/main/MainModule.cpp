/*
 * Starts the shell of the game: connects the Core's progress to the loading screen, registers the
 * Main core's commands and proxies, and creates the one screen. MainStartupCommand does its own
 * registrations first and then lets the base class go on, with overridden steps for the
 * registrations, the view and what follows it. When the loading screen is done, it calls back to
 * start the music and finish the preloading. Alerts from any core arrive at ShowAlertCommand,
 * which hands them to the alert mediator.
 */
#include "client/main/MainModule.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/LoadingHost.h"
#include "client/common/Session.h"
#include "client/common/StartupRows.h"
#include "client/core/CoreNotifications.h"
#include "client/core/GuiElementsManagerProxy.h"
#include "client/core/OptionsProxy.h"
#include "client/core/Sounds.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/AlertMediator.h"
#include "client/main/DebugMenu.h"
#include "client/main/InitialDataCommands.h"
#include "client/main/MainAssets.h"
#include "client/main/MainNotifications.h"
#include "client/main/MainView.h"
#include "client/main/MaintenanceScreen.h"
#include "client/main/ParsePopupsQueueCommand.h"
#include "client/main/PreloadingFinishedCommand.h"
#include "client/main/PropertyActions.h"
#include "client/main/WalletProxy.h"
#include "client/tutorial/TutorialNotifications.h"
#include "platform/Runtime.h"

namespace der2::main {

using common::AlertFeedVO;
using common::LoadingHost;
using common::StartupRows;
using core::CoreNotifications;
using core::Sounds;
using lobby::LobbyNotifications;

namespace {

// Registers the commands and proxies that the subsystems have added to `StartupRows`.
void registerRows(platform::Facade& core) {
  const StartupRows& rows = StartupRows::get();
  for (const auto& [notification, command] : rows.mainCommands)
    core.registerCommand(notification, command);
  for (const auto& create : rows.mainProxies) core.registerProxy(create());
}

// The loading screen follows the Core's start, which takes its percentage from 50 to 100.

class PreloaderCoreInitProgressCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    // The Core reports from 0 to 1, which becomes the second half of the bar: 0 gives 0.5, 0.4
    // gives 0.7, and 1 gives 1.
    LoadingHost::current()->setProgress(0.5 + 0.5 * notification.body().toNumber());
  }
};

class PreloaderCoreInitDebugCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    LoadingHost::current()->print(notification.body().toText());
  }
};

class PreloaderCoreInitRestartCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override { LoadingHost::current()->ReloadMain(); }
};

}  // namespace

platform::CommandFactory MainModule::startupCommand() const {
  return [] { return Ref<platform::Command>(make<MainStartupCommand>()); };
}

void MainStartupCommand::execute(const platform::Notification& notification) {
  // The three commands registered here use the loading host without testing for null, so they are
  // registered only if there is one.
  if (LoadingHost* host = LoadingHost::current()) {
    host->setPreloadingFinishedCallback(
        callback(this, &MainStartupCommand::handlePreloadingFinished));
    using N = CoreNotifications;
    facade()->registerCommand<PreloaderCoreInitProgressCommand>(N::CORE_INIT_PROGRESS);
    facade()->registerCommand<PreloaderCoreInitDebugCommand>(N::CORE_INIT_DEBUG);
    facade()->registerCommand<PreloaderCoreInitRestartCommand>(N::CORE_INIT_RESTART);
  }
  // Sent after the registrations above, so that the loading screen can already print it.
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, "MainStartupCommand");
  // Registered this early so that alerts during the start are answered too, although no mediator
  // can show them yet.
  facade()->registerCommand<ShowAlertCommand>(CoreNotifications::SHOW_ALERT);
  registerPropertyActions();
  const auto maintenance = MaintenanceScreen::getInstance();
  maintenance->init(Ref<platform::Container>(&platform::Runtime::current().stage()));
  facade()->registerMediator(maintenance);
  // The base class goes on with the start, so everything that has to be ready from the beginning
  // is registered above this line.
  ModuleStartupCommand::execute(notification);
}

// Commands and proxies come before the view, so that the mediators of the screen find them when
// they are created.
void MainStartupCommand::startupComplete() {
  facade()->registerCommand<LoadInitialDataCommand>(LobbyNotifications::LOBBY_READY);
  facade()->registerCommand<ParsePopupsQueueCommand>(MainNotifications::PARSE_POPUPS_QUEUE);
  facade()->registerProxy(make<WalletProxy>());
  registerRows(*facade());
  // Two factories: the first makes the screen, the second makes the mediator for that same screen,
  // which must therefore be a `MainAssets`.
  initView([](const QList<Value>&) { return Ref<platform::Object>(make<MainAssets>()); },
           [](const Ref<platform::DisplayObject>& view) {
             return Ref<platform::Mediator>(make<MainView>(as<MainAssets>(view)));
           },
           "main.bundle");
}

void MainStartupCommand::createView(const Ref<platform::DisplayObject>& view) {
  // The manager of the elements is made first, because the tutorial is created with it. Both are
  // registered with the Core's facade, not with Main's, before the base class goes on with the
  // view.
  const auto elements = make<core::GUIElementsManager>(as<platform::Container>(view));
  coreFacade()->registerProxy(make<core::GuiElementsManagerProxy>(elements));
  const Ref<platform::Stage> stage(application()->stage());
  // The row may give no tutorial, and then nothing is registered.
  if (const auto tutorial = StartupRows::get().tutorialSystem.create(elements, stage)) {
    coreFacade()->registerMediator(tutorial);
  }
  ModuleStartupCommand::createView(view);
}

void MainStartupCommand::viewReady() {
  // The player can be null here. Other players never get the menu on the stage from here, and off
  // the stage its switches for test games count as false.
  if (session()->player && session()->player->isSuperuser()) {
    application()->stage()->addChild(DebugMenu::getInstance());
  }
}

void MainStartupCommand::handlePreloadingFinished() {
  // Without options there is no music, but the preloading is finished in either case.
  if (options() && options()->music()) {
    Sounds::play(Sounds::LOBBY_MUSIC);
  }
  facade()->executeCommand<PreloadingFinishedCommand>();
}

void ShowAlertCommand::execute(const platform::Notification& notification) {
  const auto feed = notification.body().as<AlertFeedVO>();
  // A body that is not an `AlertFeedVO` is dropped, as there is nothing to show and nobody to
  // answer.
  if (!feed) return;
  // Looked up for each alert, because the mediator is missing until the screen has been built.
  // Without it, the feed gets the answer of a dismissal, so its sender still hears back.
  if (const auto alerts = facade()->retrieveMediator<AlertMediator>(AlertMediator::NAME)) {
    return alerts->show(feed);
  }
  // During the start there are no alerts: the loading screen reports only what stops it.
  feed->answer(feed->dismissal());
}

}  // namespace der2::main
