/*
 * Builds the game's one screen and sets the order in which its parts lie over each other. The
 * constructor creates every view, the dialogs included, but adds only the background, lobby,
 * header, players' count and table to itself. The dialogs join the parent later, once there is
 * one.
 */
#include "client/main/MainAssets.h"

#include "client/assets/Layout.h"
#include "client/common/StageCover.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"

namespace der2::main {

using common::StartupRows;
using kit::guiModule::gui::GuiElementAlignmentMethods;

GameTableContainer::GameTableContainer()
    : loadingF(make<kit::guiModule::gui::GuiTextQuick>(QString(), 24, 0xFFFFFF)) {
  addChild(loadingF);
  loadingF->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
}

MainAssets::MainAssets()
    : background(make<assets::BackgroundAssets>()),
      lobby(make<platform::Container>()),
      header(StartupRows::get().header.create()),
      playersOnline(make<assets::PlayersOnlineAssets>()),
      gameTable(make<GameTableContainer>()) {
  // The key is the address of the row, so dialog() has to be given the very row from `StartupRows`
  // and not a copy.
  for (const auto* row : StartupRows::get().dialogViews) dialogs_[row] = row->create();
  setAppearsWhole(true);
  addChild(background);
  addChild(lobby);
  if (header) addChild(header);
  addChild(playersOnline);
  addChild(gameTable);
  playersOnline->setAlign(GuiElementAlignmentMethods::STAGE_TOP_CENTER);
  playersOnline->setY(s(136));
  addEventListener("addedToStage", callback(this, &MainAssets::onAdded));
}

void MainAssets::onAdded() {
  // Removed first, so that a second arrival on the stage does not add the layers again.
  removeEventListener("addedToStage", callback(this, &MainAssets::onAdded));
  // Later children lie higher: the dark layer covers the screen, the dialogs lie over it, and the
  // notices over them.
  parent()->addChild(common::Dark::createLayer());
  for (const auto* row : StartupRows::get().dialogViews) parent()->addChild(dialog(*row));
  parent()->addChild(common::noticeLayer());
}

}  // namespace der2::main
