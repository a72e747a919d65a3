#pragma once

#include <QString>

namespace der2::gameTable {

// Notifications from and to the table, within its core and between cores.
struct GameTableNotifications {
  // Body: the `GameRoomVO`. Shows the table's screen, which then sends START.
  inline static const QString SHOW_GAME_TABLE = QStringLiteral("showGameTable");
  // Ends the player's visit to a table. Sent by `GameTableProxy::hide` or, if he skips the rest of
  // the tutorial, by its script.
  inline static const QString HIDE_GAME_TABLE = QStringLiteral("hideGameTable");
  inline static const QString START = QStringLiteral("gameTableStart");
  inline static const QString STOP = QStringLiteral("gameTableStop");
  // Starts the game that the tutorial has held back.
  inline static const QString START_HOLDEN_GAME = QStringLiteral("startHoldenGame");
  // Body: the picture behind the table, which the main view puts below the header.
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
