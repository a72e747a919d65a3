#pragma once

#include "client/common/ViewMediator.h"
#include "platform/Container.h"

namespace der2::lobby {

// The lobby's layers, from bottom to top.
class LobbyAssets : public platform::Container {
 public:
  LobbyAssets() : menu(platform::make<platform::Container>()) { addChild(menu); }

  const platform::Ref<platform::Container> menu;
};

// The lobby's screen.
class LobbyView : public common::ViewMediator<LobbyAssets> {
 public:
  inline static const QString NAME = QStringLiteral("LobbyView");

  explicit LobbyView(const platform::Ref<LobbyAssets>& assets) : ViewMediator(NAME, assets) {}
  void onRegister() override;
};

}  // namespace der2::lobby
