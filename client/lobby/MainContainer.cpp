/*
 * Wraps the views of the menu's tiles in controllers and files them under the `type` of their
 * view, which is how a server record finds its tile. Clicks on the tiles leave here as a
 * `MainEvent` carrying the tile.
 */
#include "client/lobby/MainContainer.h"

#include "client/core/GUIElementsManager.h"

namespace der2::lobby {

MainContainer::MainContainer(const Ref<LobbyMenuMainAssets>& view) : ViewController(view) {
  for (const auto& tile : {view->tables, view->quickplay, view->tournaments, view->practise})
    addTile(make<MenuTile>(tile));
  addTile(make<DailyRewardMenuTile>(view->dailyreward));
  addTile(make<DailyChallengeRewardMenuTile>(view->dailychallange));
}

void MainContainer::addTile(const Ref<MenuTile>& tile) {
  cubes_[tile->view().type] = tile.get();
  tile->addEventListener(
      "click", callback(this, [this, tile = tile.get()] { dispatchEvent(make<MainEvent>(tile)); }));
}

// Tutorials know the tiles by these names.
void MainContainer::setUp() {
  for (MenuTile* tile : cubes_)
    core::GUIElementsManagerEvent::registerObject(tile->view(), tile->view().name());
}

void MainContainer::setDefinitions(const QList<Ref<MenuTileVO>>& tiles) {
  for (const Ref<MenuTileVO>& record : tiles) {
    // An `assetName` that no tile has gives null here, and that record is skipped.
    if (MenuTile* tile = cubes_.value(record->assetName)) tile->setData(record);
  }
}

MenuTile* MainContainer::tileById(const Value& id) const {
  for (MenuTile* tile : cubes_) {
    // The test for data comes first, because a tile may not have received a record yet.
    if (tile->data() && sameLoosely(tile->data()->id, id)) return tile;
  }
  return nullptr;
}

}  // namespace der2::lobby
