/*
 * Turns a request for a premium package into a payment that the Core takes, together with the
 * actions that credit the player afterwards. BuyPremiumPackageCommand reads the package and the
 * two callbacks from the notification's body and packs them into one payment object.
 * QuickBuyCommand does not pay by itself: it replaces the callbacks and sends the request on under
 * the other name.
 */
#include "client/main/BuyPremiumPackageCommand.h"

#include "client/common/Session.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/core/CoreNotifications.h"
#include "client/core/model/payments/GooglePayData.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/AddResourcesAction.h"
#include "client/main/MainNotifications.h"
#include "devlibs/devlib/actions/SimpleActions.h"

namespace der2::main {

using common::model::premium::PremiumPackageVO;
using core::model::payments::GooglePayData;
using devlib::actions::ActionsSequenceBlock;
using devlib::actions::CallFunctionAction;

Ref<ActionsSequenceBlock> BuyPremiumPackageCommand::creditActions(std::int64_t coins,
                                                                  std::int64_t chips) {
  const auto actions = make<ActionsSequenceBlock>();
  actions->pushAction(make<AddResourcesAction>(coins, chips));
  actions->pushAction(make<CallFunctionAction>(callback(
      [] { IMVCActor::sendAndRouteFromCore(lobby::LobbyNotifications::RELOAD_MENU_TILES); })));
  return actions;
}

void BuyPremiumPackageCommand::execute(const platform::Notification& notification) {
  const Value& purchase = notification.body();
  const auto package = purchase["premiumPackage"].as<PremiumPackageVO>();
  // A body without a package ends here, and neither callback is called.
  if (!package) return;
  // The caller's callback is pushed last, so in the sequence it comes after the new balance and
  // the reloading of the tiles.
  const auto actions = creditActions(package->coins(), package->chips());
  if (const platform::Callback bought = purchase["callback"].toCallback())
    actions->pushAction(make<CallFunctionAction>(bought));
  const auto onCancel = make<CallFunctionAction>(purchase["onCancel"].toCallback());
  routeNotification(core::CoreNotifications::PAY,
                    make<GooglePayData>(package->googleId, package->id, package->quantity,
                                        package->getUSDPrice(), nullptr, actions, onCancel));
}

// As after a visit to the shop, the callback comes once no dialog is open, whether or not the
// player has bought anything.
void QuickBuyCommand::execute(const platform::Notification& notification) {
  // A copy, because two keys are overwritten below and the sender's own object must stay as it
  // was.
  const Value purchase = notification.body().copy();
  const Value ended = session()->popupManager()->thenWhenFree(purchase["callback"].toCallback());
  // Both outcomes get the same wrapped callback, so the alert's sender goes on after a purchase
  // and after a cancellation alike.
  purchase.set("callback", ended);
  purchase.set("onCancel", ended);
  sendAndRoute(MainNotifications::BUY_PREMIUM_PACKAGE, purchase);
}

}  // namespace der2::main
