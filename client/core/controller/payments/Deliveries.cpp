#include "client/core/controller/payments/Deliveries.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/model/payments/OpenOrders.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestWebSocketProxy.h"
#include "client/tools/AndroidPurchaseManager.h"

namespace der2::core::controller::payments {

using common::model::premium::PremiumProxy;
using model::payments::OpenOrders;
using tools::AndroidPurchaseManager;

namespace {
constexpr double kNextTry = 30000;  // milliseconds
constexpr int kMostBreaks = 3;
}  // namespace

Deliveries::Deliveries() : AbstractMediator(NAME) {
  respond("menuCubesLoaded", &Deliveries::receiveOthers);
  respond(rest::RestWebSocketProxy::REST_CONNECTED, &Deliveries::receiveAgain);
  respond(CoreNotifications::PLACE_CHANGED, &Deliveries::receiveAgain);
}

// Waits for the lobby: payments of earlier runs arrive before there is a player to credit.
void Deliveries::receiveOthers() {
  AndroidPurchaseManager::getInstance().setReceiver(callback(this, &Deliveries::receive));
}

void Deliveries::receiveAgain() {
  for (const Value& payment : std::exchange(waiting_, {})) receive(payment);
}

void Deliveries::bring(const Value& payment, const Callback& onEnd) {
  const OpenOrders::Order order = OpenOrders::orderOf(payment);
  if (order.isForeign) {
    waiting_ += payment;
    return AndroidPurchaseManager::getInstance().putOff(payment);
  }
  session()->isFTD = false;
  if (!order.id.isEmpty()) return confirm(payment, order.id, onEnd);
  // This device has no order for the payment, for example because it was made on another device.
  const auto placed = [this, payment, onEnd](const Value& order) {
    const QString newId = order["orderId"].toText(QString());
    OpenOrders::keep(payment["transactionId"].toText(), newId);
    confirm(payment, newId, onEnd);
  };
  PremiumProxy::current()->placeGoogleOrder(payment["productID"].toText(), nullptr,
                                            callback(this, placed), whenFailed(payment, onEnd),
                                            rest::LobbyServerRequest::ANY_ERROR);
}

void Deliveries::confirm(const Value& payment, const QString& orderId, const Callback& onEnd) {
  const auto booked = [payment, onEnd] {
    if (onEnd)
      onEnd(true);
    else
      sendAndRouteFromCore("reloadMenuTiles");
    const auto settled = [payment] { OpenOrders::drop(payment["transactionId"].toText()); };
    AndroidPurchaseManager::getInstance().consume(payment, callback(settled));
    sendAndRouteFromCore(CoreNotifications::CHECK_ALERT);
  };
  PremiumProxy::current()->googleOrderStatus(orderId, payment, callback(this, booked),
                                             whenFailed(payment, onEnd));
}

// The alert mentions no error, or the player might pay again.
Deliveries::Callback Deliveries::whenFailed(const Value& payment, const Callback& onEnd) {
  return callback(this, [this, payment, onEnd](const Value& fault) {
    // The server does not know the order: the next try places a new one.
    if (fault["error"].toText() == "BadRequest")
      OpenOrders::keep(payment["transactionId"].toText(), QString());
    AndroidPurchaseManager::getInstance().putOff(payment);
    // The server may hang up at the same payment each time. It then makes way for other requests.
    if (rest::LobbyServerRequest::isRefusal(fault) || ++breaks_ >= kMostBreaks)
      platform::after(kNextTry, callback(this, &Deliveries::receive), {payment});
    else
      waiting_ += payment;
    if (!onEnd) return;
    const auto alert = make<common::AlertFeedVO>(localization()->getText("Alert_PurchaseSafe"));
    alert->holds = [payment] { return AndroidPurchaseManager::getInstance().isOpen(payment); };
    coreFacade()->routeNotification(CoreNotifications::SHOW_ALERT, alert);
    onEnd(false);
  });
}

}  // namespace der2::core::controller::payments
