/*
 * Answers notifications from the lobby and the table by rearranging what one MainAssets container
 * shows. onRegister() sets up the mediators and the lobby with the table hidden, and
 * respondToInitialDataLoaded() adds the table later. Switches between the two go through
 * setTableShown() in both directions. It writes `playing` to the session, which the players
 * counter and the handler for leaving the table read. Entering a table also locks the maintenance
 * screen, and leaving it unlocks it.
 */
#include "client/main/MainView.h"

#include "client/common/Session.h"
#include "client/core/Configuration.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/AlertMediator.h"
#include "client/main/MainNotifications.h"
#include "client/main/MaintenanceScreen.h"
#include "client/setting/GameSettings.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "platform/Runtime.h"

namespace der2::main {

using common::StartupRows;
using core::Localization;

MainView::MainView(const Ref<MainAssets>& assets)
    : AbstractMediator(NAME, assets),
      playersOnline_(make<lobby::PlayersOnline>(assets->playersOnline)) {
  using gameTable::GameTableNotifications;
  using lobby::LobbyNotifications;
  respond(GameTableNotifications::REGISTER_TABLE_BACKGROUND,
          &MainView::respondToRegisterTableBackground);
  respond(LobbyNotifications::PLAYERS_ONLINE_UPDATED, &MainView::respondToPlayersOnlineUpdated);
  respond(GameTableNotifications::SHOW_GAME_TABLE, &MainView::respondToShowGameTable);
  respond(MainNotifications::INITIAL_DATA_LOADED, &MainView::respondToInitialDataLoaded);
  respond(GameTableNotifications::HIDE_GAME_TABLE, &MainView::respondToHideGameTable);
  respond(GameTableNotifications::GAME_TABLE_READY, &MainView::respondToGameTableReady);
  respond(LobbyNotifications::REGISTER_WOF_OPENER, &MainView::respondToRegisterWofOpener);
}

void MainView::onRegister() {
  registerMediators();
  showPlayersOnline();
  assets().gameTable->setVisible(false);
  if (const auto lobby = StartupRows::get().lobby.create(facade()->router()))
    assets().lobby->addChild(lobby);
}

void MainView::registerMediators() {
  const StartupRows& rows = StartupRows::get();
  // The header is optional. Code that uses it as a landmark or switches its mode has to cope with
  // null.
  if (assets().header) facade()->registerMediator(rows.header.createMediator(assets().header));
  facade()->registerMediator(make<AlertMediator>(
      Ref<platform::Container>(kit::guiModule::GuiModuleSettings::STAGE_REF())));
  for (const common::ScreenRow<>& row : rows.dialogs)
    facade()->registerMediator(row.createMediator(assets().dialog(row)));
}

void MainView::respondToRegisterTableBackground(const Value& background) {
  const auto picture = background.as<platform::DisplayObject>();
  const MainAssets::View& header = assets().header;
  if (!picture) return;
  // Taking the index of the header moves the header up by one, so the picture lies directly below
  // it: with the header at 3, the picture gets 3 and the header 4.
  assets().addChildAt(picture,
                      assets().indexOf(header ? header.get() : assets().playersOnline.get()));
}

void MainView::respondToPlayersOnlineUpdated(const Value& count) {
  playersOnline_->setPlayersCount(count.toUint());
  showPlayersOnline();
}

void MainView::showPlayersOnline() {
  // Depends on the count and on `playing`, so whoever changes either has to call this again.
  playersOnline_->setVisible(!session()->playing && playersOnline_->playersCount() > 0);
}

void MainView::setTableShown(bool shown) {
  // Has to be set before showPlayersOnline() below, which reads it.
  session()->playing = shown;
  platform::Runtime::current().stage().changeScreen();
  assets().lobby->setVisible(!shown);
  assets().gameTable->setVisible(shown);
  showPlayersOnline();
  // The cast gives null both for a missing header and for one without modes.
  if (auto* header = dynamic_cast<common::HeaderModes*>(assets().header.get())) {
    if (shown)
      header->setGameMode();
    else
      header->setLobbyMode();
  }
  session()->changePlace();
}

void MainView::respondToShowGameTable(const Value& room) {
  if (room.isNone()) return;
  setTableShown(true);
  // Takes down a maintenance screen unless the player is blocked, and holds back new modes until
  // respondToHideGameTable() unlocks it.
  MaintenanceScreen::getInstance()->lock();
  const auto& text = assets().gameTable->loadingF;
  // Once respondToGameTableReady() has removed the text, later entries skip it.
  if (!text->parent()) return;
  Localization::setText(text, localization()->getText("GameTable_moduleInit"));
  text->setAlign(kit::guiModule::gui::GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
}

void MainView::respondToInitialDataLoaded() {
  if ((gameTable_ = StartupRows::get().gameTable.create(facade()->router()))) {
    // Index 0 keeps the table below the loading text.
    assets().gameTable->addChildAt(gameTable_, 0);
  }
  assets().background->selectFrame(getLaunchVar("language").toText(QString()));
}

void MainView::respondToHideGameTable() {
  // Without this check, a request to hide that arrives in the lobby would report the screen and
  // stop the table once more.
  if (!session()->playing) return;
  kit::analyticsSolutions::ScreenProxyReporter::instance().reportScreen(
      setting::ScreensNamesEnum::MAIN_SCREEN);
  setTableShown(false);
  if (gameTable_ && gameTable_->facade())
    gameTable_->facade()->sendNotification(gameTable::GameTableNotifications::STOP);
  // Follows the switch to the lobby, since a mode held back during the game can bring up the
  // maintenance screen right here.
  MaintenanceScreen::getInstance()->unlock();
  routeNotification(core::CoreNotifications::CHANGE_GRADIENT_COLOR,
                    configuration()->getConfigVar("lobbyBodyGradientColor"));
}

void MainView::respondToGameTableReady() {
  GameTableContainer& place = *assets().gameTable;
  if (place.loadingF->parent()) place.removeChild(place.loadingF);
}

void MainView::respondToRegisterWofOpener(const Value& opener) {
  const auto& wheel = StartupRows::get().wheelOfFortune;
  const auto view = assets().dialog(wheel);
  const auto button = opener.as<platform::DisplayObject>();
  // This mediator needs the button that opens the wheel, so it can't be registered with the others
  // in registerMediators().
  if (view && button) facade()->registerMediator(wheel.createMediator(view, button));
}

}  // namespace der2::main
