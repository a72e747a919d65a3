#pragma once

#include "client/common/Names.h"
#include "client/common/PlayerVO.h"
#include "client/common/actions/DialogsLock.h"
#include "client/lobby/MenuTileVO.h"
#include "client/lobby/TableDefinitionVO.h"
#include "client/rest/LastAnswer.h"
#include "client/rest/RestableProxy.h"

namespace der2::lobby {

// Handles what the lobby server offers: the menu's tiles with their tables, the way into a game and
// the return from it. The GameTable core uses it too.
class LobbyServiceProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("LobbyServiceProxy");
  using Tile = Ref<MenuTileVO>;
  using Table = Ref<TableDefinitionVO>;

  LobbyServiceProxy() : RestableProxy(NAME) {}
  // Null until the Lobby core has started.
  static LobbyServiceProxy* current();

  // Reloads the tiles. Sends "menuCubesLoaded", and "PLAYER_UPDATED" if the answer has a player.
  // `whenAnswered` is called after a failure too.
  void getTiles(bool bulk = false, const platform::Callback& whenAnswered = {});
  void getPlayersCount(bool bulk = false);
  // Empty before the first answer.
  const QList<Tile>& menuTiles() const { return tiles_; }
  // The latest Play tile, or null. Kept if an answer lacks it, since its tables may be on screen.
  const Tile& playTile() const { return playTile_; }
  // The tables of the Play tile, read from the latest answer at each call.
  QList<Table> tables() const;

  // Requests a room for a tile or, with "tableId", for one of its tables. An ad comes first, except
  // before the run's first game and while the player sits at a table. `answered` gets the answer if
  // that is no error and the player has neither left nor requested another room.
  void enterTile(const QString& tileId, const platform::Callback& answered,
                 const Value& params = {});
  // Opens the table in the answer. Returns false if the answer has no room.
  bool showGameTable(const Value& answer);

  // Tells the server that the player is in the lobby, shows the windows in its answer and reloads
  // the tiles. If he comes from a table, an ad is shown first.
  void enterLobby(bool fromTable = true);

  void getLevelLeaderboard(int startIndex, int pageSize, const Value& filter = nullptr);
  void getChipsLeaderboard(int startIndex, int pageSize, const Value& filter = nullptr);
  unsigned leaderboardTotalItems() const { return leaderboardTotalItems_; }

 private:
  struct Entry;
  using EntryRef = std::shared_ptr<const Entry>;

  void handleTiles(const Value& result);
  void takeTiles(const Value& records);
  void handleTilesFault();
  // Detects the start of a new day, which brings a bonus and allows new gifts.
  void watchDay(const Value& secondsLeft);
  void tellPlayersOnline(const Value& count);

  bool isWanted(const EntryRef& entry) const;
  void sendEntry(const EntryRef& entry);
  void askToTryAgain(const EntryRef& entry);
  void handleEntry(const EntryRef& entry, const Value& answer);
  void offerChips(const EntryRef& entry, const Value& answer);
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
  // A new day has begun, and the lobby has not been entered since.
  bool isNewDay_ = false;
  std::int64_t enteredAt_ = 0;
  std::weak_ptr<const Entry> latestEntry_;
  bool isFirstEntry_ = true;
  common::actions::DialogsLock dialogsLock_;
  Weak<platform::Object> ratingQuestion_;
  unsigned leaderboardTotalItems_ = 0;
};

}  // namespace der2::lobby
