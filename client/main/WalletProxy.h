#pragma once

#include <QSet>

#include "client/rest/RestableProxy.h"

namespace der2::main {

// The player's chips and coins, which are stored in the session's player. Sends "updateResources"
// when either changes. Parameters always begin with the coins.
class WalletProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("WalletProxy");
  inline static const QString UPDATE_RESOURCES = QStringLiteral("updateResources");

  WalletProxy() : RestableProxy(NAME) {}
  // Null until the Main core has started.
  static WalletProxy* current();

  std::int64_t chips() const;
  std::int64_t coins() const;
  void add(std::int64_t coins, std::int64_t chips);
  void pay(std::int64_t coins, std::int64_t chips) { add(-coins, -chips); }
  void setValues(std::int64_t coins, std::int64_t chips);
  // Takes over the server's balances. One that is missing stays as it is.
  void take(const Value& balance);

  // Collects the reward behind a ticket from the server. If the run ends before the answer, the
  // next run asks again. Without a ticket, only refreshes the balance.
  void commitTicket(const QString& ticket);
  // Collects the tickets that earlier runs of this player have left unanswered.
  void commitAgain();
  // Stores a ticket that is collected later, once the player has seen what it brings.
  void keepTicket(const QString& ticket);
  // Whether the player has collected the ticket in this run, so that it must not be offered again.
  bool isCollected(const QString& ticket) const { return collected_.contains(ownName(ticket)); }
  // Whether all of the player's tickets have been answered.
  bool isSettled() const;

 private:
  void askForBalance();
  // The ticket with the player's id, since tickets of different players can have the same name.
  static QString ownName(const QString& ticket);

  QSet<QString> collected_;
};

}  // namespace der2::main
