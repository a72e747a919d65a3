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

PurchaseDesc InappPurchase::describe(const Item& item) const {
  return {.itemID = item ? item->shopID : QString(), .storeID = storeType_};
}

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
  if (!engine || !purchasedItem_) return;
  engine->transaction({type, purchasedItem_->shopID, {}, {}, {}, {}, storeType_, payment});
}

void InappPurchase::succeed(const QString& receipt) {
  PurchaseDesc purchase = describe(purchasedItem_);
  purchase.receipt = receipt;
  end(onPurchaseComplete_, purchase);
}

void InappPurchase::fail(const QString& reason) {
  PurchaseDesc purchase = describe(purchasedItem_);
  purchase.message = reason;
  end(onPurchaseError_, purchase);
}

// By value: the callback may begin the next purchase.
void InappPurchase::end(OnPurchase callback, const PurchaseDesc& purchase) {
  purchasedItem_.reset();
  stage_ = InAppEnum::READY;
  if (callback) callback(purchase);
}

}  // namespace kit::inapp
