#pragma once

#include "client/lobby/MenuTileAssets.h"

namespace der2::lobby {

// The six tiles of the menu: three large ones across the stage's middle, three below them.
class LobbyMenuMainAssets : public platform::Container {
 public:
  LobbyMenuMainAssets();

  const Ref<MenuTileAssets> tables;
  const Ref<MenuTileAssets> quickplay;
  const Ref<MenuTileAssets> tournaments;
  const Ref<MenuTileAssets> practise;
  const Ref<DailyRewardTileAssets> dailyreward;
  const Ref<DailyChallangeTileAssets> dailychallange;
};

// The lobby's menu: the tiles, or the carousel of table cards with its arrows and back button.
class LobbyMenuAssets : public platform::Container {
 public:
  using Button = Ref<kit::guiModule::gui::GuiBitmap>;

  LobbyMenuAssets();

  const Ref<platform::Container> tilesContainer;
  const Button backBtn;
  const Button buttonsContainer_prevBtn;
  const Button buttonsContainer_nextBtn;
  const Ref<LobbyMenuMainAssets> main;
};

}  // namespace der2::lobby
