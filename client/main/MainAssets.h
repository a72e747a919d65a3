#pragma once

#include <QHash>

#include "client/assets/BackgroundAssets.h"

namespace der2::main {

// The game's one screen: background, lobby, header, table, and above them the dialogs. The fields'
// views come from whoever has one; a dialog that is not there yet is left out.
class MainAssets : public platform::Container {
 public:
  using View = platform::Ref<platform::DisplayObject>;

  MainAssets();

  // The black layer behind dialogs; none before the screen stands.
  static const View& Dark();

  // None when nobody brings that view.
  View view(const QString& field) const { return views_.value(field); }

  const platform::Ref<assets::BackgroundAssets> background;
  const platform::Ref<platform::Container> lobby;
  const platform::Ref<assets::PlayersOnlineAssets> playersOnline;
  const platform::Ref<platform::Container> gameTable;

 private:
  void onAdded();

  QHash<QString, View> views_;
};

}  // namespace der2::main
