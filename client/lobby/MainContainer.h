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

// Gives each tile of the menu its record.
class MainContainer : public devlib::display::ViewController<LobbyMenuMainAssets> {
 public:
  explicit MainContainer(const Ref<LobbyMenuMainAssets>& view);

  // Each goes to the tile that its record names; a tile without a new one keeps what it has.
  void setDefinitions(const QList<Ref<MenuTileVO>>& tiles);
  // None when no tile shows a record of that id.
  MenuTile* tileById(const Value& id) const;

 protected:
  void setUp() override;

 private:
  void addTile(const Ref<MenuTile>& tile);

  QHash<QString, MenuTile*> cubes_;
};

}  // namespace der2::lobby
