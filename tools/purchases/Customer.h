#pragma once

#include <QTemporaryDir>
#include <optional>

#include "localserver/Server.h"
#include "tools/driver/Steps.h"

// What goes wrong while somebody buys.
struct Trouble {
  enum class Blow { None, GameKilled, ServerKilled, Reload, BuysSame, BuysOther };

  const char* name;
  // The outcome of the phone's store, and a rule for the server's faults.
  const char* store = "succeeds";
  const char* fault = "";
  Blow blow = Blow::None;
};

// A guest who plays the real game on his phone, against a server of his own, over as many starts as
// it takes.
class Customer {
 public:
  Customer();

  // Buys a package. The trouble's `blow` comes after `moment` messages between game, store and
  // server; then the game goes on for some seconds.
  void buy(const QString& packageId, const Trouble& trouble, int moment, double seconds);
  // Starts the game once more. Throws an `Error` unless all that was paid is booked once, the store
  // holds nothing back, and the screen shows the new balance.
  void check();

 private:
  void startServer();
  void startGame();
  void reloadPackages();
  void order(const QString& packageId);
  void strike(const QString& packageId, Trouble::Blow blow);
  void follow(const QStringList& steps);
  void resetBalance();
  // Throws an `Error` if a log contains a receipt or the device's id.
  void checkLogs();
  localserver::Account& account() { return *server_->world().accounts.all().last(); }
  qsizetype messages() const { return serverLines_ + phone_.store->calls.size(); }

  const QTemporaryDir phoneFolder_;
  const QTemporaryDir serverFolder_;
  const QTemporaryDir logFolder_;
  const QString gameLog_ = logFolder_.filePath("game.log");
  const simulated::Phone phone_;
  localserver::Server::Options serverOptions_;
  qsizetype serverLines_ = 0;
  QString serverLog_;
  std::optional<localserver::Server> server_;
  std::optional<platform::Runtime> game_;
  std::optional<driver::Driver> driver_;
};
