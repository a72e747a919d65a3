#pragma once

#include "client/common/ViewMediator.h"
#include "client/gameElements/WaitingSign.h"
#include "client/lobby/FooterMediator.h"
#include "client/lobby/LobbyMenuAssets.h"
#include "platform/Clock.h"

namespace der2::lobby {

class LobbyAssets : public platform::Container {
 public:
  LobbyAssets();

  const Ref<platform::Container> background;
  const Ref<LobbyFooterAssets> footer;
  const Ref<LobbyMenuAssets> menu;
};

// Shows the lobby, and the signs for a slow or lost connection.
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
  void tellOfLoss();
  void placeSigns();

  // Holds the banner and the waiting sign, above all dialogs.
  const Ref<platform::Container> signs_ = make<platform::Container>();
  // Visible while the connection to the lobby server is lost.
  const Ref<platform::Container> banner_;
  // Visible while the server is slow to answer and the menu takes no taps.
  const Ref<gameElements::WaitingSign> waiting_;
  platform::TimerHandle patience_ = 0;
  platform::TimerHandle nextTry_ = 0;
};

}  // namespace der2::lobby
