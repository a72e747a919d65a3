/*
 * Imitates store billing: requests are written down in order, and the answer follows as a billing
 * event on a zero-delay timer. The outcome is read when a purchase is requested, so changing it
 * afterwards does not affect a purchase under way.
 */
#pragma once

#include "platform/Clock.h"
#include "platform/services/StoreBilling.h"

namespace doubles {

// A phone's store that answers as it is told, and writes down what it is asked.
class ScriptedStore : public platform::StoreBilling {
 public:
  // "succeeds", "cancelled" or "fails": how purchases end from now on.
  QString outcome = "succeeds";
  QStringList calls;

  bool isSupported() const override { return true; }
  QString version() const override { return "1"; }
  void setup(const QString&) override { answer("setup", "setupSucceeded"); }
  void loadProducts(const QStringList& ids) override {
    answer("load " + ids.join(u' '), "productsLoaded");
  }

  bool purchase(const QString& id, int quantity) override {
    // Cancelled and failed purchases use up a number too: after one failure, the next success is
    // "transaction 2".
    const QString number = QString::number(++count_);
    const platform::Purchase bought{id, "transaction " + number, "receipt " + number,
                                    "signature " + number, "{\"productId\":\"" + id + "\"}"};
    const QString call = QString("purchase %1 x%2").arg(id).arg(quantity);
    // A word other than "succeeds" or "cancelled" counts as a failure. The purchase itself travels
    // only with the success event.
    if (outcome == "succeeds")
      answer(call, "purchaseSucceeded", {bought});
    else
      answer(call, outcome == "cancelled" ? "purchaseCancelled" : "purchaseFailed");
    return true;
  }
  bool finish(const platform::Purchase& purchase) override {
    // Unlike a consume, a finish is followed by no event.
    calls += "finish " + purchase.productId;
    return true;
  }
  void consume(const QString& id) override { answer("consume " + id, "consumeSucceeded"); }

 private:
  void answer(const QString& call, const QString& event,
              const QList<platform::Purchase>& purchases = {}) {
    calls += call;
    platform::after(0, platform::callback(this, [this, event, purchases] {
                      dispatchEvent(platform::make<platform::BillingEvent>(event, purchases));
                    }));
  }

  int count_ = 0;
};

}  // namespace doubles
