/*
 * Takes purchases from the store's setup to their consumption. After `init`, setup leads to the
 * loading of products, and only then can `purchase` start. A successful payment goes into
 * payments_ and to its purchaser, to the receiver or into kept_. Whoever got it then calls
 * `consume` or `putOff`. Consumption moves it to consumed_ until the store answers; a failure
 * brings it back to payments_ for another try. The flags hasWindow_ and isPaying_ belong to the
 * product in latest_ and decide when the player may buy again.
 */
#include "client/tools/AndroidPurchaseManager.h"

#include <algorithm>

#include "client/common/IMVCActor.h"
#include "client/core/CoreNotifications.h"
#include "client/setting/GameSettings.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/Uncaught.h"

namespace der2::tools {

using platform::BillingEvent;
using platform::Callback;
using platform::errorText;
using platform::Purchase;

namespace {

const QString kVersion = QStringLiteral("18.01");
// Multiplied by the number of failures, which counts up to six: 10 seconds after the first, 30
// after the third, and 60 from the sixth on.
constexpr double kNextTry = 10000;  // milliseconds

platform::Services& services() { return platform::Runtime::current().services(); }
platform::StoreBilling& store() { return *services().billing; }

void track(const QString& action) {
  setting::GameSettings::forceTrackEvent("And_Purchase_18_01", action);
}

// The store may be out of order for good, so each wait is longer, up to a minute.
double waitAfter(int failures) { return std::min(failures, 6) * kNextTry; }

QString word(bool flag) { return flag ? "true" : "false"; }

// The receiver of a payment gets this value and hands it back to `consume`, `putOff` or `isOpen`,
// which read "productID" and "transactionId" from it. Those two keys must stay as they are.
Value describe(const Purchase& purchase) {
  return Value::object({{"productID", purchase.productId},
                        {"receipt", purchase.receipt},
                        {"storeID", "GooglePlay"},
                        {"signature", purchase.signature},
                        {"jsonData", purchase.message},
                        {"transactionId", purchase.transactionId},
                        {"version", kVersion}});
}

}  // namespace

AndroidPurchaseManager& AndroidPurchaseManager::getInstance() {
  static platform::PerRun<Ref<AndroidPurchaseManager>> instance;
  if (!*instance) *instance = make<AndroidPurchaseManager>();
  return **instance;
}

// The store and its products.

bool AndroidPurchaseManager::hasStore() { return store().isSupported(); }

void AndroidPurchaseManager::init(const QString& publicKey) {
  if (!hasStore()) return platform::trace("The device has no store.");
  using Self = AndroidPurchaseManager;
  const std::pair<const char*, Callback> answers[]{
      {"setupSucceeded", callback(this, &Self::handleSetup)},
      {"setupFailed", callback(this, &Self::handleSetupFailed)},
      {"productsLoaded", callback(this, &Self::handleProducts)},
      {"productsFailed", callback(this, &Self::handleProductsFailed)},
      {"productInvalid", callback(this, &Self::handleProductInvalid)},
      {"purchaseSucceeded", callback(this, &Self::handleSuccess)},
      {"purchaseCancelled", callback(this, &Self::handleCancel)},
      {"purchaseFailed", callback(this, &Self::handleFail)},
      {"consumeSucceeded", callback(this, &Self::handleConsumed)},
      {"consumeFailed", callback(this, &Self::handleConsumeFailed)}};
  // The listeners are added before the setup starts, so that none of its answers is missed.
  for (const auto& [answer, handler] : answers) store().addEventListener(answer, handler);
  publicKey_ = publicKey;
  setUp();
}

void AndroidPurchaseManager::setUp() {
  try {
    platform::trace("The store's version: " + store().version());
    store().setup(publicKey_);
  } catch (...) {
    platform::trace("The store does not start: " + errorText(std::current_exception()));
  }
}

void AndroidPurchaseManager::handleSetup() {
  isSetUp_ = true;
  failures_ = 0;
  track("Setup Success");
  // The packages may have arrived earlier.
  loadProducts({});
}

void AndroidPurchaseManager::handleSetupFailed() {
  // Without a setup the loaded products don't count either, so isReady() is false until both have
  // succeeded again.
  isSetUp_ = hasProducts_ = false;
  // Only the first failure in a row is tracked, or each new try would send another event.
  if (++failures_ == 1) track("Setup Fail");
  tryLater();
}

void AndroidPurchaseManager::tryLater() {
  // The choice is made when the timer fires, not now: if the setup has succeeded meanwhile, only
  // the products are loaded.
  const auto next = callback(this, [this] { isSetUp_ ? loadProducts({}) : setUp(); });
  // The new timer replaces the one still waiting, so there is at most one next try.
  platform::cancel(std::exchange(nextTry_, platform::after(waitAfter(failures_), next)));
}

void AndroidPurchaseManager::loadProducts(const QStringList& productIds) {
  for (const QString& id : productIds) {
    if (!productIds_.contains(id)) productIds_ += id;
  }
  // Before the setup the ids are only remembered; handleSetup then calls this with an empty list
  // to load them all.
  if (!isSetUp_ || productIds_.isEmpty()) return;
  // This request makes a waiting try needless.
  platform::cancel(std::exchange(nextTry_, 0));
  store().loadProducts(productIds_);
}

// Also lets the player buy again if the store has never answered his last purchase.
void AndroidPurchaseManager::handleProducts() {
  hasProducts_ = true;
  hasWindow_ = isPaying_ = false;
  failures_ = 0;
  track("Products Loaded");
}

void AndroidPurchaseManager::handleProductsFailed() {
  hasProducts_ = false;
  if (++failures_ == 2) track("Products Failed");
  tryLater();
}

void AndroidPurchaseManager::handleProductInvalid(const BillingEvent& event) {
  track("Product Invalid " + QString::number(event.code));
}

// A purchase.

bool AndroidPurchaseManager::purchase(const QString& productId, const Callback& onSuccess,
                                      const Callback& onError) {
  if (!isReady()) {
    track("purchase - not ready");
    return false;
  }
  track("start purchase");
  if (!productIds_.contains(productId)) productIds_ += productId;
  // If the store throws, the assignment is skipped, and isPaying_ keeps the false that isReady()
  // has just required.
  platform::guarded([&] { hasWindow_ = isPaying_ = store().purchase(productId); });
  track("start purchase success: " + word(isPaying_));
  if (isPaying_) {
    // The store's window opens.
    platform::Runtime::current().stage().holdTaps();
    latest_ = productId;
    // Kept only for a purchase that has started. While it is here, consumeAll leaves all payments
    // of this product alone.
    purchasers_.insert(productId, {onSuccess.held(), onError.held()});
  }
  return isPaying_;
}

void AndroidPurchaseManager::handleSuccess(const BillingEvent& event) {
  for (const Purchase& each : event.purchases) {
    // The store may report a purchase twice.
    if (delivered_.contains(each.transactionId)) continue;
    delivered_ += each.transactionId;
    // Recorded before the delivery, because the callback may call `consume` or `isOpen` at once
    // and must find the payment.
    payments_ += Payment{each};
    track("Purchase Success");
    services().installTracker->post("GoogleOrderPurchaseSuccess");
    deliver(each);
  }
}

void AndroidPurchaseManager::deliver(const Purchase& purchase) {
  const Value payment = describe(purchase);
  // Only the window is closed now. isPaying_ stays set until the payment is consumed, put off or
  // has to wait.
  if (purchase.productId == latest_) hasWindow_ = false;
  // Taken out before it is called, so that a `consume` from within the callback is not held up by
  // this purchaser. A product nobody waits for gives an empty callback.
  const Callback onSuccess = purchasers_.take(purchase.productId).onSuccess;
  if (onSuccess)
    onSuccess(payment);
  else if (receiver_)
    receiver_(payment);
  else
    kept_ += payment;
}

void AndroidPurchaseManager::setReceiver(const Callback& receiver) {
  receiver_ = receiver;
  // The list is emptied before the loop, so each kept payment is handed over once.
  for (const Value& payment : std::exchange(kept_, {})) receiver_(payment);
}

void AndroidPurchaseManager::handleCancel(const BillingEvent& event) {
  endWithout(event,
             Value::object({{"version", kVersion}, {"message", "User cancel"}, {"cancel", true}}));
  track("Purchase Cancel");
  track("Purchase Cancel err: " + QString::number(event.code) + ", " + event.message);
}

void AndroidPurchaseManager::handleFail(const BillingEvent& event) {
  const Value error = Value::object({{"version", kVersion}});
  if (!event.purchases.isEmpty()) error.set("productID", event.purchases[0].productId);
  error.set("errorCode", event.code);
  error.set("message", event.message);
  endWithout(event, error);
  track("purchase failed");
  track("purchase failed " + event.message);
}

void AndroidPurchaseManager::endWithout(const BillingEvent& event, const Value& error) {
  // An event without purchases is taken to concern the latest product.
  QString productId = latest_;
  for (const Purchase& each : event.purchases) {
    productId = each.productId;
    // A delivered transaction is left alone here, as consumeAll finishes it later.
    if (!delivered_.contains(each.transactionId)) store().finish(each);
  }
  const Callback onError = purchasers_.take(productId).onError;
  if (productId == latest_) hasWindow_ = false;
  // Comes before `onError`, so that the callback already finds the player free to buy again.
  freeFrom(productId);
  onError(error);
  // Earlier payments of the product may have waited for this answer; with the purchaser gone, they
  // can go on.
  consumeAll(productId);
}

void AndroidPurchaseManager::freeFrom(const QString& productId) {
  // An answer about an older product must not end the present purchase. If A is put off while the
  // window for B is open, latest_ is B and isPaying_ stays true.
  if (productId != latest_ || hasWindow_) return;
  isPaying_ = false;
  common::IMVCActor::sendAndRouteFromCore(core::CoreNotifications::CHECK_ALERT);
}

// After the payment.

void AndroidPurchaseManager::putOff(const Value& payment) {
  freeFrom(payment["productID"].toText());
}

bool AndroidPurchaseManager::isOpen(const Value& payment) const {
  // False as soon as `consume` was called, and also for a transaction that is not in the list.
  return std::ranges::any_of(payments_, [&](const Payment& each) {
    return !each.isWithServer && each.purchase.transactionId == payment["transactionId"].toText();
  });
}

void AndroidPurchaseManager::consume(const Value& payment, const Callback& onConsumed) {
  for (Payment& each : payments_) {
    if (each.purchase.transactionId != payment["transactionId"].toText()) continue;
    // Marks the payment as accepted, which later tries rely on: they don't ask the server again.
    each.isWithServer = true;
    each.onConsumed = onConsumed.held();
  }
  consumeAll(payment["productID"].toText());
}

// The store consumes by product, so it could take a payment that the server does not know yet, or
// one that has not arrived here. Therefore all payments of a product wait for each other.
void AndroidPurchaseManager::consumeAll(const QString& productId) {
  const auto isOfProduct = [&](const Payment& each) {
    return each.purchase.productId == productId;
  };
  const auto isOpen = [&](const Payment& each) { return isOfProduct(each) && !each.isWithServer; };
  // If two payments of one product have arrived and only the first is accepted, both stay. The
  // `consume` for the second then takes them together.
  if (purchasers_.contains(productId) || std::ranges::any_of(payments_, isOpen))
    return freeFrom(productId);
  QList<Payment> paid;
  std::ranges::copy_if(payments_, std::back_inserter(paid), isOfProduct);
  // Taken out before the loop, since consumeLater puts a payment that fails back into the same
  // list.
  payments_.removeIf(isOfProduct);
  for (const Payment& each : paid) {
    try {
      // A payment is finished only at its first try; later tries just repeat the consumption.
      if (each.failures == 0) track("Purchase finished: " + word(store().finish(each.purchase)));
      store().consume(productId);
      // Added only after the store took the request without an exception, so consumed_ holds just
      // those that still get an answer.
      consumed_ += each;
    } catch (...) {
      platform::trace("The store does not consume: " + errorText(std::current_exception()));
      consumeLater(each);
    }
  }
}

// Until it is consumed, the store refuses to sell its product again.
void AndroidPurchaseManager::consumeLater(Payment payment) {
  const QString productId = payment.purchase.productId;
  // Counted up before the wait is worked out, so the first failure already waits 10 seconds.
  const double wait = waitAfter(++payment.failures);
  payments_ += payment;
  platform::after(wait, callback(this, [this, productId] { consumeAll(productId); }));
  // The player doesn't have to wait for the next try and may buy something else.
  freeFrom(productId);
}

// The store answers in the order in which it was asked.
void AndroidPurchaseManager::endConsumption(bool consumed) {
  if (consumed_.isEmpty()) return;
  // The answer names no product, so it is matched with the oldest request. The order of consumed_
  // must therefore be kept.
  const Payment payment = consumed_.takeFirst();
  if (!consumed) return consumeLater(payment);
  // Ends the purchase before `onConsumed` runs, so that the callback may start the next one.
  freeFrom(payment.purchase.productId);
  payment.onConsumed();
}

void AndroidPurchaseManager::handleConsumed() {
  endConsumption(true);
  track("item consumed");
}

void AndroidPurchaseManager::handleConsumeFailed() {
  endConsumption(false);
  track("consume failed");
}

}  // namespace der2::tools
