#include "client/main/PropertyActions.h"

#include "client/main/AddResourcesAction.h"
#include "client/main/WalletProxy.h"
#include "client/rest/LobbyServerResponse.h"

namespace der2::main {

using devlib::actions::IAction;
using rest::LobbyServerResponse;

namespace {

// The balance as the server knows it.
class UpdateWalletAction : public common::actions::Der2Action {
 public:
  explicit UpdateWalletAction(const Value& wallet)
      : chips_(wallet["chips"].toInt64()), coins_(wallet["coins"].toInt64()) {}
  void execute() override {
    if (WalletProxy* wallet = WalletProxy::current()) wallet->setValues(coins_, chips_);
    actionFinished();
  }

 private:
  std::int64_t chips_;
  std::int64_t coins_;
};

class DisplayRewardAction : public main::AddResourcesAction {
 public:
  explicit DisplayRewardAction(const Value& reward)
      : AddResourcesAction(reward["coins"].toInt64(), reward["chips"].toInt64()) {}
};

class HandleConversionAction : public common::actions::Der2Action {
 public:
  explicit HandleConversionAction(const Value& /*conversions*/) {}
  void execute() override { actionFinished(); }
};

template <class Action>
rest::PropertyAction maker() {
  return [](const Value& value) { return Ref<IAction>(make<Action>(value)); };
}

}  // namespace

void registerPropertyActions() {
  LobbyServerResponse::registerPropertyAction("wallet", maker<UpdateWalletAction>());
  LobbyServerResponse::registerPropertyAction("reward", maker<DisplayRewardAction>());
  LobbyServerResponse::registerPropertyAction("conversions", maker<HandleConversionAction>());
}

}  // namespace der2::main
