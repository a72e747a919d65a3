#include "client/main/WalletProxy.h"

#include "client/common/AbstractCommand.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StoredNames.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestWebSocketProxy.h"

namespace der2::main {

using common::amountOf;
using rest::LobbyServerRequest;

namespace {

// The player's tickets that have no answer yet, from all runs.
const common::StoredNames kUnanswered("unansweredTickets");

class CommitUnansweredCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification&) override {
    if (WalletProxy* wallet = WalletProxy::current()) wallet->commitUnanswered();
  }
};

}  // namespace

WalletProxy* WalletProxy::current() {
  const platform::Facade* core = getFacade("Main");
  return core ? core->retrieveProxy<WalletProxy>(NAME).get() : nullptr;
}

void WalletProxy::onRegister() {
  facade()->registerCommand<CommitUnansweredCommand>(rest::RestWebSocketProxy::REST_CONNECTED);
  commitUnanswered();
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

void WalletProxy::commitTicket(const QString& ticket) {
  if (ticket.isEmpty()) return askForBalance();
  // `commitUnanswered` may have sent it already.
  if (isCollected(ticket)) return;
  keepTicket(ticket);
  send(ticket);
}

// A player at a table gets the balance when he returns to the lobby.
void WalletProxy::askForBalance() {
  if (!session()->playing) sendAndRoute(lobby::LobbyNotifications::RELOAD_MENU_TILES);
}

void WalletProxy::commitUnanswered() {
  for (const QString& ticket : kUnanswered.all()) {
    if (!sent_.contains(ticket)) send(ticket);
  }
}

bool WalletProxy::isSettled() const { return kUnanswered.all().isEmpty(); }

void WalletProxy::send(const QString& ticket) {
  sent_ += ticket;
  collected_ += ownName(ticket);
  const auto committed = [this, ticket](const Value& balance) {
    forget(ticket);
    take(balance);
    // Answers may arrive out of order, so the tiles bring the final balance.
    if (sent_.isEmpty()) askForBalance();
  };
  const auto failed = [this, ticket](const Value& fault) {
    sent_.removeOne(ticket);
    if (LobbyServerRequest::isRefusal(fault)) refuse(ticket);
  };
  sendRequest(make<LobbyServerRequest>("commitTicket", callback(this, committed),
                                       Value::object({{"ticket", ticket}}), callback(this, failed),
                                       LobbyServerRequest::ANY_ERROR));
}

// The dialog that offered the ticket has closed, so all that is left is to tell the player.
void WalletProxy::refuse(const QString& ticket) {
  forget(ticket);
  collected_.remove(ownName(ticket));
  coreFacade()->routeNotification(
      core::CoreNotifications::SHOW_ALERT,
      make<common::AlertFeedVO>(localization()->getText("Alert_RewardRefused")));
}

QString WalletProxy::ownName(const QString& ticket) { return session()->userId() + u' ' + ticket; }

void WalletProxy::forget(const QString& ticket) {
  sent_.removeOne(ticket);
  kUnanswered.remove(ticket);
}

}  // namespace der2::main
