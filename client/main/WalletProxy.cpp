#include "client/main/WalletProxy.h"

#include "client/common/Session.h"
#include "client/common/StoredNames.h"
#include "client/core/OwedRewards.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/rest/LobbyServerRequest.h"

namespace der2::main {

using common::amountOf;
using rest::LastingRequest;

namespace {
// The player's tickets that have no answer yet, from all runs.
const common::StoredNames kUnanswered("unansweredTickets");
}  // namespace

WalletProxy* WalletProxy::current() {
  const platform::Facade* core = getFacade("Main");
  return core ? core->retrieveProxy<WalletProxy>(NAME).get() : nullptr;
}

// The balances.

std::int64_t WalletProxy::chips() const {
  return session() && session()->player ? session()->player->chips : 0;
}

std::int64_t WalletProxy::coins() const {
  return session() && session()->player ? session()->player->coins : 0;
}

void WalletProxy::add(std::int64_t coins, std::int64_t chips) {
  if (!session() || !session()->player || (coins == 0 && chips == 0)) return;
  session()->player->addResources(coins, chips);
  sendAndRoute(UPDATE_RESOURCES);
}

void WalletProxy::take(const Value& balance) {
  const auto named = [&](const char* name, std::int64_t present) {
    return balance[name].isNone() ? present : amountOf(balance[name]);
  };
  setValues(named("coins", coins()), named("chips", chips()));
}

void WalletProxy::setValues(std::int64_t coins, std::int64_t chips) {
  if (!session() || !session()->player) return;
  common::PlayerVO& player = *session()->player;
  if (player.coins == coins && player.chips == chips) return;
  player.coins = coins;
  player.chips = chips;
  sendAndRoute(UPDATE_RESOURCES);
}

// Tickets.

void WalletProxy::keepTicket(const QString& ticket) {
  if (!ticket.isEmpty()) kUnanswered.add(ticket);
}

void WalletProxy::commitAgain() {
  for (const QString& ticket : kUnanswered.all()) commitTicket(ticket);
}

void WalletProxy::commitTicket(const QString& ticket) {
  if (ticket.isEmpty()) return askForBalance();
  if (isCollected(ticket)) return;
  keepTicket(ticket);
  collected_ += ownName(ticket);
  const auto committed = [this, ticket](const Value& balance) {
    kUnanswered.remove(ticket);
    take(balance);
    // Answers may arrive out of order, so the tiles bring the final balance.
    if (isSettled()) askForBalance();
  };
  // The dialog that offered the ticket has closed, so all that is left is to tell the player.
  const auto refused = [this, ticket] {
    kUnanswered.remove(ticket);
    collected_.remove(ownName(ticket));
    core::OwedRewards::tellRefusal();
  };
  sendRequest(make<LastingRequest>("commitTicket", callback(this, committed),
                                   Value::object({{"ticket", ticket}}), callback(this, refused),
                                   LastingRequest::ANY_ERROR));
}

bool WalletProxy::isSettled() const { return kUnanswered.all().isEmpty(); }

// A player at a table gets the balance when he returns to the lobby.
void WalletProxy::askForBalance() {
  if (!session()->playing) sendAndRoute(lobby::LobbyNotifications::RELOAD_MENU_TILES);
}

QString WalletProxy::ownName(const QString& ticket) { return session()->userId() + u' ' + ticket; }

}  // namespace der2::main
