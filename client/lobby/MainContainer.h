#pragma once

#include "client/lobby/LobbyMenuAssets.h"
#include "client/lobby/MenuTile.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::lobby {

// A click on a tile.
class MainEvent : public platform::Event {
 public:
  inline static const QString TILE_CLICK = QStringLiteral("menu.main.tile.click");

  explicit MainEvent(const Ref<MenuTile>& tile) : Event(TILE_CLICK), tile(tile) {}
  Ref<Event> clone() const override { return make<MainEvent>(tile); }

  const Ref<MenuTile> tile;
};

// Controls the menu's tiles. Sends a `MainEvent` for each click on one.
class MainContainer : public devlib::display::ViewController<LobbyMenuMainAssets> {
 public:
  explicit MainContainer(const Ref<LobbyMenuMainAssets>& view);

  // Each record goes to the tile named by its `assetName`. The other tiles keep theirs.
  void setDefinitions(const QList<Ref<MenuTileVO>>& tiles);
  // Null if no tile shows a record with this id.
  MenuTile* tileById(const Value& id) const;

 protected:
  void setUp() override;

 private:
  void addTile(const Ref<MenuTile>& tile);

  QHash<QString, MenuTile*> cubes_;
};

}  // namespace der2::lobby
