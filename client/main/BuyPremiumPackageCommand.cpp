#include "client/main/BuyPremiumPackageCommand.h"

#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/core/CoreNotifications.h"
#include "client/core/model/payments/GooglePayData.h"
#include "client/main/AddResourcesAction.h"
#include "client/main/MainNotifications.h"
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"
#include "devlibs/devlib/actions/SimpleActions.h"

namespace der2::main {

using common::model::premium::PremiumPackageVO;
using core::model::payments::GooglePayData;
using devlib::actions::ActionsSequenceBlock;
using devlib::actions::CallFunctionAction;

void BuyPremiumPackageCommand::execute(const platform::Notification& notification) {
  const auto package = notification.body()["premiumPackage"].as<PremiumPackageVO>();
  if (!package) return;
  const auto actions = make<ActionsSequenceBlock>();
  actions->pushAction(make<AddResourcesAction>(package->coins(), package->chips()));
  actions->pushAction(make<CallFunctionAction>(
      callback([] { IMVCActor::sendAndRouteFromCore("reloadMenuTiles"); })));
  if (const platform::Callback bought = notification.body()["callback"].toCallback())
    actions->pushAction(make<CallFunctionAction>(bought));
  routeNotification(core::CoreNotifications::PAY,
                    make<GooglePayData>(package->googleId, package->id, package->quantity,
                                        package->getUSDPrice(), nullptr, actions));
}

void QuickBuyCommand::execute(const platform::Notification& notification) {
  sendAndRoute(MainNotifications::BUY_PREMIUM_PACKAGE, notification.body());
}

}  // namespace der2::main
