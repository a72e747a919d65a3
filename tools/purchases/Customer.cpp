/*
 * Runs the real game against a local server in one process, buys through the game's own
 * notification, and compares the account with the payments that the store recorded. A purchase
 * sets up the faults, sends the order, lets some messages pass and then strikes. The check starts
 * the game anew, waits until the sums agree, and resets them for the next round. Server, game and
 * driver can be destroyed and rebuilt at any moment, while the phone, the folders and the server's
 * options live on.
 */
#include "tools/purchases/Customer.h"

#include "client/Document.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/main/MainNotifications.h"
#include "client/setting/GameSettings.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "platform/Error.h"
#include "tools/driver/Killed.h"

using der2::common::IMVCActor;
using der2::common::model::premium::PremiumProxy;
using platform::Value;

namespace {

constexpr int kChips = 1000;
constexpr int kCoins = 50;

}  // namespace

Customer::Customer() {
  serverOptions_.world.accounts = serverFolder_.filePath("accounts.json");
  // Each line of the server's log counts as a message in messages(), which decides when a blow
  // falls. The text is kept for checkLogs.
  serverOptions_.log = [this](const QString& line) {
    ++serverLines_;
    serverLog_ += line;
  };
  startServer();
  startGame();
  follow({"tap text \"GUEST LOGIN\"", "wait notification lobbyReady within 20",
          "wait id tutorial_next_button within 20", "send showTutorial to Core"});
  // account() takes the last account on the server, so the guest must have logged in by now.
  resetBalance();
}

// Starts the server, always at the same address.
void Customer::startServer() {
  server_.emplace(serverOptions_);
  const QString address = server_->address();
  qputenv("DER2_SERVER", address.toUtf8());
  // The ports of this start go into the options for the next one. From "host:5001:5002" they are
  // 5001 for the lobby and 5002 for the web.
  serverOptions_.lobbyPort = address.section(u':', 1, 1).toUShort();
  serverOptions_.webPort = address.section(u':', 2, 2).toUShort();
}

void Customer::startGame() {
  driver::killed(phoneFolder_.path(), [this] {
    // The driver was built on the game, so it goes first. At the first start both are empty, and
    // the resets do nothing.
    driver_.reset();
    game_.reset();
  });
  platform::Runtime::Options options;
  options.storage = phoneFolder_.path();
  options.log = gameLog_;
  options.steppedClock = true;
  options.waitsForLines = false;
  game_.emplace(options);
  // Each new game gets the same phone, so what the store has recorded outlasts a killed game.
  phone_.plugInto(game_->services());
  driver_.emplace(*game_);
  game_->setDocument(der2::createDocument());
}

void Customer::follow(const QStringList& steps) {
  for (const QString& step : steps) driver::parseStep(1, step).run(*driver_);
}

void Customer::resetBalance() {
  account().chips = kChips;
  account().coins = kCoins;
  server_->world().accounts.changed();
  server_->world().accounts.save();
  // check() adds these payments to the starting balance, so the two must be reset together. A
  // payment left here would be expected a second time.
  phone_.store->payments.clear();
}

void Customer::buy(const QString& packageId, const Trouble& trouble, int moment, double seconds) {
  reloadPackages();
  phone_.store->outcome = trouble.store;
  if (*trouble.fault) server_->faults().add(trouble.fault);
  order(packageId);
  // The count starts after the order has been sent, so messages sent during that call are not
  // included. With a moment of 0 the blow falls at once.
  game_->stepUntil([this, end = messages() + moment] { return messages() >= end; }, 100);
  strike(packageId, trouble.blow);
  game_->step(1000 * seconds);
  // The trouble ends here, so that the check and the next purchase meet a store and a server that
  // work.
  server_->faults().clear();
  phone_.store->outcome = "succeeds";
}

// Loading the packages again ends the wait for an earlier purchase, so the player can buy again.
void Customer::reloadPackages() {
  PremiumProxy::current()->getPremiumPackages(false);
  game_->step(10);
}

void Customer::order(const QString& packageId) {
  IMVCActor::getFacade("Main")->sendNotification(
      der2::main::MainNotifications::BUY_PREMIUM_PACKAGE,
      Value::object({{"premiumPackage", PremiumProxy::current()->getPackageById(packageId)}}));
}

void Customer::strike(const QString& packageId, Trouble::Blow blow) {
  using enum Trouble::Blow;
  if (blow == GameKilled) {
    startGame();
  } else if (blow == ServerKilled) {
    driver::killed(serverFolder_.path(), [this] { server_.reset(); });
    startServer();
  } else if (blow != None) {
    reloadPackages();
    // "5" is in neither list of packages in main.cpp, so it differs from the package just bought.
    if (blow != Reload) order(blow == BuysSame ? packageId : "5");
  }
}

void Customer::check() {
  startGame();
  std::int64_t chips = kChips;
  std::int64_t coins = kCoins;
  const Value& store = server_->world().data("store");
  const QList<Value> packages = store["premiumPackages"].items() << store["quickDeposit"];
  // Two payments for a package of 500 chips make 1000 + 2 * 500 = 2000. A lost booking leaves the
  // account below that, a double one above.
  for (const QString& product : phone_.store->payments) {
    for (const Value& package : packages) {
      if (package["googleid"].toText() != product) continue;
      chips += package["chips"].toInt();
      coins += package["coins"].toInt();
    }
  }
  // Several payments may still be on their way.
  const auto isSettled = [&] {
    return account().chips == chips && account().coins == coins &&
           phone_.store->unconsumed().isEmpty();
  };
  game_->stepUntil(isSettled, 90'000);
  for (const std::int64_t balance : {chips, coins}) {
    using dorvanuke::utils::StringUtil;
    follow({"wait text \"" + StringUtil::addComas(QString::number(balance)) + "\" within 90"});
  }
  // Compared again after the wait for the screen, because a second booking may arrive after the
  // sums first agreed.
  if (account().chips != chips || account().coins != coins)
    throw platform::Error("The server's balance differs from what was paid for.");
  if (!phone_.store->unconsumed().isEmpty())
    throw platform::Error("The store still waits for the game.");
  checkLogs();
  resetBalance();
}

void Customer::checkLogs() {
  QFile log(gameLog_);
  if (!log.open(QIODevice::ReadWrite)) throw platform::Error("The game has no log.");
  // Both logs are emptied as they are read, so each check searches only what was written since the
  // one before.
  const QString lines = std::exchange(serverLog_, {}) + QString::fromUtf8(log.readAll());
  log.resize(0);
  for (const QString& secret : {QString("receipt of"), QString("signature of"),
                                der2::setting::GameSettings::uniqueDeviceId()}) {
    if (lines.contains(secret)) throw platform::Error("A log contains \"" + secret + "\".");
  }
}
