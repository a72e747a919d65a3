#pragma once

#include "platform/EventDispatcher.h"
#include "platform/Value.h"

namespace platform {

// One purchase exactly as the phone's store reported it.
struct Purchase {
  QString productId;
  QString transactionId;
  QString receipt;
  QString signature;
  QString message;
};

// Answers of the phone's store, always on a later turn: "setupSucceeded", "setupFailed",
// "productsLoaded", "productsFailed", "productInvalid", "purchaseSucceeded", "purchaseInProgress",
// "purchaseCancelled", "purchaseFailed", "consumeSucceeded" and "consumeFailed".
class BillingEvent : public Event {
 public:
  BillingEvent(const QString& type, const QList<Purchase>& purchases = {}, int code = 0,
               const QString& message = {}, const Value& products = {})
      : Event(type), purchases(purchases), code(code), message(message), products(products) {}
  Ref<Event> clone() const override {
    return make<BillingEvent>(type(), purchases, code, message, products);
  }

  const QList<Purchase> purchases;
  const int code;
  const QString message;
  const Value products;
};

// In-app billing. After each `setup` the store sends "purchaseSucceeded" for whatever is paid but
// neither finished nor consumed. The base class is a device without a store. Any call may throw.
class StoreBilling : public EventDispatcher {
 public:
  virtual bool isSupported() const { return false; }
  virtual QString version() const { return {}; }
  virtual void setup(const QString& /*publicKey*/) {}
  virtual void loadProducts(const QStringList& /*ids*/) {}
  // Returns whether the purchase has begun.
  virtual bool purchase(const QString& /*id*/, int /*quantity*/ = 1) { return false; }
  virtual bool finish(const Purchase& /*purchase*/) { return false; }
  virtual void consume(const QString& /*id*/) {}
};

}  // namespace platform
