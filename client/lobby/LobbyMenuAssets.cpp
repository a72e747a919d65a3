/*
 * Lays out the lobby's menu for the current stage size. One class places six tiles in two rows;
 * the other builds a masked window over the container of table cards, with arrows at its sides and
 * a back button. The constructor adds the tiles and the carousel together and hides neither, so
 * choosing between them is left to the user of the class.
 */
#include "client/lobby/LobbyMenuAssets.h"

#include <cmath>

#include "client/assets/CSprite.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/lobby/TableViewAssets.h"
#include "client/setting/GameSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::lobby {

using assets::EmbeddedAssets;
using kit::guiModule::GuiModuleSettings;
using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::textures::AssetsManager;

namespace {

constexpr int kRise = 30;  // moves both rows up
constexpr int kCardsShown = 3;
constexpr int kWindowHeight = 350;
constexpr int kWindowDrop = 220;  // below the middle

double stageWidth() { return GuiModuleSettings::get().STAGE_WIDTH; }
double stageHeight() { return GuiModuleSettings::get().STAGE_HEIGHT; }

Ref<platform::Bitmap> picture(const QString& name) {
  return AssetsManager::getImg(name, EmbeddedAssets::MAIN_SCREEN_ATLAS);
}

// The pictures of the sequence are not played in turn: each becomes a layer of its own, and all
// show at once, later ones in front.
Ref<platform::DisplayObject> practicePicture() {
  const auto layers = make<platform::Container>();
  for (const auto& pixels :
       AssetsManager::getAnimationSequence("mid/practice/", EmbeddedAssets::MAIN_SCREEN_ATLAS))
    layers->addChild(make<platform::Bitmap>(pixels));
  return layers;
}

}  // namespace

LobbyMenuMainAssets::LobbyMenuMainAssets()
    : tables(make<MenuTileAssets>(MenuTileAssets::TABLES, picture("upper/der2 tables"), 260)),
      quickplay(make<MenuTileAssets>(MenuTileAssets::QUICKPLAY, picture("upper/play now"), 275)),
      tournaments(
          make<MenuTileAssets>(MenuTileAssets::TOURNAMENTS, picture("upper/tournaments"), 260)),
      practise(make<MenuTileAssets>(MenuTileAssets::PRACTICE, practicePicture(), 114)),
      dailyreward(make<DailyRewardTileAssets>()),
      dailychallange(make<DailyChallangeTileAssets>()) {
  tournaments->addComingSoon();
  // The order decides the place: the first three form the row across the middle, the others the
  // row at the bottom.
  const QList<Ref<MenuTileAssets>> tiles{tables,   quickplay,   tournaments,
                                         practise, dailyreward, dailychallange};
  for (int i = 0; i < tiles.size(); ++i) {
    const QSizeF size = tiles[i]->size();
    const double below = stageHeight() - size.height();
    // The centres lie at 1/6, 3/6 and 5/6 of the stage: 200, 600 and 1000 on a width of 1200. Half
    // the free height centres the first row; the whole of it puts the second at the bottom, before
    // both move up.
    tiles[i]->moveTo((2 * (i % 3) + 1) * stageWidth() / 6 - size.width() / 2,
                     (i < 3 ? below / 2 : below) - s(kRise));
    addChild(tiles[i]);
  }
}

LobbyMenuAssets::LobbyMenuAssets()
    : tilesContainer(make<platform::Container>()),
      backBtn(make<GuiBitmap>("to lobby/exitBtn", EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS)),
      buttonsContainer_prevBtn(
          make<GuiBitmap>("arrow/Layer-58", EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS)),
      buttonsContainer_nextBtn(
          make<GuiBitmap>("arrow/Layer-59-copy", EmbeddedAssets::TABLE_SELECT_SCREEN_ATLAS)),
      main(make<LobbyMenuMainAssets>()) {
  const auto mask = make<platform::Shape>();
  const int width = kCardsShown * TableViewAssets::slotWidth();
  const double height = s(kWindowHeight);
  mask->graphics().fill(0);
  mask->graphics().rect(0, 0, width, height);
  const auto window = make<assets::MaskedSprite>(tilesContainer, mask);
  // On whole pixels the cards stay sharp.
  const double left = std::floor((stageWidth() - width) / 2);
  const double right = left + width;
  // At a scale of 1 and a stage height of 800, the top is 225 + 220 = 445 and the window's middle
  // 620, which is 220 below the stage's.
  const double top = std::floor((stageHeight() - height) / 2 + s(kWindowDrop));
  const double middle = top + height / 2;
  window->moveTo(left, top);
  backBtn->moveTo(setting::GameSettings::STAGE_MARGINES_GAP(), s(160));
  const Button& previous = buttonsContainer_prevBtn;
  const Button& next = buttonsContainer_nextBtn;
  // Each arrow overlaps the window by a quarter of its own width and stands outside with the rest.
  previous->moveTo(left - 0.75 * previous->width(), middle - previous->height() / 2);
  next->moveTo(right - 0.25 * next->width(), middle - next->height() / 2);
  for (const Button& button : {backBtn, previous, next}) button->setHandCursor(true);
  add(window, backBtn, previous, next, main);
  tilesContainer->setAppearsWhole(true);
}

}  // namespace der2::lobby
