#pragma once

#include <QString>

namespace der2::lobby {

struct LobbyNotifications {
  // Enters a game, as a tap on a tile does. Body: {"cubeId", "tableId"} or a table's record.
  // "cubeId" defaults to the Play tile.
  inline static const QString ENTER_CUBE = QStringLiteral("enterCubeExt");
  inline static const QString LEADERBOARD_LOADED = QStringLiteral("leaderboardLoaded");
  inline static const QString CUBES_LOADED = QStringLiteral("menuCubesLoaded");
  inline static const QString LOBBY_READY = QStringLiteral("lobbyReady");
  inline static const QString SHOW_WOF = QStringLiteral("showWOF");
  inline static const QString RELOAD_MENU_TILES = QStringLiteral("reloadMenuTiles");
  inline static const QString PLAYERS_ONLINE_UPDATED = QStringLiteral("playersOnlineUpdated");
  inline static const QString UNLOCK_GAME_TABLE = QStringLiteral("unlockGameTable");
  inline static const QString HIDE_BACKGROUND = QStringLiteral("hideBackground");
  inline static const QString SHOW_BACKGROUND = QStringLiteral("showBackground");
  inline static const QString REGISTER_WOF_OPENER = QStringLiteral("registerWofOpener");
};

}  // namespace der2::lobby
