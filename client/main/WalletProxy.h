#pragma once

#include <QSet>

#include "client/rest/RestableProxy.h"

namespace der2::main {

// The player's chips and coins, which the session's player keeps. Sends "updateResources" when
// either changes. Coins come first everywhere.
class WalletProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("WalletProxy");
  inline static const QString UPDATE_RESOURCES = QStringLiteral("updateResources");

  WalletProxy() : RestableProxy(NAME) {}
  // None before the Main core has started.
  static WalletProxy* current();
  void onRegister() override;

  std::int64_t chips() const;
  std::int64_t coins() const;
  void add(std::int64_t coins, std::int64_t chips);
  void pay(std::int64_t coins, std::int64_t chips) { add(-coins, -chips); }
  void setValues(std::int64_t coins, std::int64_t chips);
  // What the server says of them; what it does not name stays.
  void take(const Value& balance);

  // Collects what a ticket of the server's stands for. When the connection takes the answer away,
  // the ticket goes out again with the next one, also in another run.
  void commitTicket(const QString& ticket);
  void commitUnanswered();
  // The ticket is the player's from now on, but he shall see what it brings before it is collected.
  void keepTicket(const QString& ticket);
  // Whether he has collected it in this run. Who offers it again promises it twice.
  bool isCollected(const QString& ticket) const { return collected_.contains(ownName(ticket)); }
  // Whether nothing that he has won is still on its way to him.
  bool isSettled() const;

 private:
  void send(const QString& ticket);
  void forget(const QString& ticket);
  void refuse(const QString& ticket);
  void askForBalance();
  // Players have tickets of the same name.
  static QString ownName(const QString& ticket);

  // Those that a request is out for.
  QStringList sent_;
  QSet<QString> collected_;
};

}  // namespace der2::main
