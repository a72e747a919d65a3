#include "client/core/controller/payments/Deliveries.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/model/payments/OpenOrders.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/tools/AndroidPurchaseManager.h"

namespace der2::core::controller::payments {

using common::model::premium::PremiumProxy;
using model::payments::OpenOrders;
using tools::AndroidPurchaseManager;

Deliveries::Deliveries() : AbstractMediator(NAME) {
  respond(PremiumProxy::PREMIUM_PACKAGES_LOADED, &Deliveries::receiveOthers);
  respond(rest::RestWebSocketProxy::REST_CONNECTED, &Deliveries::sendAgain);
}

void Deliveries::bring(const Value& payment, const platform::Callback& onBooked) {
  send({payment, onBooked.held(), true});
}

// Payments of earlier runs come before there is a player to credit; with the first packages there
// is one.
void Deliveries::receiveOthers() {
  AndroidPurchaseManager::getInstance().setReceiver(callback(this, &Deliveries::receive));
}

// The reloaded tiles bring the new balance.
void Deliveries::receive(const Value& payment) {
  send({payment, callback([] { sendAndRouteFromCore("reloadMenuTiles"); }), false});
}

void Deliveries::send(const Delivery& delivery) {
  const QString orderId = OpenOrders::orderOf(delivery.payment);
  if (!orderId.isEmpty()) return confirm(delivery, orderId);
  // Bought on another device or by another account, or the storage is lost.
  const auto placed = [this, delivery](const Value& order) {
    const QString newId = order["orderId"].toText(QString());
    OpenOrders::keep(delivery.payment["transactionId"].toText(), newId);
    confirm(delivery, newId);
  };
  PremiumProxy::current()->placeGoogleOrder(delivery.payment["productID"].toText(), nullptr,
                                            callback(this, placed), whenFailed(delivery));
}

void Deliveries::confirm(const Delivery& delivery, const QString& orderId) {
  PremiumProxy::current()->googleOrderStatus(
      orderId, delivery.payment, callback(this, [this, delivery] { handleBooked(delivery); }),
      whenFailed(delivery));
}

void Deliveries::handleBooked(const Delivery& delivery) {
  delivery.onBooked();
  const auto settled = [transaction = delivery.payment["transactionId"].toText()] {
    OpenOrders::drop(transaction);
  };
  AndroidPurchaseManager::getInstance().consume(delivery.payment, callback(settled));
}

// What the server refuses waits for the next start.
platform::Callback Deliveries::whenFailed(const Delivery& delivery) {
  return callback(this, [this, delivery](const Value& fault) {
    AndroidPurchaseManager::getInstance().putOff(delivery.payment);
    if (fault["error"].toText() != "ioError") return;
    cutOff_ += {delivery.payment, delivery.onBooked, false};
    if (!delivery.isAwaited) return;
    coreFacade()->routeNotification(
        CoreNotifications::SHOW_ALERT,
        make<common::AlertFeedVO>(localization()->getText("Alert_PurchaseSafe")));
  });
}

void Deliveries::sendAgain() {
  for (const Delivery& delivery : std::exchange(cutOff_, {})) send(delivery);
}

}  // namespace der2::core::controller::payments
