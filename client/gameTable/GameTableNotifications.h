#pragma once

#include <QString>

namespace der2::gameTable {

// What the table tells and is told, within its own core and by others.
struct GameTableNotifications {
  // With the `GameRoomVO`. The main view brings the table onto the screen, which then sends START.
  inline static const QString SHOW_GAME_TABLE = QStringLiteral("showGameTable");
  // The end of every visit; `GameTableProxy::hide` sends it.
  inline static const QString HIDE_GAME_TABLE = QStringLiteral("hideGameTable");
  inline static const QString START = QStringLiteral("gameTableStart");
  inline static const QString STOP = QStringLiteral("gameTableStop");
  // The tutorial has held a game that now begins.
  inline static const QString START_HOLDEN_GAME = QStringLiteral("startHoldenGame");
  // With the picture behind the table, which lies below the header.
  inline static const QString REGISTER_TABLE_BACKGROUND = QStringLiteral("registerTableBackground");
  inline static const QString GAME_TABLE_READY = QStringLiteral("gameTableReady");
  inline static const QString PLAYER_STATE_UPADED = QStringLiteral("playerStateUpaded");
  inline static const QString SOCKET_CONNECTION_TEST_FAILED =
      QStringLiteral("socketConnectionTestFailed");
  inline static const QString GAME_START = QStringLiteral("gameStart");
  inline static const QString MOVE_ON_TO_HIGHER_STAKES = QStringLiteral("moveOnToHigherStakes");
  inline static const QString HIGHER_STAKES_AVAIALABLE = QStringLiteral("higherStakesAvailable");
  inline static const QString LEVEL_UP = QStringLiteral("levelUp");
  inline static const QString PLAYER_WON = QStringLiteral("playerWon");
  inline static const QString REJOIN_LOWER_STAKE_TABLE = QStringLiteral("rejoinLowerStakeTable");
  inline static const QString STAY_IN_TABLE = QStringLiteral("gameTableStay");
  inline static const QString SOCKET_CONNECTION_LATENCY =
      QStringLiteral("socketConnectionLatencyProblem");
};

}  // namespace der2::gameTable
