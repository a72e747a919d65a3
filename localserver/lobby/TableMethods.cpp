/*
 * Answers the lobby's requests about tables: the tiles of its first screen, entering and unlocking
 * a table, the windows and prizes on arrival, and the leaderboards. Each handler gets a Request,
 * takes the player, the world and the rooms from it, and returns a Value or throws a Refusal. The
 * list at the end ties the names of requests to the handlers. `enterLobby` and `unlockTable`
 * change the player's account directly, and they build their answers from the same numbers that
 * they book.
 */
#include "localserver/DailyPrizes.h"
#include "localserver/Tables.h"
#include "localserver/lobby/Method.h"
#include "localserver/room/Rooms.h"

namespace localserver {

namespace {

// Holds the fields that the tiles have in common; the callers add their own to the object it
// returns. The name goes through `spoken` for this player, so callers pass it in braces.
Value tile(const Request& request, const char* id, const char* type, const char* asset,
           const char* name) {
  return Value::object({{"id", id},
                        {"type", type},
                        {"assetName", asset},
                        {"name", request.world.spoken(name, request.player())},
                        {"enabled", true}});
}

Value playTile(const Request& request) {
  const Value play = tile(request, "2", "Play", "assets_lobby_tile_tables", "{Cube_Tables_Name}");
  play.set("tables", tableRecords(request.world, request.player()));
  return play;
}

Value winnerTile(const Request& request) {
  World& world = request.world;
  const Value winner =
      tile(request, "5", "DailyReward", "assets_lobby_tile_dailyreward", "{Cube_DailyReward_Name}");
  // Fetched once, so that the player and the win on the tile belong to the same record.
  const Value leader = leaderOfToday(world);
  winner.set("chipsReward4DailyBiggestChipsWin", world.data("rewards")["dailyWinner"]["chips"]);
  winner.set("timeLeftToRewardUser", world.secondsLeftToday());
  winner.set("lobbyPlayerLightTO", leader["player"]);
  winner.set("chips", leader["win"]);
  return winner;
}

Value challengeTile(const Request& request) {
  World& world = request.world;
  const Value rules = world.spoken(world.data("rewards")["dailyChallenge"], request.player());
  const Value challenge = tile(request, "6", "DailyChallange", "assets_lobby_tile_dailychallange",
                               "{Cube_DailyChallange_Name}");
  challenge.set("reward", rules["chips"]);
  challenge.set("timeLeftToReward", world.secondsLeftToday());
  // The account keeps the day of the win rather than a flag, so the usual text comes back when the
  // day changes, without any reset.
  const bool isWon = request.player().challengeDay == world.today();
  challenge.set("text", rules[isWon ? "textWhenWon" : "text"]);
  for (const char* key : {"clickTarget", "tableID"}) challenge.set(key, rules[key]);
  return challenge;
}

// Adds the guests in the rooms to a number from the data: 500 there and 3 guests give 503. `cubes`
// takes the count from here too, so both requests agree.
Value playersCount(const Request& request) {
  return Value::object(
      {{"playersCount", request.world.data("players")["online"].toInt() + request.rooms.guests()}});
}

Value cubes(const Request& request) {
  const Value player = request.player().record();
  return Value::object(
      {{"cubes", Value::list({playTile(request), winnerTile(request), challengeTile(request)})},
       {"player", player},
       {"playersCount", playersCount(request)["playersCount"]}});
}

// The table that the player asks for, by default the best one; absent if he can't afford any.
Value wantedTable(const Request& request) {
  const Value& asked = request.parameters;
  // `tableId` goes before `id`, which is read only if the other is none. A result of 0 or less
  // counts as no choice, and the lines below decide.
  const int id = asked[asked["tableId"].isNone() ? "id" : "tableId"].toInt();
  if (id > 0) return tableById(request.world, id);
  // The practice table has the id 0, which can't be asked for by number, so it is reached through
  // this cube.
  if (request.text("cubeId") == "9") return tableById(request.world, 0);
  return bestTable(request.world, request.player());
}

Value enterCube(const Request& request) {
  const Account& player = request.player();
  const Value table = wantedTable(request);
  // An absent table must be ruled out before `canAfford` looks at it. Lack of chips is a normal
  // answer with an `error` field, while a locked table is a Refusal. As chips are checked first, a
  // player who lacks both learns about the chips.
  if (table.isAbsent() || !canAfford(player, table)) {
    return Value::object({{"error", "NotEnoughChips"}});
  }
  if (!isOpen(player, table)) throw Refusal("TableLocked");
  const int id = table["id"].toInt();
  const int unit = table["unit"].toInt();
  // Asked for only after all checks, so a player who is turned away is never given a room.
  const QString room = request.rooms.waitingRoom(id);
  // Table 3 with a unit of 50 is called "Table 3", has chat, and gets `grs_params` with the unit
  // 50 and the table id 3. Table 0 is called "Practice" and has no chat.
  return Value::object({{"roomId", room},
                        {"name", id == 0 ? QString("Practice") : QString("Table %1").arg(id)},
                        {"description", ""},
                        {"gameRoomServer", request.rooms.address()},
                        {"minLevel", table["minLevel"]},
                        {"playersCount", request.rooms.guestsIn(room)},
                        {"unit", unit},
                        {"tableDefinition", tableRecord(request.world, player, table)},
                        {"chatAvailable", id != 0},
                        {"color", "#104020"},
                        {"grs_params", Value::object({{"unit", unit}, {"tableId", id}})}});
}

Value brokeOffer(World& world, const Account& player) {
  const Value& store = world.data("store");
  const Value packages = world.spoken(world.packages(store["brokeOffer"]), player);
  return window("SPECIAL_OFFER_FOR_BROKE",
                Value::object({{"premiumPackages", packages},
                               {"windowTimeout", store["brokeOfferSeconds"]}}));
}

// Helps a player who can't afford any table: with a free spin if there is one, else with an offer.
QList<Value> helpForBroke(const Request& request) {
  const Account& player = request.player();
  if (!bestTable(request.world, player).isAbsent()) return {};
  // The spin costs nothing, so the offer is left for players who have no free spin right now.
  if (player.freeSpinsAt(request.world.clock.now()) > 0) return {window("RADIQUEL_SPIN")};
  return {brokeOffer(request.world, player)};
}

Value enterLobby(const Request& request) {
  World& world = request.world;
  Account& player = request.player();
  // What the room or an earlier answer has offered may have been lost with the connection.
  QList<Value> windows = helpForBroke(request) + tableBonusWindows(world, player, true);
  // Due on the first visit of a day, or whenever the client sets `repeat`. `greetedDay` is only
  // compared in this method, not set.
  if (request.parameters["repeat"].toFlag() || player.greetedDay != world.today())
    windows += dailyBonusWindows(world, player);
  const Value result = Value::object({{"showWindows", Value::list(windows)}});
  // A prize of 0 leaves the answer without a `reward`. Otherwise the same amount is booked and
  // reported: 500 adds 500 chips and tells the client 500.
  if (const qint64 prize = prizesToHandOver(world, player)) {
    player.chips += prize;
    result.set("reward", Value::object({{"chips", prize}, {"coins", 0}}));
  }
  return result;
}

Value unlockTable(const Request& request) {
  Account& player = request.player();
  const Value table = tableById(request.world, request.parameters["tableId"].toInt());
  // Only a table whose record for this player has `firstLocked` set is for sale. The check comes
  // before the price, so a refusal here costs nothing.
  if (!tableRecord(request.world, player, table)["firstLocked"].toFlag()) {
    throw Refusal("TableLocked");
  }
  const int price = table["fenniksToUnlock"].toInt();
  // The price may take the last coin: 30 coins pay for a price of 30 and leave 0, while 29 are
  // refused with nothing changed.
  if (player.coins < price) throw Refusal("NotEnoughCoins");
  player.coins -= price;
  player.openedTables.append(table["id"]);
  // Built again after the purchase, so that the client gets the record that follows from the
  // changed account.
  return Value::object({{"table", tableRecord(request.world, player, table)}});
}

Value leaderboard(const Request& request, const char* key) {
  QList<Value> records;
  for (const Account* account : request.world.accounts.all()) {
    records.append(account->publicRecord());
  }
  // Highest value first. The sort is stable, so equal players keep the order of the accounts and
  // don't trade places between two pages.
  std::stable_sort(records.begin(), records.end(), [&](const Value& a, const Value& b) {
    return a[key].toInt64() > b[key].toInt64();
  });
  // Negative numbers become 0, since `mid` takes a length of -1 as "up to the end". With 25
  // records, a start of 20 and a size of 10 give the last 5, and `totalItems` stays 25. A start
  // beyond the end gives an empty list.
  const int from = std::max(0, request.parameters["startIndex"].toInt());
  const int size = std::max(0, request.parameters["pageSize"].toInt());
  return Value::object(
      {{"totalItems", records.size()}, {"leaderboard", Value::list(records.mid(from, size))}});
}

Value levelLeaderboard(const Request& request) { return leaderboard(request, "level"); }
Value chipsLeaderboard(const Request& request) { return leaderboard(request, "chips"); }

}  // namespace

Methods tableMethods() {
  return {{"getCubes_V2", cubes},
          {"enterCube", enterCube},
          {"enterLobby", enterLobby},
          {"getPlayersCount", playersCount},
          {"getGlobalLevelLeaderboard", levelLeaderboard},
          {"getGlobalChipsLeaderboard", chipsLeaderboard},
          {"unlockTable", unlockTable}};
}

}  // namespace localserver
