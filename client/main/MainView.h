#pragma once

#include "client/common/AbstractMediator.h"
#include "client/lobby/PlayersOnline.h"
#include "client/main/MainAssets.h"
#include "platform/mvc/Application.h"

namespace der2::main {

// Brings the header, the dialogs, the lobby and the table onto the screen, and switches between the
// last two.
class MainView : public common::AbstractMediator {
 public:
  inline static const QString NAME = QStringLiteral("MainView");

  explicit MainView(const Ref<MainAssets>& assets);
  void onRegister() override;

 private:
  void respondToRegisterTableBackground(const Value& background);
  void respondToPlayersOnlineUpdated(const Value& count);
  void respondToShowGameTable(const Value& room);
  void respondToInitialDataLoaded();
  void respondToHideGameTable();
  void respondToGameTableReady();
  void respondToRegisterWofOpener(const Value& opener);

  void registerMediators();
  void setTableShown(bool shown);
  void showPlayersOnline();
  MainAssets& assets() const { return static_cast<MainAssets&>(*view()); }

  Ref<lobby::PlayersOnline> playersOnline_;
  Ref<platform::Application> gameTable_;
};

}  // namespace der2::main
