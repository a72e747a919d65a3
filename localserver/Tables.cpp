/*
 * Decides which tables a player may enter, recommends tables, and builds the records and bonus
 * offers for the client. Prices are multiples of a table's unit, and access depends on the level
 * or on tables opened singly. A bonus takes two steps: `giveTableBonuses` stores a ticket marked
 * with the table's id, and `tableBonusWindows` later finds the ticket by that mark and turns it
 * into a window. The lists are read from the world's data, so a change there applies to all these
 * functions.
 */
#include "localserver/Tables.h"

namespace localserver {

namespace {

int unitOf(const Value& table) { return table["unit"].toInt(); }

Value firstLocked(const World& world, const Account& player) {
  for (const Value& table : world.data("tables")["tables"].items()) {
    if (table["ready"].toFlag() && !isOpen(player, table)) return table;
  }
  return {};
}

}  // namespace

// For a unit of 10: 1000 chips to sit down, 3000 to be recommended, 440 to be dealt in (5 + 39
// units) and 1050 as the minimum shown.
int minimumChips(const Value& table) { return kMinimumUnits * unitOf(table); }

int easyChips(const Value& table) { return 3 * minimumChips(table); }

int chipsForGame(const Value& table) { return (kAnteUnits + kWorstLoss) * unitOf(table); }

int shownMinimum(const Value& table) { return (kMinimumUnits + kAnteUnits) * unitOf(table); }

double hesitationAt(const Value& table) { return table["hesitation"].toInt() / 100.0; }

Value tableById(const World& world, int id) {
  // The practice table is stored outside the list, so the loops over "tables" never recommend,
  // lock or reward it.
  if (id == 0) return world.data("tables")["practice"];
  for (const Value& table : world.data("tables")["tables"].items()) {
    if (table["id"].toInt() == id) return table;
  }
  return {};
}

Value bestTable(const World& world, const Account& player) {
  Value best;
  for (const Value& table : world.data("tables")["tables"].items()) {
    if (!isOpen(player, table) || !canAfford(player, table)) continue;
    const bool easily = player.chips >= easyChips(table);
    // The first affordable table is the fallback; a later one replaces it only if it is easy and
    // has a larger unit. With 2000 chips and open tables of units 1, 5 and 10, the result is 5:
    // the last is affordable at 1000, but easy only from 3000.
    if (best.isAbsent() || (easily && unitOf(table) > unitOf(best))) best = table;
  }
  return best;
}

Value nextTable(const World& world, const Account& player, const Value& table) {
  Value next;
  for (const Value& other : world.data("tables")["tables"].items()) {
    if (!isOpen(player, other) || unitOf(other) <= unitOf(table)) continue;
    if (next.isAbsent() || unitOf(other) < unitOf(next)) next = other;
  }
  return next;
}

bool isOpen(const Account& player, const Value& table) {
  const QList<Value> opened = player.openedTables.items();
  // A table that is not ready stays shut even if the player has opened it. Otherwise either the
  // level or the opened list is enough.
  return table["ready"].toFlag() &&
         (player.level() >= table["minLevel"].toInt() || opened.contains(table["id"]));
}

bool canAfford(const Account& player, const Value& table) {
  return player.chips >= minimumChips(table);
}

Value tableRecord(const World& world, const Account& player, const Value& table) {
  const int id = table["id"].toInt();
  const int unit = unitOf(table);
  const bool first = firstLocked(world, player)["id"] == table["id"];
  // Copied because the record is changed below, and the table belongs to the data that all players
  // share.
  const Value record = table.copy();
  record.remove(u"hesitation");
  const auto add = [&](const char* key, const Value& value) { record.set(key, value); };
  add("cubeId", "2");
  add("tableId", id);
  add("title", QString("Table_%1_Title").arg(id));
  add("subtitle", QString("Table_%1_Subtitle").arg(id));
  add("ante", kAnteUnits * unit);
  add("minChips", minimumChips(table));
  add("players", 4);
  add("speed", 1);
  add("locked", table["ready"].toFlag() && !isOpen(player, table));
  add("firstLocked", first);
  // Only the first locked table in the data's order can be bought, however many coins the player
  // has.
  add("canUnlockByFenniks", first && player.coins >= table["fenniksToUnlock"].toInt());
  add("affordable", canAfford(player, table));
  add("avatarPath", QString("{static}/tables/king_%1.png").arg(id));
  // A table without a picture of its own shows the default one.
  add("backgroundPath", QString("{static}/assets/tables/backgrounds/der2_table_%1.jpg").arg(id));
  add("unlockCharacterAssetPath", QString("{static}/tables/unlock_%1.png").arg(id));
  add("shareAsset", "{static}/share/table.png");
  add("chips", world.data("rewards")["tableBonusUnits"].toInt() * unit);
  add("coins", 0);
  return record;
}

Value tableRecords(const World& world, const Account& player) {
  const Value records = Value::list();
  for (const Value& table : world.data("tables")["tables"].items()) {
    records.append(tableRecord(world, player, table));
  }
  return records;
}

void giveTableBonuses(World& world, Account& player, int levelBefore) {
  for (const Value& table : world.data("tables")["tables"].items()) {
    const int level = table["minLevel"].toInt();
    // Going from level 3 to 5 rewards tables with a `minLevel` of 4 or 5. Tables opened before by
    // other means are skipped below.
    if (level <= levelBefore || level > player.level() || !table["ready"].toFlag()) continue;
    if (player.openedTables.items().contains(table["id"])) continue;
    const int chips = tableRecord(world, player, table)["chips"].toInt();
    player.tickets[world.giveTicket(player, chips, 0)].set("table", table["id"]);
  }
}

QList<Value> tableBonusWindows(const World& world, const Account& player, bool all) {
  QList<Value> windows;
  for (const QString& id : player.tickets.keys()) {
    const Value& ticket = player.tickets[id];
    if (!ticket.has(u"table") || (ticket["told"].toFlag() && !all)) continue;
    // Marks the player's own ticket, although the account is const here. Later calls without `all`
    // then skip it.
    ticket.set("told", true);
    const Value record = tableRecord(world, player, tableById(world, ticket["table"].toInt()));
    record.set("ticket", id);
    windows += window("UNLOCKED_TABLE",
                      Value::object({{"newAvailableTableDefinition", record}, {"ticket", id}}));
  }
  return windows;
}

}  // namespace localserver
