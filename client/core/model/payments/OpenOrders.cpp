#include "client/core/model/payments/OpenOrders.h"

#include "client/common/Session.h"

namespace der2::core::model::payments {

namespace {

const QString kProperty = QStringLiteral("openOrders");

devlib::storage::IStorage& storage() { return *common::IMVCActor::session()->playerStorage(); }

Value stored() {
  const Value orders = storage().getProperty(kProperty);
  return orders.isObject() ? orders : Value::object();
}

}  // namespace

void OpenOrders::keep(const QString& name, const QString& orderId) {
  const Value orders = stored();
  orders.set(name, orderId);
  storage().setProperty(kProperty, orders);
}

void OpenOrders::drop(const QString& name) {
  const Value orders = stored();
  orders.remove(name);
  storage().setProperty(kProperty, orders);
}

QString OpenOrders::orderOf(const Value& payment) {
  const QString transaction = payment["transactionId"].toText();
  const QString product = payment["productID"].toText();
  const Value orders = stored();
  if (!orders.has(transaction) && orders.has(product)) {
    orders.set(transaction, orders[product]);
    orders.remove(product);
    storage().setProperty(kProperty, orders);
  }
  return orders[transaction].toText(QString());
}

}  // namespace der2::core::model::payments
