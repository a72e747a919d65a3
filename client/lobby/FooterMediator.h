#pragma once

#include "client/common/Names.h"
#include "client/common/ViewMediator.h"
#include "client/gameElements/TitledGuiButton.h"

namespace der2::lobby {

// The lobby's lower edge. Its buttons have no place in it yet, so it shows nothing.
class LobbyFooterAssets : public platform::Container {
 public:
  LobbyFooterAssets();

  const Ref<kit::guiModule::gui::GuiBitmap> inviteBtn;
  const Ref<gameElements::TitledGuiButton> sendGiftsBtn;
  const Ref<platform::Container> leaderboard;
};

// What the footer's buttons open.
class FooterMediator : public common::ViewMediator<LobbyFooterAssets> {
 public:
  inline static const QString NAME = QStringLiteral("FooterMediator");

  explicit FooterMediator(const Ref<LobbyFooterAssets>& footer);
};

}  // namespace der2::lobby
