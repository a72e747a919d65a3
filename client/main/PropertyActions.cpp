/*
 * Ties three keys of a lobby answer to actions. Each registered maker turns the key's value into a
 * new action: "wallet" hands the server's balances to the `WalletProxy`, "reward" passes its coins
 * and chips to `AddResourcesAction`, and "conversions" finishes at once and changes nothing.
 */
#include "client/main/PropertyActions.h"

#include "client/common/PlayerVO.h"
#include "client/main/AddResourcesAction.h"
#include "client/main/WalletProxy.h"
#include "client/rest/LobbyServerResponse.h"

namespace der2::main {

using devlib::actions::IAction;
using rest::LobbyServerResponse;

namespace {

class UpdateWalletAction : public common::actions::Der2Action {
 public:
  explicit UpdateWalletAction(const Value& balance) : balance_(balance) {}
  void execute() override {
    // Before the Main core has started there is no wallet and the balance is dropped. The action
    // still reports its end.
    if (WalletProxy* wallet = WalletProxy::current()) wallet->take(balance_);
    actionFinished();
  }

 private:
  Value balance_;
};

class DisplayRewardAction : public main::AddResourcesAction {
 public:
  explicit DisplayRewardAction(const Value& reward)
      : AddResourcesAction(common::amountOf(reward["coins"]), common::amountOf(reward["chips"])) {}
};

class HandleConversionAction : public common::actions::Der2Action {
 public:
  explicit HandleConversionAction(const Value& /*conversions*/) {}
  void execute() override { actionFinished(); }
};

template <class Action>
rest::PropertyAction maker() {
  // The explicit conversion to `Ref<IAction>` gives every maker the same result type, whichever
  // action it creates.
  return [](const Value& value) { return Ref<IAction>(make<Action>(value)); };
}

}  // namespace

void registerPropertyActions() {
  LobbyServerResponse::registerPropertyAction("wallet", maker<UpdateWalletAction>());
  LobbyServerResponse::registerPropertyAction("reward", maker<DisplayRewardAction>());
  LobbyServerResponse::registerPropertyAction("conversions", maker<HandleConversionAction>());
}

}  // namespace der2::main
