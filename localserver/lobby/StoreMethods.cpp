#include "localserver/lobby/Method.h"

namespace localserver {

namespace {

// The package in which a key has this value; absent when there is none.
Value packageWith(const World& world, const char* key, const QString& value) {
  const Value& store = world.data("store");
  for (const Value& package : {store["ftdPackage"], store["quickDeposit"]}) {
    if (package[key].toText() == value) return package;
  }
  for (const Value& package : store["premiumPackages"].items()) {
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
  return result;
}

Value mobilePackages(const Request&) { return Value::object({{"premiumPackages", Value::list()}}); }

Value place(const Request& request, const char* key) {
  const Value package = packageWith(request.world, key, request.text("itemId"));
  if (package.isAbsent()) throw Refusal("BadRequest");
  const QString order = request.world.newId("order");
  request.player().orders.set(order, package["id"]);
  return Value::object({{"orderId", order}});
}

Value placeStoreOrder(const Request& request) { return place(request, "googleid"); }

Value placePageOrder(const Request& request) {
  const Value result = place(request, "id");
  result.set("productUrl", "https://example.org/p/" + request.text("itemId"));
  return result;
}

Value confirmOrder(const Request& request) {
  Account& player = request.player();
  const QString order = request.text("orderId");
  const Value package = packageWith(request.world, "id", player.orders[order].toText(QString()));
  if (package.isAbsent()) throw Refusal("BadRequest");
  player.orders.remove(order);
  const int quantity = std::max(1, package["quantity"].toInt());
  player.chips += quantity * package["chips"].toInt();
  player.coins += quantity * package["coins"].toInt();
  player.bought = true;
  player.quest.set("buy", true);
  return Value::object();
}

}  // namespace

Methods storeMethods() {
  return {{"getPremiumPackages", packages},       {"getMobilePremiumPackages", mobilePackages},
          {"placeGoogleOrder", placeStoreOrder},  {"placeAppleOrder", placeStoreOrder},
          {"placeFacebookOrder", placePageOrder}, {"confirmGoogleOrder", confirmOrder},
          {"confirmAppleOrder", confirmOrder}};
}

}  // namespace localserver
