#pragma once

#include <QSet>

#include "client/common/Names.h"
#include "platform/Clock.h"
#include "platform/services/StoreBilling.h"

namespace der2::tools {

// The only way to the phone's store. What is paid stays with the store, which delivers it anew at
// each start, until the server has said yes to it (`consume`).
class AndroidPurchaseManager : public platform::Object {
 public:
  static AndroidPurchaseManager& getInstance();

  void init(const QString& publicKey);
  // Adds to what the store is asked about, and asks.
  void loadProducts(const QStringList& productIds);

  bool isReady() const { return hasProducts_ && !isPaying_; }
  // From the order until the store has forgotten what was bought, or nothing was.
  bool isBuying() const { return isPaying_ || isOrdering_; }
  // The same, once the store has the order.
  bool isPaying() const { return isPaying_; }
  // While the server is asked for an order.
  void setOrdering(bool isOrdering) { isOrdering_ = isOrdering; }
  // Gives whether the store has begun. Then `onSuccess` gets the payment, or `onError` what went
  // wrong; neither comes from a store that stays silent.
  bool purchase(const QString& productId, const platform::Callback& onSuccess,
                const platform::Callback& onError);

  // Gets each payment that no purchase waits for, such as those of earlier runs. They are kept
  // until there is a receiver.
  void setReceiver(const platform::Callback& receiver);
  // The server knows the payment. `onConsumed` comes when the store has forgotten it.
  void consume(const Value& payment, const platform::Callback& onConsumed);
  // The server does not know the payment yet; the player may buy something else meanwhile.
  void putOff(const Value& payment);

 private:
  struct Purchaser {
    platform::Callback onSuccess;
    platform::Callback onError;
  };
  struct Payment {
    platform::Purchase purchase;
    bool isWithServer = false;
    platform::Callback onConsumed = {};
  };

  void handleSetup();
  void handleSetupFailed();
  void handleProducts();
  void handleProductsFailed();
  void handleProductInvalid(const platform::BillingEvent& event);
  void handleSuccess(const platform::BillingEvent& event);
  void handleCancel(const platform::BillingEvent& event);
  void handleFail(const platform::BillingEvent& event);
  void handleConsumed();
  void handleConsumeFailed();

  void deliver(const platform::Purchase& purchase);
  void endWithout(const platform::BillingEvent& event, const Value& error);
  void consumeAll(const QString& productId);
  void endConsumption(bool consumed);
  void freeFrom(const QString& productId);

  bool isSetUp_ = false;
  bool hasProducts_ = false;
  QStringList productIds_;
  platform::TimerHandle secondTry_ = 0;
  bool triedAgain_ = false;

  // By product, until the store has answered; it may owe several answers.
  QMultiHash<QString, Purchaser> purchasers_;
  // The product of the latest purchase, and whether the store's window still stands for it.
  QString latest_;
  bool hasWindow_ = false;
  bool isPaying_ = false;
  bool isOrdering_ = false;

  QSet<QString> delivered_;  // transactions
  QList<Payment> payments_;  // what the store still has
  QList<Payment> consumed_;  // what it has been asked to forget
  platform::Callback receiver_;
  QList<Value> kept_;
};

}  // namespace der2::tools
