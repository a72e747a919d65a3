#include "localserver/lobby/Method.h"

namespace localserver {

namespace {

// The package in which `key` has this value; absent if there is none.
Value packageWith(const World& world, const char* key, const QString& value) {
  for (const Value& package : world.packages()) {
    if (package[key].toText() == value) return package;
  }
  return {};
}

Value packages(const Request& request) {
  const Value& store = request.world.data("store");
  const Value result = Value::object();
  for (const char* key : {"ftdTitle", "ftdPackage", "quickDeposit", "premiumPackages"}) {
    result.set(key, store[key]);
  }
  return request.world.spoken(result, request.player());
}

Value mobilePackages(const Request&) { return Value::object({{"premiumPackages", Value::list()}}); }

// Writes the accounts before the answer: what it promises must survive a crash.
void storeNow(const Request& request) {
  request.world.accounts.changed();
  if (!request.world.accounts.save()) throw Refusal("BadRequest");
}

Value placeStoreOrder(const Request& request) {
  const Value package = packageWith(request.world, "googleid", request.text("itemId"));
  if (package.isAbsent()) throw Refusal("BadRequest");
  const int quantity = std::max(1, package["quantity"].toInt());
  const QString order = request.world.newId("order");
  request.player().orders.set(order,
                              Value::object({{"product", package["googleid"]},
                                             {"chips", quantity * package["chips"].toInt64()},
                                             {"coins", quantity * package["coins"].toInt64()}}));
  storeNow(request);
  return Value::object({{"orderId", order}});
}

// These orders are paid on a web page, so nothing is booked here.
Value placePageOrder(const Request& request) {
  const QString package = request.text("itemId");
  if (packageWith(request.world, "id", package).isAbsent()) throw Refusal("BadRequest");
  return Value::object({{"orderId", request.world.newId("order")},
                        {"productUrl", "https://example.org/p/" + package}});
}

// Reads a field of the store's response, in which the client writes lines like `name = "text"`.
// Texts are not escaped, and the store's own message comes first: so the last match counts.
QString fieldOf(const QString& purchase, const char* name) {
  const QString start = QString("\n  %1 = \"").arg(name);
  const auto place = purchase.lastIndexOf(start);
  return place < 0 ? QString() : purchase.mid(place + start.size()).section(u'"', 0, 0);
}

// Pays out an order and closes it.
void book(Account& player, const QString& orderId, const QString& product) {
  const Value order = player.orders[orderId];
  if (!order.isObject() || order["product"] != Value(product)) throw Refusal("BadRequest");
  player.orders.remove(orderId);
  player.chips += order["chips"].toInt64();
  player.coins += order["coins"].toInt64();
  player.bought = true;
  player.quest.set("buy", true);
}

Value confirmStoreOrder(const Request& request) {
  Account& player = request.player();
  const QString purchase = request.text("responseObject");
  const QString transaction = fieldOf(purchase, "transactionId");
  if (transaction.isEmpty()) throw Refusal("BadRequest");
  // Kept for all players together, so that no transaction is booked again for another one.
  const Value booked = request.world.accounts.common("transactions");
  if (!booked.has(transaction)) {
    book(player, request.text("orderId"), fieldOf(purchase, "productID"));
    booked.set(transaction, true);
  }
  storeNow(request);
  return Value::object();
}

// Always refused: the request carries no proof of a payment.
Value confirmAppleOrder(const Request&) { throw Refusal("BadRequest"); }

}  // namespace

Methods storeMethods() {
  return {{"getPremiumPackages", packages},        {"getMobilePremiumPackages", mobilePackages},
          {"placeGoogleOrder", placeStoreOrder},   {"placeAppleOrder", placeStoreOrder},
          {"placeFacebookOrder", placePageOrder},  {"confirmGoogleOrder", confirmStoreOrder},
          {"confirmAppleOrder", confirmAppleOrder}};
}

}  // namespace localserver
