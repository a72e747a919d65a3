/*
 * Connects the pay notifications to their commands and runs a purchase in the phone's store. The
 * order is placed with the lobby server first, then the store takes the payment, and Deliveries
 * reports it to the server. An order is stored on the device before the store is asked, and
 * dropped again if the store refuses or reports an error. The outcome reaches the purchase's own
 * actions through end().
 */
#include "client/core/controller/payments/PaymentCommands.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/controller/payments/Deliveries.h"
#include "client/core/controller/payments/FacebookPayCommand.h"
#include "client/core/model/payments/OpenOrders.h"
#include "client/social/FacebookNotifications.h"
#include "client/tools/AndroidPurchaseManager.h"

namespace der2::core::controller::payments {

using common::model::premium::PremiumProxy;
using model::payments::GooglePayData;
using model::payments::OpenOrders;
using social::FacebookNotifications;
using tools::AndroidPurchaseManager;

void InitPaymentsCommand::execute(const platform::Notification&) {
  facade()->registerCommand<GooglePayCommand>(CoreNotifications::PAY);
  facade()->registerCommand<FacebookPayCommand>(FacebookNotifications::FB_PAY);
  facade()->registerCommand<FacebookPayCommand>(FacebookNotifications::FB_NEW_PAY);
  // GooglePayCommand fetches this mediator by name when a payment arrives, so it has to be
  // registered before the first purchase.
  facade()->registerMediator(make<Deliveries>());
}

void GooglePayCommand::execute(const platform::Notification& notification) {
  data_ = notification.body().as<GooglePayData>();
  // All other payments go to the social network.
  if (!data_) return sendNotification(FacebookNotifications::FB_PAY, notification.body());
  AndroidPurchaseManager& store = AndroidPurchaseManager::getInstance();
  if (store.isPaying())
    return refuse("Alert_PurchaseOpen",
                  [] { return AndroidPurchaseManager::getInstance().isPaying(); });
  // A second tap while the order is being placed.
  if (store.isBuying()) return end(false);
  // Stays set until the server answers. Both the answer and the fault clear it, or later purchases
  // would be held up.
  store.setOrdering(true);
  const auto ordered = [this, isHere = session()->here()](const Value& order) {
    // Cleared before the check of the place, so that a player who has left can still buy
    // elsewhere.
    AndroidPurchaseManager::getInstance().setOrdering(false);
    // The player has gone elsewhere.
    if (!isHere()) return end(false);
    // A player who has left never reaches this line, so the store's dialog doesn't open over
    // another place.
    pay(order);
  };
  PremiumProxy::current()->placeGoogleOrder(data_->googleItemId, data_->hash,
                                            callback(this, ordered),
                                            callback(this, &GooglePayCommand::handleFault));
}

void GooglePayCommand::pay(const Value& order) {
  orderId_ = order["orderId"].toText(QString());
  // Stored under the product's id, since there is no transaction yet. When the payment arrives,
  // OpenOrders::orderOf looks for its transaction first, then for this product, and so finds the
  // order even after a restart.
  OpenOrders::keep(data_->googleItemId, orderId_);
  if (AndroidPurchaseManager::getInstance().purchase(
          data_->googleItemId, callback(this, &GooglePayCommand::googleOrderStatushandler),
          callback(this, &GooglePayCommand::googleErrorStatushandler)))
    return;
  // The store did not start the purchase, so no payment will come for this order.
  OpenOrders::drop(data_->googleItemId);
  refuse("Alert_NotAvailable");
}

void GooglePayCommand::refuse(const QString& reasonId, const std::function<bool()>& holds) {
  const auto alert = make<common::AlertFeedVO>(localization()->getText(reasonId));
  alert->holds = holds;
  coreFacade()->routeNotification(CoreNotifications::SHOW_ALERT, alert);
  end(false);
}

void GooglePayCommand::handleFault() {
  AndroidPurchaseManager::getInstance().setOrdering(false);
  end(false);
}

void GooglePayCommand::googleOrderStatushandler(const Value& payment) {
  // Deliveries answers false after a failed attempt, but keeps the payment and tries again. The
  // cancel action may therefore run for a payment that is booked later.
  facade()
      ->retrieveMediator<Deliveries>(Deliveries::NAME)
      ->bring(payment, callback(this, &GooglePayCommand::end));
}

void GooglePayCommand::googleErrorStatushandler(const Value& error) {
  OpenOrders::drop(data_->googleItemId);
  // The server hears of errors only, not of a player who changed his mind. The order is dropped in
  // both cases.
  if (!error["cancel"].toFlag()) PremiumProxy::current()->googleOrderError(error, orderId_);
  end(false);
}

void GooglePayCommand::end(bool isBooked) { data_->callback(isBooked); }

}  // namespace der2::core::controller::payments
