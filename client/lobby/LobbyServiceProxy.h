#pragma once

#include "client/common/Names.h"
#include "client/common/PlayerVO.h"
#include "client/common/actions/DialogsLock.h"
#include "client/lobby/MenuTileVO.h"
#include "client/lobby/TableDefinitionVO.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/RestableProxy.h"

namespace der2::lobby {

// What the lobby server offers: the menu's tiles with their tables, and the way into a game and
// back. The table's core shares it.
class LobbyServiceProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("LobbyServiceProxy");
  using Tile = Ref<MenuTileVO>;
  using Table = Ref<TableDefinitionVO>;

  LobbyServiceProxy() : RestableProxy(NAME) {}
  // None before the Lobby core has started.
  static LobbyServiceProxy* current();

  // Asks for the tiles anew. Sends "menuCubesLoaded", and "PLAYER_UPDATED" with a player.
  // `whenAnswered` comes in any case.
  void getTiles(bool bulk = false, const platform::Callback& whenAnswered = {});
  void getPlayersCount(bool bulk = false);
  // Empty before the first answer.
  const QList<Tile>& menuTiles() const { return tiles_; }
  // The latest one, or none: its tables stay on screen when an answer comes without it.
  const Tile& playTile() const { return playTile_; }
  // The tables of the Play tile, anew from the server's latest records.
  QList<Table> tables() const;

  // Asks for a room at a tile or, with "tableId", at one of its tables; from the second time on
  // after an ad, unless he sits at a table. The callback gets the answer, unless the player lacks
  // the chips or asks for another room meanwhile.
  void enterTile(const QString& tileId, const platform::Callback& answered,
                 const Value& params = {});
  // From the wish to enter until its answer.
  bool isEntering() const;
  // Has left one table, and waits for a better one.
  bool isBetweenTables() const;
  // Opens the table of an answer. False when the answer has no room.
  bool showGameTable(const Value& answer);

  // Brings what the server has for the player, and new tiles; after a game an ad comes first.
  void enterLobby(bool fromTable = true);
  // When the connection took the last answer away.
  void enterLobbyAgain();

  void getLevelLeaderboard(int startIndex, int pageSize, const Value& filter = nullptr);
  void getChipsLeaderboard(int startIndex, int pageSize, const Value& filter = nullptr);
  unsigned leaderboardTotalItems() const { return leaderboardTotalItems_; }

 private:
  struct Entry;
  using EntryRef = std::shared_ptr<const Entry>;

  void handleTiles(const Value& result);
  void takeTiles(const Value& records);
  void handleTilesFault();
  // Each day has its bonus, and counts the gifts anew.
  void watchDay(std::int64_t secondsLeft);
  void tellPlayersOnline(const Value& count);

  bool isWanted(const EntryRef& entry) const;
  void sendEntry(const EntryRef& entry);
  void askToTryAgain(const EntryRef& entry);
  static bool sitsAtTable();
  void handleEntry(const EntryRef& entry, const Value& answer);
  void offerChips(const Entry& entry, const Value& answer);
  void giveUp();
  std::int64_t priceOf(const Entry& entry) const;

  void welcomeBack(const Value& windows);
  void showWindows(const Value& windows);
  void askForRating();
  void getLeaderboard(const QString& method, int startIndex, int pageSize, const Value& filter);

  QList<Tile> tiles_;
  Tile playTile_;
  rest::LastAnswer latestTiles_;
  bool askedForTilesAgain_ = false;
  std::int64_t endOfDay_ = 0;
  // Until the lobby has been entered on it.
  bool isNewDay_ = false;
  std::int64_t enteredAt_ = 0;
  EntryRef entry_;
  rest::LastAnswer wishes_;
  bool isFirstEntry_ = true;
  bool lobbyWaits_ = false;
  common::actions::DialogsLock dialogsLock_;
  Weak<platform::Object> ratingQuestion_;
  unsigned leaderboardTotalItems_ = 0;
};

}  // namespace der2::lobby
