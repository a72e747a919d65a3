/*
 * Adds both amounts if a wallet exists, and finishes in either case.
 */
#include "client/main/AddResourcesAction.h"

#include "client/main/WalletProxy.h"

namespace der2::main {

void AddResourcesAction::execute() {
  if (WalletProxy* wallet = WalletProxy::current()) wallet->add(coins_, chips_);
  actionFinished();
}

}  // namespace der2::main
