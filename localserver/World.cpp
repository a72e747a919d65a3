/*
 * Loads the JSON tables once at construction and answers from them what the lobby's methods and
 * the rooms ask: settings, packages, ids, the day and new tickets. The order of the members
 * matters, because the texts read the config table and the generator may refer to the seeded one.
 * Ids and random numbers come from that one generator, so with a seed the order of calls decides
 * the results.
 */
#include "localserver/World.h"

#include <QDateTime>
#include <QDir>

#include "platform/Error.h"
#include "platform/Json.h"

namespace localserver {

namespace {

// Reads each JSON file of the directory into a member of that name.
Value readTables(const QDir& directory) {
  const Value tables = Value::object();
  for (const QFileInfo& info : directory.entryInfoList({"*.json"}, QDir::Files)) {
    // The key is the file's name without ".json", so "config.json" becomes data("config").
    tables.set(info.completeBaseName(), platform::json::read(info.filePath()));
  }
  // A missing folder also lists no files and ends here, before anything is built on empty tables.
  if (tables.size() == 0) throw platform::Error("There is no data in " + directory.path());
  return tables;
}

QDateTime local(qint64 now) { return QDateTime::fromMSecsSinceEpoch(now); }

}  // namespace

// Clients see ids from this generator, and must not be able to predict cards and prizes by them.
World::World(Clock& clock, const Options& options, const Log& log)
    : clock(clock),
      accounts(clock, options.accounts, log),
      data_(readTables(QDir(options.data))),
      texts_(options.texts, data("config")),
      seeded_(options.seed),
      random_(seeded_ ? *seeded_ : *QRandomGenerator::system()),
      developers_(options.developers) {}

int World::setting(const char* id) const {
  for (const Value& entry : data("config")["flashConfig"].items()) {
    if (entry["id"].toText() == id) return entry["value"].toInt();
  }
  return 0;
}

QList<Value> World::packages() const {
  const Value& store = data("store");
  return QList<Value>{store["ftdPackage"], store["quickDeposit"]} +
         store["premiumPackages"].items() + store["offeredPackages"].items();
}

Value World::packages(const Value& ids) const {
  QList<Value> found = packages();
  // Filtering keeps the store's order, not that of the ids, and ignores ids that no package has.
  found.removeIf([&](const Value& package) { return !ids.items().contains(package["id"]); });
  return Value::list(found);
}

QString World::newId(const char* prefix) {
  return QString(prefix) + "-" + QString::number(random_.generate64(), 36) +
         QString::number(random_.generate64(), 36);
}

int World::today() const { return static_cast<int>(local(clock.now()).date().toJulianDay()); }

int World::secondsLeftToday() const {
  // At 23:59:30 this is 86400 - 86370 = 30. The integer division drops milliseconds, so the result
  // never falls below 1.
  return 86400 - local(clock.now()).time().msecsSinceStartOfDay() / 1000;
}

QString World::giveTicket(Account& player, int chips, int coins) {
  const QString ticket = newId("ticket");
  player.tickets.set(ticket, Value::object({{"chips", chips}, {"coins", coins}}));
  accounts.changed();
  return ticket;
}

}  // namespace localserver
