#pragma once

#include "client/common/ViewMediator.h"
#include "client/lobby/MainContainer.h"
#include "client/lobby/TableView.h"
#include "client/lobby/TilesContainer.h"

namespace der2::lobby {

// Controls the lobby's menu, which shows either the tiles or the tables. Also enters games for
// whoever sends "enterCubeExt".
class MenuMediator : public common::ViewMediator<LobbyMenuAssets> {
 public:
  inline static const QString NAME = QStringLiteral("MenuMediator");

  explicit MenuMediator(const Ref<LobbyMenuAssets>& menu);
  void onRegister() override;

  void enterTile(const QString& tileId, const Value& params = {});

 private:
  enum class Mode { None, Menu, Tables };

  void respondToMenuCubesLoaded();
  void respondToEnterCubeExt(const Value& entry);
  void respondToRestQueueNotEmpty();
  void respondToRestQueueEmpty();
  void respondToExitTutorial();

  void setMode(Mode mode);
  void back();
  void updateCards();
  void showArrowAbove(const Value& tileId);
  void onTile(const MainEvent& event);
  void takeChallenge(const MenuTileVO& challenge);
  void onJoin(const TableEvent& event);
  void onUnlock(const TableEvent& event);
  void onBuyFenniks();
  void onActivate();
  // The menu takes no taps while the server is asked for something, or while a game is entered.
  void lockWhileBusy();

  Mode mode_ = Mode::None;
  bool requestRuns_ = false;
  double openUntil_ = 0;
  const Ref<TilesContainer> carousel_;
  const Ref<MainContainer> main_;
  QList<Ref<TableView>> cards_;
};

}  // namespace der2::lobby
