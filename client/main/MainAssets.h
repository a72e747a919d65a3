#pragma once

#include "client/assets/BackgroundAssets.h"
#include "client/common/StartupRows.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::main {

// The table's place, with a text until the table is ready.
class GameTableContainer : public platform::Container {
 public:
  GameTableContainer();

  const Ref<kit::guiModule::gui::GuiTextQuick> loadingF;
};

// The game's one screen: background, lobby, header, table, and above them the dialogs.
class MainAssets : public platform::Container {
 public:
  using View = Ref<platform::DisplayObject>;

  MainAssets();

  View dialog(const common::StartupRows::ViewRow& row) const { return dialogs_.value(&row); }

  const Ref<assets::BackgroundAssets> background;
  const Ref<platform::Container> lobby;
  // Null if `StartupRows` has no header.
  const View header;
  const Ref<assets::PlayersOnlineAssets> playersOnline;
  const Ref<GameTableContainer> gameTable;

 private:
  void onAdded();

  QHash<const common::StartupRows::ViewRow*, View> dialogs_;
};

}  // namespace der2::main
