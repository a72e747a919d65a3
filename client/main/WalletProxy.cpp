#include "client/main/WalletProxy.h"

#include "client/common/Session.h"

namespace der2::main {

WalletProxy* WalletProxy::current() {
  const platform::Facade* core = getFacade("Main");
  return core ? core->retrieveProxy<WalletProxy>(NAME).get() : nullptr;
}

void WalletProxy::set(std::int64_t coins, std::int64_t chips) {
  if (!session() || !session()->player) return;
  common::PlayerVO& player = *session()->player;
  if (player.coins == coins && player.chips == chips) return;
  player.coins = coins;
  player.chips = chips;
  sendAndRoute(UPDATE_RESOURCES);
}

void WalletProxy::pay(std::int64_t coins, std::int64_t chips) {
  if (!session() || !session()->player) return;
  set(session()->player->coins - coins, session()->player->chips - chips);
}

}  // namespace der2::main
