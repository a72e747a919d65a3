#pragma once

#include "platform/Runtime.h"
#include "platform/Store.h"

namespace simulated {

// A phone's store with play money, which does as it is told and records calls. Payments that are
// not consumed stay in the storage folder, where the next run finds them.
class ScriptedStore : public platform::StoreBilling {
 public:
  // How purchases end from now on: "succeeds", "cancelled", "fails", "silent" (paid, but this run
  // is not told), "twice" (one payment, reported twice) or "pending" (paid 5 seconds later). "asks"
  // lets the person at the screen decide. "none" is a store that is out of order.
  QString outcome = "succeeds";
  // Added to the name of each payment, since a server books a name only once. Devices that share a
  // server need different ones.
  QString device;
  // The name of a product in the question that "asks" shows.
  std::function<QString(const QString& id)> nameOf = [](const QString&) { return "this"; };
  QStringList calls;
  // The product of each payment.
  QStringList payments;

  // One record for each payment.
  static QList<platform::Value> unconsumed() { return account()["paid"].items(); }

  bool isSupported() const override { return true; }
  QString version() const override { return "1"; }
  void setup(const QString&) override {
    if (outcome == "none") return answer("setup", "setupFailed");
    answer("setup", "setupSucceeded");
    QList<platform::Purchase> waiting;
    for (const platform::Value& payment : unconsumed()) {
      if (!payment["finished"].toFlag()) waiting += purchaseOf(payment);
    }
    if (!waiting.isEmpty()) tell("purchaseSucceeded", waiting);
  }
  void loadProducts(const QStringList& ids) override {
    answer("load " + ids.join(u' '), outcome == "none" ? "productsFailed" : "productsLoaded");
  }

  bool purchase(const QString& id, int quantity) override {
    calls += QString("purchase %1 x%2").arg(id).arg(quantity);
    if (outcome == "asks") {
      platform::Runtime::current().services().native->question(
          "Buy " + nameOf(id) + "?\nIt is play money.",
          platform::callback(
              this, [this, id](bool buys) { buys ? pay(id) : tell("purchaseCancelled"); }));
    } else if (outcome == "cancelled") {
      tell("purchaseCancelled");
    } else if (outcome == "fails") {
      tell("purchaseFailed");
    } else if (outcome == "pending") {
      tell("purchaseInProgress");
      platform::after(5000, platform::callback(this, [this, id] { pay(id); }));
    } else {
      pay(id);
    }
    return true;
  }
  // Like some stores, this one never delivers a finished purchase again.
  bool finish(const platform::Purchase& purchase) override {
    calls += "finish " + purchase.productId;
    for (const platform::Value& payment : unconsumed()) {
      if (payment["transaction"].toText() == purchase.transactionId) payment.set("finished", true);
    }
    return save();
  }
  void consume(const QString& id) override {
    if (outcome == "none") return answer("consume " + id, "consumeFailed");
    const platform::Value paid = account()["paid"];
    for (qsizetype i = paid.size() - 1; i >= 0; --i) {
      if (paid.at(i)["product"].toText() != id) continue;
      paid.removeAt(i);
      save();
      return answer("consume " + id, "consumeSucceeded");
    }
    answer("consume " + id, "consumeFailed");
  }

 private:
  static platform::Ref<platform::Store> file() { return platform::Store::open("phone store"); }
  static platform::Value account() {
    const platform::Value data = file()->data();
    if (!data.has(u"paid")) data.set("paid", platform::Value::list());
    return data;
  }
  static bool save() {
    file()->flush();
    return true;
  }
  static platform::Purchase purchaseOf(const platform::Value& payment) {
    const QString id = payment["product"].toText();
    const QString transaction = payment["transaction"].toText();
    return {id, transaction, "receipt of " + transaction, "signature of " + transaction,
            "{\"productId\":\"" + id + "\"}"};
  }

  void pay(const QString& id) {
    payments += id;
    const int number = account()["count"].toInt() + 1;
    const platform::Value payment = platform::Value::object(
        {{"product", id}, {"transaction", QString("transaction %1").arg(number) + device}});
    account().set("count", number);
    account()["paid"].append(payment);
    save();
    if (outcome == "silent") return;
    tell("purchaseSucceeded", {purchaseOf(payment)});
    if (outcome == "twice") tell("purchaseSucceeded", {purchaseOf(payment)});
  }
  void answer(const QString& call, const QString& event) {
    calls += call;
    tell(event);
  }
  void tell(const QString& event, const QList<platform::Purchase>& purchases = {}) {
    platform::after(0, platform::callback(this, [this, event, purchases] {
                      dispatchEvent(platform::make<platform::BillingEvent>(event, purchases));
                    }));
  }
};

}  // namespace simulated
