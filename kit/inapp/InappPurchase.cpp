/*
 * Holds the state that stores share: the current item, its callbacks and the stage. A store calls
 * `begin`, does its own work and finishes with `succeed` or `fail`, which both lead to
 * `onCompletePurchase`. That step frees the store and then tells the application. Analytics
 * reports use the current item, so they must be made before the purchase ends.
 */
#include "kit/inapp/InappPurchase.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/analyticsSolutions/Zorva.h"
#include "kit/log/LoggerFactory.h"

namespace kit::inapp {

log::Logger& InappPurchase::logger() { return log::LoggerFactory::fromClass<InappPurchase>(); }

void InappPurchase::print(const QString& line) const {
  logger().info(line);
  if (printout) printout(line);
}

void InappPurchase::messagePrint(const QString& line) const {
  print(line);
  if (message) message(line);
}

PurchaseDesc InappPurchase::describe(const Item& item, const QString& message,
                                     const QString& receipt) const {
  return {.itemID = item ? item->shopID : QString(),
          .storeID = storeType_,
          .message = message,
          .receipt = receipt};
}

// The callbacks are stored before they are checked, so a store can pass the returned text to
// `fail` and still reach `error`, for example when only `success` is missing.
QString InappPurchase::begin(const Item& item, const OnPurchase& success, const OnPurchase& error) {
  purchasedItem_ = item;
  onPurchaseComplete_ = success;
  onPurchaseError_ = error;
  if (item) {
    messagePrint("Attempting to purchase " + item->shopID + " From store " + storeType_);
    report(InAppEnum::TRANSACTION_TYPE_START);
  }
  if (!error) return "error callback must be provided";
  if (!success) return "success callback must be provided";
  return item ? QString() : "cant purchase a null item";
}

void InappPurchase::report(const QString& type, const QString& payment) const {
  const auto engine = analyticsSolutions::Analytics::brisloAnalytics();
  // Without a current item there is nothing to report. This is also the case once
  // `onCompletePurchase` has run.
  if (!engine || !purchasedItem_) return;
  engine->transaction({type, purchasedItem_->shopID, {}, {}, {}, {}, storeType_, payment});
}

void InappPurchase::succeed(const QString& receipt) {
  // The description is built before the call, while `purchasedItem_` is still set.
  onCompletePurchase(describe(purchasedItem_, {}, receipt), {});
}
void InappPurchase::fail(const QString& reason) {
  onCompletePurchase({}, describe(purchasedItem_, reason));
}

void InappPurchase::onCompletePurchase(const std::optional<PurchaseDesc>& success,
                                       const std::optional<PurchaseDesc>& fail) {
  // The item and the stage are reset before the callback runs, so the callback finds the store
  // ready and can buy again.
  purchasedItem_.reset();
  stage_ = InAppEnum::READY;
  // A copy, because the callback may begin the next purchase.
  const OnPurchase tell = success ? onPurchaseComplete_ : onPurchaseError_;
  // If both are given, `success` wins. One of them must be given, because `value()` throws on an
  // empty optional.
  if (tell) tell(success ? *success : fail.value());
}

void InappPurchase::restoreTransactions(const OnPurchase& success, const OnPurchase& error,
                                        const OnRestored& onComplete,
                                        const QStringList& /*itemIds*/) {
  // These are the same fields that `begin` sets, so restored purchases that go through
  // `onCompletePurchase` reach these callbacks.
  onPurchaseComplete_ = success;
  onPurchaseError_ = error;
  onRestoreComplete_ = onComplete;
}

void InappPurchase::onRestoreComplete(bool itemsRestored) const {
  if (onRestoreComplete_) onRestoreComplete_(itemsRestored);
}

void InappPurchase::validateItems(const QList<ShopItemDescriptor>& /*items*/,
                                  const OnText& onComplete) {
  onValidationComplete_ = onComplete;
}

void InappPurchase::onCompleteValidation(bool success, const QString& msg) {
  const QString text = (success ? "Successfully validated items" : "Failed validation: ") + msg;
  print(text);
  stage_ = InAppEnum::READY;
  // The callback receives only the text, for success and failure alike, and the beginning of the
  // text tells them apart.
  if (onValidationComplete_) onValidationComplete_(text);
}

}  // namespace kit::inapp
