#pragma once

#include <QSet>

#include "client/common/Names.h"
#include "platform/Clock.h"
#include "platform/services/StoreBilling.h"

namespace der2::tools {

// The only access to the phone's store. The store keeps each payment, and delivers it again at each
// start, until the server has accepted it and `consume` was called.
class AndroidPurchaseManager : public platform::Object {
 public:
  static AndroidPurchaseManager& getInstance();
  // Without a store, offers would only lead to a refusal.
  static bool hasStore();

  void init(const QString& publicKey);
  // Adds to the known products, and asks the store about all of them.
  void loadProducts(const QStringList& productIds);

  bool isReady() const { return hasProducts_ && !isPaying_; }
  // From the order until the purchase is consumed, put off or failed.
  bool isBuying() const { return isPaying_ || isOrdering_; }
  // The same, but not while the server is asked for an order.
  bool isPaying() const { return isPaying_; }
  // Set while the server is asked for an order.
  void setOrdering(bool isOrdering) { isOrdering_ = isOrdering; }
  // Returns whether the store has started the purchase. If so, `onSuccess` gets the payment or
  // `onError` the error; a store that never answers calls neither.
  bool purchase(const QString& productId, const platform::Callback& onSuccess,
                const platform::Callback& onError);

  // `receiver` gets each payment that no purchase waits for, such as those of earlier runs. They
  // are kept until it is set.
  void setReceiver(const platform::Callback& receiver);
  // For a payment that the server has accepted. `onConsumed` follows once the store is done.
  void consume(const Value& payment, const platform::Callback& onConsumed);
  // For a payment that is not accepted yet. The player may buy something else meanwhile.
  void putOff(const Value& payment);
  // Whether the server still has to accept the payment.
  bool isOpen(const Value& payment) const;

 private:
  struct Purchaser {
    platform::Callback onSuccess;
    platform::Callback onError;
  };
  struct Payment {
    platform::Purchase purchase;
    bool isWithServer = false;
    platform::Callback onConsumed = {};
    int failures = 0;  // to consume it
  };

  void setUp();
  void handleSetup();
  void handleSetupFailed();
  void handleProducts();
  void handleProductsFailed();
  void tryLater();
  void handleProductInvalid(const platform::BillingEvent& event);
  void handleSuccess(const platform::BillingEvent& event);
  void handleCancel(const platform::BillingEvent& event);
  void handleFail(const platform::BillingEvent& event);
  void handleConsumed();
  void handleConsumeFailed();

  void deliver(const platform::Purchase& purchase);
  void endWithout(const platform::BillingEvent& event, const Value& error);
  void consumeAll(const QString& productId);
  void consumeLater(Payment payment);
  void endConsumption(bool consumed);
  void freeFrom(const QString& productId);

  QString publicKey_;
  bool isSetUp_ = false;
  bool hasProducts_ = false;
  QStringList productIds_;
  platform::TimerHandle nextTry_ = 0;
  int failures_ = 0;  // in a row

  // The callbacks by product, until the store has answered. It may owe several answers.
  QMultiHash<QString, Purchaser> purchasers_;
  // The product of the latest purchase, and whether the store's window for it is still open.
  QString latest_;
  bool hasWindow_ = false;
  bool isPaying_ = false;
  bool isOrdering_ = false;

  QSet<QString> delivered_;  // transactions
  QList<Payment> payments_;  // not consumed yet
  QList<Payment> consumed_;  // being consumed
  platform::Callback receiver_;
  QList<Value> kept_;
};

}  // namespace der2::tools
