#pragma once

#include "kit/inapp/Descriptors.h"
#include "kit/log/Logger.h"
#include "platform/Callback.h"

namespace kit::inapp {

// A store, with one purchase at a time. Callbacks may be called much later. A store that cannot
// restore purchases or validate items never calls back for these requests.
class InappPurchase : public platform::Object {
 public:
  using Item = std::optional<ShopItemDescriptor>;
  using OnPurchase = std::function<void(const PurchaseDesc&)>;
  using OnText = std::function<void(const QString&)>;
  using OnRestored = std::function<void(bool)>;

  virtual void init(const QString& publicKey, const platform::Callback& onComplete = {}) = 0;
  // Calls one of the two callbacks. During another purchase it fails, and the other one goes on.
  virtual void purchase(const Item& item, const OnPurchase& success, const OnPurchase& error) = 0;
  // Calls `success` or `error` for each restored purchase. Without ids, restores all.
  virtual void restoreTransactions(const OnPurchase& success, const OnPurchase& error,
                                   const OnRestored& onComplete, const QStringList& itemIds = {});
  virtual void validateItems(const QList<ShopItemDescriptor>& items, const OnText& onComplete);
  virtual bool validateProduct(const QString& /*shopID*/) const { return false; }

  // Empty until `init` or a first purchase.
  const QString& stage() const { return stage_; }
  // False until `init`.
  bool isSupported() const { return isSupported_; }
  const QStringList& invalidProducts() const { return invalidProducts_; }

  // The first receives a line for all that happens, the second only lines for the player.
  OnText printout;
  OnText message;

 protected:
  explicit InappPurchase(const QString& storeType) : storeType_(storeType) {}

  // Makes `item` the current purchase. Returns what is wrong with the arguments, or an empty text.
  QString begin(const Item& item, const OnPurchase& success, const OnPurchase& error);
  // Both end the current purchase.
  void succeed(const QString& receipt);
  void fail(const QString& reason);
  // Ends the purchase with a complete description. Stores also call it for each restored purchase.
  void onCompletePurchase(const std::optional<PurchaseDesc>& success,
                          const std::optional<PurchaseDesc>& fail);
  PurchaseDesc describe(const Item& item, const QString& message = {},
                        const QString& receipt = {}) const;
  // Called by stores at the end of `validateItems` and `restoreTransactions`.
  void onCompleteValidation(bool success, const QString& msg = {});
  void onRestoreComplete(bool itemsRestored) const;
  // Reports the current purchase to the kit's analytics.
  void report(const QString& type, const QString& payment = {}) const;

  void print(const QString& line) const;
  void messagePrint(const QString& line) const;
  static log::Logger& logger();

  QString stage_;
  bool isSupported_ = false;
  QStringList invalidProducts_;

 private:
  const QString storeType_;
  Item purchasedItem_;
  OnPurchase onPurchaseComplete_;
  OnPurchase onPurchaseError_;
  OnText onValidationComplete_;
  OnRestored onRestoreComplete_;
};

}  // namespace kit::inapp
