#include "localserver/lobby/Method.h"

namespace localserver {

namespace {

// The package in which a key has this value; absent when there is none.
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

// What the answer promises must outlast the server: it is on disk before.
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

// Orders of the page are paid on the page: nothing is booked for them here.
Value placePageOrder(const Request& request) {
  const QString package = request.text("itemId");
  if (packageWith(request.world, "id", package).isAbsent()) throw Refusal("BadRequest");
  return Value::object({{"orderId", request.world.newId("order")},
                        {"productUrl", "https://example.org/p/" + package}});
}

// A field of what the store has said about the purchase, as the client writes it: a line with a
// name and a text each. Texts are not escaped, and the store's own message stands before the fields
// that count: they are read from the end.
QString fieldOf(const QString& purchase, const char* name) {
  const QString start = QString("\n  %1 = \"").arg(name);
  const auto place = purchase.lastIndexOf(start);
  return place < 0 ? QString() : purchase.mid(place + start.size()).section(u'"', 0, 0);
}

// Each payment once, for what its order names.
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
  // For all players together: whoever asks again, under whatever order, has been paid.
  const Value booked = request.world.accounts.common("transactions");
  if (!booked.has(transaction)) {
    book(player, request.text("orderId"), fieldOf(purchase, "productID"));
    booked.set(transaction, true);
  }
  storeNow(request);
  return Value::object();
}

// Carries no proof of a payment.
Value confirmAppleOrder(const Request&) { throw Refusal("BadRequest"); }

}  // namespace

Methods storeMethods() {
  return {{"getPremiumPackages", packages},        {"getMobilePremiumPackages", mobilePackages},
          {"placeGoogleOrder", placeStoreOrder},   {"placeAppleOrder", placeStoreOrder},
          {"placeFacebookOrder", placePageOrder},  {"confirmGoogleOrder", confirmStoreOrder},
          {"confirmAppleOrder", confirmAppleOrder}};
}

}  // namespace localserver
