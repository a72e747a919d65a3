#include "client/lobby/LobbyServiceProxy.h"

#include <algorithm>

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/gameTable/GameTableNotifications.h"
#include "client/gameTable/TableValues.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/setting/RateBoxManager.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/social/FacebookProxy.h"
#include "client/tools/AdsManager.h"
#include "devlibs/logger/Logger.h"

namespace der2::lobby {

using common::AlertFeedVO;
using common::model::premium::PremiumProxy;
using core::CoreNotifications;
using gameTable::GameRoomVO;
using gameTable::GameTableNotifications;
using gameTable::GameTableView;
using main::MainNotifications;
using platform::Callback;
using rest::LobbyServerRequest;
using tools::AdsManager;

namespace {

const QStringList kServersTypes{MenuTileVO::TYPE_PLAY, MenuTileVO::TYPE_DAILY_REWARD,
                                MenuTileVO::TYPE_DAILY_CHALLENGE};
constexpr int kOwnTiles = 3;
constexpr double kSecondTry = 5000;  // milliseconds
constexpr std::int64_t kLate = 5000;
constexpr std::int64_t kPause = 60'000;
constexpr std::int64_t kHour = 3'600'000;

Ref<MenuTileVO> ownTile(const char* id, const QString& type, const char* textId, const char* asset,
                        bool enabled = true) {
  // These texts need the font sizes in their markup, where `getText` renames "size" to "noUse".
  QString name = common::IMVCActor::localization()->getText(textId);
  if (const auto at = name.indexOf("noUse"); at >= 0) name.replace(at, 5, "size");
  return make<MenuTileVO>(Value::object(
      {{"id", id}, {"type", type}, {"name", name}, {"assetName", asset}, {"enabled", enabled}}));
}

QList<Ref<MenuTileVO>> ownTiles() {
  return {
      ownTile("3", MenuTileVO::TYPE_QUICKPLAY, "Cube_QuickPlay_Name",
              "assets_lobby_tile_quickplay"),
      ownTile("9", MenuTileVO::TYPE_PRACTICE, "Cube_Practise_Name", "assets_lobby_tile_practice"),
      ownTile("10", "Tournaments", "Cube_Tournament_Name", "assets_lobby_tile_tournaments", false)};
}

}  // namespace

LobbyServiceProxy* LobbyServiceProxy::current() {
  const platform::Facade* core = getFacade("Lobby");
  return core ? core->retrieveProxy<LobbyServiceProxy>(NAME).get() : nullptr;
}

// Tiles and tables.

void LobbyServiceProxy::getTiles(bool bulk, const Callback& whenAnswered) {
  latestTiles_.dropEarlier();
  const Callback take = latestTiles_.only(callback(this, &LobbyServiceProxy::handleTiles));
  const auto answered = [take, whenAnswered](const Value& result) {
    take(result);
    whenAnswered();
  };
  const auto failed = [this, whenAnswered] {
    handleTilesFault();
    whenAnswered();
  };
  sendRequest(make<LobbyServerRequest>("getCubes_V2", callback(this, answered), Value(),
                                       callback(this, failed), QStringList(), 0, bulk));
}

void LobbyServiceProxy::handleTiles(const Value& result) {
  if (result["cubes"].isList())
    takeTiles(result["cubes"]);
  else
    handleTilesFault();
  if (result["player"].isObject()) {
    session()->takePlayer(result["player"]);
    sendAndRoute(CoreNotifications::PLAYER_UPDATED);
  }
  if (result["playersCount"].toFlag()) tellPlayersOnline(result["playersCount"]);
  social::FacebookProxy::getGraphRequests();
}

void LobbyServiceProxy::takeTiles(const Value& records) {
  if (tiles_.isEmpty()) tiles_ = ownTiles();
  tiles_.resize(kOwnTiles);
  for (const Value& record : records.items()) {
    if (kServersTypes.contains(record["type"].toText())) tiles_ += make<MenuTileVO>(record);
  }
  const auto firstOf = [this](const QString& type) {
    const auto found = std::ranges::find(tiles_, type, [](const Tile& tile) { return tile->type; });
    return found == tiles_.end() ? Tile() : *found;
  };
  if (const Tile play = firstOf(MenuTileVO::TYPE_PLAY)) playTile_ = play;
  if (const Tile winner = firstOf(MenuTileVO::TYPE_DAILY_REWARD))
    watchDay(winner->getData("timeLeftToRewardUser"));
  sendAndRoute(LobbyNotifications::CUBES_LOADED);
}

// Compares the end of the day in two answers, so a device that slept through it notices too.
void LobbyServiceProxy::watchDay(const Value& secondsLeft) {
  if (secondsLeft.isNone()) return;
  const std::int64_t end = platform::wallClock() + 1000 * secondsLeft.toInt64();
  const std::int64_t before = std::exchange(endOfDay_, end);
  if (before > 0 && end - before > kHour) {
    if (auto* inbox = main::view::gifts::InboxMessagesProxy::current())
      inbox->getCurrentReceivers();
    isNewDay_ = enteredAt_ < before;
  }
  // A player at a table gets the new day's bonus when he returns to the lobby. While a dialog is
  // open he may be away, and each new day would add another dialog.
  const bool isIdle = session()->staysInLobby() && session()->popupsQueue()->empty();
  // Entering reloads the tiles: without a pause, odd times in them would repeat it for ever.
  const bool isPausing = platform::wallClock() - enteredAt_ < kPause;
  if (isNewDay_ && isIdle && !isPausing) enterLobby(false);
}

// Without tiles the lobby is empty, so ask once more. After that, the next refresh is soon enough.
void LobbyServiceProxy::handleTilesFault() {
  if (tiles_.isEmpty() && !std::exchange(askedForTilesAgain_, true))
    platform::after(kSecondTry, callback(this, [this] { getTiles(); }));
}

QList<LobbyServiceProxy::Table> LobbyServiceProxy::tables() const {
  QList<Table> tables;
  for (const Tile& tile : tiles_) {
    if (tile->type != MenuTileVO::TYPE_PLAY) continue;
    for (const Value& record : tile->getData("tables").items())
      tables += make<TableDefinitionVO>(record);
  }
  return tables;
}

void LobbyServiceProxy::getPlayersCount(bool bulk) {
  const auto answered = [this](const Value& result) { tellPlayersOnline(result["playersCount"]); };
  sendRequest(make<LobbyServerRequest>("getPlayersCount", callback(this, answered), Value(),
                                       Callback(), QStringList(), 0, bulk));
}

void LobbyServiceProxy::tellPlayersOnline(const Value& count) {
  sendAndRoute(LobbyNotifications::PLAYERS_ONLINE_UPDATED, count);
}

// Entering a game. Only the latest request counts, and none once the player has gone elsewhere.

struct LobbyServiceProxy::Entry {
  Entry(const QString& tileId, const Callback& answered, const Value& wanted)
      : tileId(tileId),
        answered(answered.held()),
        params(wanted.isObject() ? wanted : Value::object()) {
    // Also changes the caller's record, which a move to a higher stake later sends with
    // "enterCubeExt".
    params.set("cubeId", tileId);
  }

  // `params` is either a request with "tableId" or a whole table record with "id".
  const Value& tableId() const { return params[params["tableId"].isNone() ? "id" : "tableId"]; }

  const QString tileId;
  const Callback answered;
  const Value params;
};

bool LobbyServiceProxy::isWanted(const EntryRef& entry) const {
  return entry == latestEntry_.lock() && session()->isEntering;
}

void LobbyServiceProxy::enterTile(const QString& tileId, const Callback& answered,
                                  const Value& params) {
  const EntryRef entry = std::make_shared<Entry>(tileId, answered, params);
  latestEntry_ = entry;
  session()->isEntering = true;
  // No ad before the run's first game.
  if (std::exchange(isFirstEntry_, false)) return sendEntry(entry);
  AdsManager::getInstance().showFullAdd(callback(this, [this, entry] { sendEntry(entry); }));
}

void LobbyServiceProxy::sendEntry(const EntryRef& entry) {
  if (!isWanted(entry)) return;
  const auto answered = [this, entry](const Value& answer) {
    const auto handle = [this, entry, answer] {
      if (isWanted(entry)) handleEntry(entry, answer);
    };
    // The offer depends on the player's balance, which may have changed on another device.
    const bool isPoor = answer["error"].toText() == "NotEnoughChips";
    isPoor && !session()->playing ? getTiles(false, callback(this, handle)) : handle();
  };
  const auto failed = [this, entry](const Value& fault) {
    if (!isWanted(entry)) return;
    session()->isEntering = false;
    giveUp();
    if (fault["error"].toText() == "ioError" && session()->playing) askToTryAgain(entry);
  };
  sendRequest(make<LobbyServerRequest>("enterCube", callback(this, answered), entry->params,
                                       callback(this, failed)));
}

// At a table, nothing else tells the player that the lobby is out of reach.
void LobbyServiceProxy::askToTryAgain(const EntryRef& entry) {
  // The player is back at the lower table, and moves once the game there has ended.
  const auto answered = [this, entry](unsigned option) {
    if (option == AlertFeedVO::OK)
      routeNotification(GameTableNotifications::MOVE_ON_TO_HIGHER_STAKES, entry->params);
  };
  const auto question = make<AlertFeedVO>(localization()->getText("gametable_unreachable"),
                                          session()->onlyHere(callback(this, answered)),
                                          QList<Value>(), AlertFeedVO::OK | AlertFeedVO::CANCEL);
  coreFacade()->routeNotification(CoreNotifications::SHOW_ALERT, session()->onlyHere(question));
}

void LobbyServiceProxy::handleEntry(const EntryRef& entry, const Value& answer) {
  session()->isEntering = false;
  if (!answer["error"].toFlag()) entry->answered(answer);
  // After the table has opened, since some questions are asked only there.
  showWindows(answer["showWindows"]);
  if (answer["error"].toText() == "NotEnoughChips") return offerChips(entry, answer);
  if (!GameRoomVO::fromObject(answer)) giveUp();
}

bool LobbyServiceProxy::showGameTable(const Value& answer) {
  const Ref<GameRoomVO> room = GameRoomVO::fromObject(answer);
  if (!room) return false;
  sendAndRoute(GameTableNotifications::SHOW_GAME_TABLE, room);
  dialogsLock_.release();
  return true;
}

void LobbyServiceProxy::offerChips(const EntryRef& entry, const Value& answer) {
  Value package;
  if (const PremiumProxy* store = PremiumProxy::current()) {
    const Value& id = answer["facebookPremiumPackage"];
    package = id.isNone() ? store->packageFor(priceOf(*entry) - session()->player->chips)
                          : store->getPackageById(id.toText());
  }
  const auto bought = [this, entry, before = session()->player->chips] {
    if (entry != latestEntry_.lock()) return;
    // Without new chips, the server would only refuse again.
    if (session()->player->chips > before)
      enterTile(entry->tileId, entry->answered, entry->params);
    else
      giveUp();
  };
  const auto answered = [this](unsigned option) {
    if (option == AlertFeedVO::CANCEL) giveUp();
  };
  const Callback whenBought = session()->onlyHere(callback(this, bought));
  const auto offer = make<AlertFeedVO>(
      localization()->getTextExt("NotEnoughChips", Value::object({{"CV", priceOf(*entry)}})),
      session()->onlyHere(callback(this, answered)), QList<Value>(),
      AlertFeedVO::QUICK_BUY | AlertFeedVO::CANCEL | AlertFeedVO::BUY, QString(),
      Value::object({{"premiumPackage", package}, {"callback", whenBought}}));
  coreFacade()->routeNotification(CoreNotifications::SHOW_ALERT, session()->onlyHere(offer));
}

// The price of the requested table, or of the cheapest open one if none was named.
std::int64_t LobbyServiceProxy::priceOf(const Entry& entry) const {
  std::int64_t cheapest = 0;
  for (const Table& table : tables()) {
    if (sameLoosely(entry.tableId(), table->id)) return table->price();
    if (table->locked || table->comingSoon) continue;
    if (cheapest == 0 || table->price() < cheapest) cheapest = table->price();
  }
  return cheapest;
}

// A player who has left a table for a better one, but did not get in, returns to the old one.
void LobbyServiceProxy::giveUp() {
  if (session()->playing) routeNotification(GameTableNotifications::REJOIN_LOWER_STAKE_TABLE);
}

// Returning to the lobby.

void LobbyServiceProxy::enterLobby(bool fromTable) {
  logger::Logger::getChannel("popups")->debug("enterLobby");
  enteredAt_ = platform::wallClock();
  isNewDay_ = false;
  // Dialogs wait until the ad is over, including those that the table releases now.
  dialogsLock_.hold();
  const auto isHere = session()->here();
  const auto answered = [this, isHere, fromTable, id = session()->userId()](const Value& answer) {
    const auto next = [this, isHere, id, windows = answer["showWindows"]] {
      if (isHere()) return welcomeBack(windows);
      // The player is at a table again, or has changed his account.
      if (id == session()->userId())
        GameTableView::afterGame(callback(this, [this, windows] { showWindows(windows); }));
    };
    // After a broken connection the player may be busy by now, so no ad comes.
    const bool isLate = platform::wallClock() - enteredAt_ > kLate;
    if (!fromTable || isLate || !isHere()) return next();
    AdsManager::getInstance().showInterstitialAdd(callback(this, next));
  };
  const auto refused = [this, isHere] {
    if (!isHere()) return;
    dialogsLock_.release();
    getTiles();
  };
  sendRequest(make<rest::LastingRequest>("enterLobby", callback(this, answered), Value(),
                                         callback(this, refused)));
}

void LobbyServiceProxy::welcomeBack(const Value& windows) {
  showWindows(windows);
  askForRating();
  if (!session()->isGuest &&
      !social::BrisloSocialConnection::getInstance().isPublishPermissionGranted()) {
    routeNotification(MainNotifications::SHOW_PUBLISH_PERMISSION_DIALOG);
  }
  dialogsLock_.release();
  getTiles();
}

void LobbyServiceProxy::showWindows(const Value& windows) {
  if (windows.size() > 0) routeNotification(MainNotifications::PARSE_POPUPS_QUEUE, windows);
}

// Queues the question behind all other dialogs, unless it is waiting there already.
void LobbyServiceProxy::askForRating() {
  if (ratingQuestion_ || !setting::RateBoxManager::getInstance().areRatingConditionsMet()) return;
  const auto question =
      make<common::actions::SendNotificationAction>(MainNotifications::SHOW_RATE_US_DIALOG);
  ratingQuestion_ = question;
  session()->popupsQueue()->pushAction(question);
}

// Leaderboards.

void LobbyServiceProxy::getLevelLeaderboard(int startIndex, int pageSize, const Value& filter) {
  getLeaderboard("getGlobalLevelLeaderboard", startIndex, pageSize, filter);
}

void LobbyServiceProxy::getChipsLeaderboard(int startIndex, int pageSize, const Value& filter) {
  getLeaderboard("getGlobalChipsLeaderboard", startIndex, pageSize, filter);
}

void LobbyServiceProxy::getLeaderboard(const QString& method, int startIndex, int pageSize,
                                       const Value& filter) {
  const auto answered = [this](const Value& result) {
    leaderboardTotalItems_ = result["totalItems"].toUint();
    const Value rows = Value::list();
    for (const Value& record : result["leaderboard"].items())
      rows.append(make<common::PlayerVO>(record));
    sendAndRoute(LobbyNotifications::LEADERBOARD_LOADED, rows);
  };
  sendRequest(make<LobbyServerRequest>(
      method, callback(this, answered),
      Value::object({{"startIndex", startIndex}, {"pageSize", pageSize}, {"filter", filter}})));
}

}  // namespace der2::lobby
