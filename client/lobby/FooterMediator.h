#pragma once

#include "client/common/Names.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/TitledGuiButton.h"

namespace der2::lobby {

// The lobby's footer. It is empty: its buttons are created, but not added.
class LobbyFooterAssets : public platform::Container {
 public:
  LobbyFooterAssets();

  const Ref<kit::guiModule::gui::GuiBitmap> inviteBtn;
  const Ref<gameElements::TitledGuiButton> sendGiftsBtn;
  const Ref<platform::Container> leaderboard;
};

// Opens the dialogs of the footer's buttons.
class FooterMediator : public common::ViewMediator<LobbyFooterAssets> {
 public:
  inline static const QString NAME = QStringLiteral("FooterMediator");

  explicit FooterMediator(const Ref<LobbyFooterAssets>& footer);
};

}  // namespace der2::lobby
