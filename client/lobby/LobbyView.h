#pragma once

#include "client/common/ViewMediator.h"
#include "client/gameElements/WaitingSign.h"
#include "client/lobby/FooterMediator.h"
#include "client/lobby/LobbyMenuAssets.h"
#include "platform/Clock.h"

namespace der2::lobby {

// The lobby's layers: what stands behind the tiles, what below them, and the menu.
class LobbyAssets : public platform::Container {
 public:
  LobbyAssets();

  const Ref<platform::Container> background;
  const Ref<LobbyFooterAssets> footer;
  const Ref<LobbyMenuAssets> menu;
};

// The lobby's screen.
class LobbyView : public common::ViewMediator<LobbyAssets> {
 public:
  inline static const QString NAME = QStringLiteral("LobbyView");

  explicit LobbyView(const Ref<LobbyAssets>& assets);
  void onRegister() override;

 private:
  void respondToShowBackground() { showBackground(true); }
  void respondToHideBackground() { showBackground(false); }
  void respondToRestConnected() { banner_->setVisible(false); }
  void respondToRestDisconnected();
  void respondToRestQueueNotEmpty();
  void respondToRestQueueEmpty();
  void showBackground(bool shown);
  void placeSigns();

  // Over the dialogs.
  const Ref<platform::Container> signs_ = make<platform::Container>();
  // Stands there while the lobby's line is down.
  const Ref<platform::Container> banner_;
  // Turns while the server takes its time, and the menu no taps.
  const Ref<gameElements::WaitingSign> waiting_;
  platform::TimerHandle patience_ = 0;
  platform::TimerHandle nextTry_ = 0;
};

}  // namespace der2::lobby
