#pragma once

#include "client/common/AbstractModuleApplication.h"
#include "client/common/StartupRows.h"

namespace der2::gameTable {

void registerGameTable(common::StartupRows& rows);

struct GameTableNotifications {
  inline static const QString START = QStringLiteral("gameTableStart");
  inline static const QString STOP = QStringLiteral("gameTableStop");
  inline static const QString GAME_TABLE_READY = QStringLiteral("gameTableReady");
  inline static const QString PLAYER_STATE_UPADED = QStringLiteral("playerStateUpaded");
  inline static const QString SOCKET_CONNECTION_TEST_FAILED =
      QStringLiteral("socketConnectionTestFailed");
  inline static const QString GAME_START = QStringLiteral("gameStart");
  inline static const QString MOVE_ON_TO_HIGHER_STAKES = QStringLiteral("moveOnToHigherStakes");
  inline static const QString HIGHER_STAKES_AVAIALABLE = QStringLiteral("higherStakesAvailable");
  inline static const QString PLAYER_WON = QStringLiteral("playerWon");
  inline static const QString REJOIN_LOWER_STAKE_TABLE = QStringLiteral("rejoinLowerStakeTable");
  inline static const QString STAY_IN_TABLE = QStringLiteral("gameTableStay");
  inline static const QString SOCKET_CONNECTION_LATENCY =
      QStringLiteral("socketConnectionLatencyProblem");
};

// Hosts the table.
class GameTableModule : public common::AbstractModuleApplication {
 public:
  static constexpr bool excludeChildrenSound = true;

  explicit GameTableModule(const platform::Ref<platform::Router>& router)
      : AbstractModuleApplication("GameTable", router) {}

 protected:
  platform::CommandFactory startupCommand() const override;
};

class GameTableStartupCommand : public common::ModuleStartupCommand {
 protected:
  platform::Ref<ModuleStartupCommand> another() const override {
    return platform::make<GameTableStartupCommand>();
  }
  void startupComplete() override;
};

}  // namespace der2::gameTable
