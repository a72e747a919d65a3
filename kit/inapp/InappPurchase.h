#pragma once

#include "kit/inapp/Descriptors.h"
#include "kit/log/Logger.h"
#include "platform/Callback.h"

namespace kit::inapp {

// A store, and the one purchase that runs. Callbacks may be called long after. A store with nothing
// to restore or to validate never calls back for it.
class InappPurchase : public platform::Object {
 public:
  using Item = std::optional<ShopItemDescriptor>;
  using OnPurchase = std::function<void(const PurchaseDesc&)>;
  using OnText = std::function<void(const QString&)>;
  using OnRestored = std::function<void(bool)>;

  virtual void init(const QString& publicKey, const platform::Callback& onComplete = {}) = 0;
  // Ends with one of the two. A purchase during another fails and leaves that one alone.
  virtual void purchase(const Item& item, const OnPurchase& success, const OnPurchase& error) = 0;
  // Each restored purchase goes to one of the first two. No ids: all of them.
  virtual void restoreTransactions(const OnPurchase& success, const OnPurchase& error,
                                   const OnRestored& onComplete, const QStringList& itemIds = {});
  virtual void validateItems(const QList<ShopItemDescriptor>& items, const OnText& onComplete);
  virtual bool validateProduct(const QString& /*shopID*/) const { return false; }

  // Empty until `init` or a first purchase.
  const QString& stage() const { return stage_; }
  // From `init` on.
  bool isSupported() const { return isSupported_; }
  const QStringList& invalidProducts() const { return invalidProducts_; }

  // Get a line for all that happens / for what concerns the player.
  OnText printout;
  OnText message;

 protected:
  explicit InappPurchase(const QString& storeType) : storeType_(storeType) {}

  // Makes this the present purchase; gives why it cannot be made, or nothing.
  QString begin(const Item& item, const OnPurchase& success, const OnPurchase& error);
  // Ends it.
  void succeed(const QString& receipt);
  void fail(const QString& reason);
  // The same with a record of either, also for each purchase that is restored.
  void onCompletePurchase(const std::optional<PurchaseDesc>& success,
                          const std::optional<PurchaseDesc>& fail);
  PurchaseDesc describe(const Item& item, const QString& message = {},
                        const QString& receipt = {}) const;
  // How `validateItems` and `restoreTransactions` end.
  void onCompleteValidation(bool success, const QString& msg = {});
  void onRestoreComplete(bool itemsRestored) const;
  // Tells the kit's analytics of the present purchase.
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
