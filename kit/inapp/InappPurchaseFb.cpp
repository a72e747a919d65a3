/*
 * Sells one item at a time through the pay dialog of the injected connection. The connection must
 * be set before the store is constructed, and `init` must run before a purchase can succeed. Each
 * dialog has its own `Order`, shared with the answer handler. An answer first goes through
 * `notePayment`, which writes a new payment to the journal, and then through `onAnswer`, which
 * ends the purchase.
 */
#include "kit/inapp/InappPurchaseFb.h"

#include "kit/inapp/InappCompletionModule.h"
#include "kit/utils/GUID.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace kit::inapp {

using platform::Value;

platform::Ref<INetworkDialogs>& Global::FACEBOOK_CONNECTION() {
  static platform::PerRun<platform::Ref<INetworkDialogs>> connection;
  return *connection;
}

InappPurchaseFb::InappPurchaseFb() : InappPurchase(InAppEnum::FACEBOOK_COINS) {
  if (Global::FACEBOOK_CONNECTION()) return;
  throw platform::Error(
      "Cant use InappModule for web without injecting Facebook Module. please make sure you pass "
      "InappPurchase and FacebookConnection to Brislo.init()");
}

void InappPurchaseFb::init(const QString& /*publicKey*/, const platform::Callback& /*onComplete*/) {
  isSupported_ = true;
  stage_ = InAppEnum::READY;
  print("initiated");
}

void InappPurchaseFb::purchase(const Item& item, const OnPurchase& success,
                               const OnPurchase& error) {
  if (stage_ != InAppEnum::READY) {
    const QString refusal = "Cant execute more than one purchase simultaniously";
    logger().warn(refusal, "InappPurchaseFb");
    // Before `init` the stage is empty, so a first purchase is refused here too. Setting the stage
    // lets the next one reach the `isSupported` check below.
    if (!isSupported()) stage_ = InAppEnum::READY;
    // Calls the new caller's `error` directly, because `fail` would end the purchase that is still
    // running.
    if (error) error(describe(item, refusal));
    return;
  }
  QString refusal = begin(item, success, error);
  if (refusal.isEmpty() && !isSupported())
    refusal = "Inapp Purchase for Facebook is not supported!";
  if (!refusal.isEmpty()) return fail(refusal);
  stage_ = InAppEnum::PURCHASE_IN_PROGRESS;
  // The order keeps its own item and `success`, since the fields of the base class may belong to a
  // later purchase when the answer comes.
  const auto order = std::make_shared<Order>(Order{*item, success});
  const Value wanted =
      Value::object({{"action", "purchaseitem"}, {"product", item->shopID}, {"quantity", 1}});
  // The payment gets into the journal even if the application has dropped this store.
  const auto onAnswered = [store = platform::Weak(this), order](const Value& answer) {
    const std::optional<QString> payment = notePayment(*order, answer);
    if (store) store.hold()->onAnswer(*order, answer, payment);
  };
  try {
    Global::FACEBOOK_CONNECTION()->ui("pay", wanted, platform::callback(onAnswered));
  } catch (...) {
    // Marks the order as over, so that a later answer without a payment does not fail it a second
    // time.
    order->isOver = true;
    fail(platform::errorText(std::current_exception()));
  }
}

// Returns the id of a new payment.
std::optional<QString> InappPurchaseFb::notePayment(Order& order, const Value& answer) {
  const QString status = answer["status"].toText(QString());
  if (status != "initiated" && status != "completed") return {};
  // Counts a payment once. If "initiated" is followed by "completed", the first answer returns the
  // id and the second returns nothing, which `onAnswer` then ignores.
  if (std::exchange(order.isPaid, true)) return {};
  const Value& id = answer["payment_id"];
  // Without an id from the network, a new GUID serves as the journal's token.
  const QString payment = id.isNone() ? utils::GUID::create() : id.toText();
  InappCompletionModule::saveTransaction(payment, InAppEnum::STAGE_INAPP_SHOP_CHARGED);
  return payment;
}

// Any answer without a payment ends the purchase as failed, because otherwise no new one could
// begin.
void InappPurchaseFb::onAnswer(Order& order, const Value& answer,
                               const std::optional<QString>& payment) {
  // Keeps the previous value, which tells a first answer from a later one. After a failed answer,
  // a payment goes straight to the order's own `success` and leaves the store's current purchase
  // alone.
  const bool isOver = std::exchange(order.isOver, true);
  if (payment) {
    // Paid after an earlier failure. Another purchase may be in progress by now.
    if (isOver) return order.success(describe(order.item, {}, *payment));
    // Must come before `succeed`, which clears the item that the report names.
    report(InAppEnum::TRANSACTION_TYPE_COMPLETE, *payment);
    return succeed(*payment);
  }
  if (isOver) return;
  const QString reason = "Purchase failed! no charge was made.";
  messagePrint(reason);
  report(InAppEnum::TRANSACTION_TYPE_ERROR);
  fail(reason + answer["error_code"].toText(QString()));
}

}  // namespace kit::inapp
