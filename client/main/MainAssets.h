#pragma once

#include "client/assets/BackgroundAssets.h"
#include "client/common/StartupRows.h"

namespace der2::main {

// The game's one screen: background, lobby, header, table, and above them the dialogs. A dialog
// that nobody has brought is left out.
class MainAssets : public platform::Container {
 public:
  using View = platform::Ref<platform::DisplayObject>;

  MainAssets();

  // The black layer behind dialogs; none before the screen stands.
  static const View& Dark();

  // None when nobody has brought that dialog.
  View dialog(const common::StartupRows::ViewRow& row) const { return dialogs_.value(&row); }

  const platform::Ref<assets::BackgroundAssets> background;
  const platform::Ref<platform::Container> lobby;
  // None when nobody has brought one.
  const View header;
  const platform::Ref<assets::PlayersOnlineAssets> playersOnline;
  const platform::Ref<platform::Container> gameTable;

 private:
  void onAdded();

  QHash<const common::StartupRows::ViewRow*, View> dialogs_;
};

}  // namespace der2::main
