#include "client/core/model/payments/OpenOrders.h"

#include <cstdlib>

#include "client/common/Session.h"
#include "platform/Clock.h"

namespace der2::core::model::payments {

namespace {

const QString kProperty = QStringLiteral("openOrders");
// In milliseconds: two days, since the store refunds after three days what is not confirmed.
constexpr std::int64_t kLongestWait = 2 * 86'400'000;

devlib::storage::IStorage& storage() { return *common::IMVCActor::session()->globalStorage(); }
QString player() { return common::IMVCActor::session()->userId(); }

// [{"name", "player", "order", "since"}]
QList<Value> stored() { return storage().getProperty(kProperty).items(); }
void store(const QList<Value>& orders) { storage().setProperty(kProperty, Value::list(orders)); }

bool isNamed(const Value& order, const QString& name) { return order["name"].toText() == name; }
bool isOwn(const Value& order) { return order["player"].toText() == player(); }

// Also false for times far in the future, which a wrong clock may have stored.
bool mayStillCome(const Value& order) {
  return std::abs(platform::wallClock() - order["since"].toInt64()) < kLongestWait;
}

// Prefers the present player's order if several have the same name.
Value orderNamed(const QList<Value>& orders, const QString& name) {
  Value found;
  for (const Value& order : orders) {
    if (isNamed(order, name) && (found.isNone() || isOwn(order))) found = order;
  }
  return found;
}

}  // namespace

void OpenOrders::keep(const QString& name, const QString& orderId) {
  drop(name);
  store(stored() << Value::object({{"name", name},
                                   {"player", player()},
                                   {"order", orderId},
                                   {"since", platform::wallClock()}}));
}

void OpenOrders::drop(const QString& name) {
  QList<Value> orders = stored();
  orders.removeIf([&](const Value& order) { return isNamed(order, name) && isOwn(order); });
  store(orders);
}

OpenOrders::Order OpenOrders::orderOf(const Value& payment) {
  QList<Value> orders = stored();
  const QString transaction = payment["transactionId"].toText();
  Value order = orderNamed(orders, transaction);
  if (order.isNone()) order = orderNamed(orders, payment["productID"].toText());
  if (order.isNone()) return {};
  order.set("name", transaction);
  const bool isForeign = !isOwn(order) && mayStillCome(order);
  // The player who ordered has stayed away for too long.
  if (!isOwn(order) && !isForeign) orders.removeOne(order);
  store(orders);
  return {isOwn(order) ? order["order"].toText() : QString(), isForeign};
}

void OpenOrders::handOver(const QString& formerPlayer) {
  const QList<Value> orders = stored();
  for (const Value& order : orders) {
    if (order["player"].toText() != formerPlayer || isOwn(order)) continue;
    order.set("player", player());
    // The server accepts the old order from the former player only.
    order.set("order", QString());
  }
  store(orders);
}

}  // namespace der2::core::model::payments
