/*
 * Takes a purchase through three answers that arrive one after the other: the lobby server's
 * order, the network dialog's result, and the server's reply to that result. The purchase and the
 * order's id are kept in fields meanwhile, because the later steps need them.
 */
#include "client/core/controller/payments/FacebookPayCommand.h"

#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "devlibs/logger/Logger.h"
#include "platform/Numbers.h"

namespace der2::core::controller::payments {

using common::model::premium::PremiumProxy;
using model::payments::FBPayData;

void FacebookPayCommand::execute(const platform::Notification& notification) {
  data_ = notification.body().as<FBPayData>();
  if (!data_) return;
  PremiumProxy::current()->placeFacebookOrder(data_->itemId, data_->hash,
                                              callback(this, &FacebookPayCommand::handleOrder));
}

// A price point takes precedence over a quantity, and a single item sends neither. For a quantity
// of 10 without a price point, the player may choose from 9 to 20.
Value FacebookPayCommand::dialogParams(const FBPayData& data, const Value& order) {
  const Value params = Value::object({{"method", "pay"},
                                      {"action", "purchaseitem"},
                                      {"product", order["productUrl"]},
                                      {"request_id", order["orderId"]}});
  if (!data.pricepoint_id.isEmpty()) {
    params.set("pricepoint_id", data.pricepoint_id);
  } else if (data.quantity > 1) {
    params.set("quantity", data.quantity);
    params.set("quantity_min", platform::toInt(data.quantity * 0.9));
    params.set("quantity_max", data.quantity * 2);
  }
  return params;
}

void FacebookPayCommand::handleOrder(const Value& order) {
  orderId_ = order["orderId"].toText(QString());
  const Value params = dialogParams(*data_, order);
  logger::Logger::getChannel("fb")->logObject(params);
  ui(params, callback(this, &FacebookPayCommand::handleDialog));
}

void FacebookPayCommand::handleDialog(const Value& result) {
  logger::Logger::getChannel("fb")->logObject(result);
  PremiumProxy& store = *PremiumProxy::current();
  // Passes on the dialog's result, not the server's answer, since FBPayData reads the status from
  // it.
  const auto respond = callback(this, [this, result] { data_->callback(result); });
  if (result["status"].toText(QString()) == "completed") {
    // The purchase's success action waits for this request, so it doesn't run as soon as the
    // dialog closes.
    store.facebookOrderStatus(result["signed_request"].toText(QString()), respond);
    session()->isFTD = false;
  } else if (!result["error_code"].isNone()) {
    // The order's id comes from the field that handleOrder has filled.
    store.faceookOrderError(result, orderId_);
    respond();
  }
}

}  // namespace der2::core::controller::payments
