/*
 * Asks the lobby server for packages, sorts them onto shelves, and sends the requests that open,
 * confirm or report orders. An answer with packages refills the shelves, is announced by a
 * notification, and leads to a request to the phone's store for the products. Order requests pass
 * through one helper, which logs the answer if the caller gives no callback. Payments by phone
 * bill take a path of their own: price points are read and selected first, and the selected ones
 * are then sent to get matching packages.
 */
#include "client/common/model/premium/PremiumProxy.h"

#include <algorithm>

#include "client/common/Session.h"
#include "client/common/model/premium/DumpText.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/social/BrisloSocialConnection.h"
#include "client/tools/AndroidPurchaseManager.h"
#include "devlibs/logger/Logger.h"
#include "platform/Json.h"
#include "platform/Numbers.h"

namespace der2::common::model::premium {

using platform::toInt64;
using rest::LobbyServerRequest;

PremiumProxy* PremiumProxy::current() {
  const platform::Facade* core = coreFacade();
  return core ? core->retrieveProxy<PremiumProxy>(NAME).get() : nullptr;
}

// Needs a session, since the price points depend on whether the player is a guest. The country
// names may come last: they are looked up only when a label is asked for.
void PremiumProxy::onRegister() {
  getPremiumPackages();
  getMobilePricePoints();
  MobileProviderCountry::parse();
}

// The catalogue.

void PremiumProxy::getPremiumPackages(bool bulk) {
  sendRequest(make<LobbyServerRequest>("getPremiumPackages",
                                       callback(this, &PremiumProxy::handlePackages), Value(),
                                       Callback(), QStringList(), 0, bulk));
}

namespace {

// Null for a record that is not an object, so the result needs a check before use.
PremiumProxy::Package packageOf(const Value& record) {
  if (!record.isObject()) return nullptr;
  return make<PremiumPackageVO>(record, common::IMVCActor::configuration()->currency());
}

void loadProducts(const PremiumProxy::Shelf& packages) {
  QStringList products;
  for (const auto& package : packages) {
    if (package && !package->googleId.isEmpty()) products += package->googleId;
  }
  if (!products.isEmpty()) tools::AndroidPurchaseManager::getInstance().loadProducts(products);
}

}  // namespace

void PremiumProxy::handlePackages(const Value& result) {
  ftdTitle_ = result["ftdTitle"].toText(QString());
  ftdPackage_ = packageOf(result["ftdPackage"]);
  quickBuyTablePackage_ = packageOf(result["quickDeposit"]);

  Shelf sold{ftdPackage_};
  // Pointers, so that the loops clear and sort the member shelves and not copies of them.
  const std::initializer_list<Shelf*> shelves{&chipsPackages_, &coinsPackages_, &comboPackages_};
  for (Shelf* shelf : shelves) shelf->clear();
  for (const Value& record : result["premiumPackages"].items()) {
    const Package package = packageOf(record);
    if (!package) continue;
    sold += package;
    // A package with both coins and chips goes to the combos, one with only coins or only chips to
    // its own shelf. One with neither is on no shelf, but stays in the list for the store.
    if (package->coins() > 0)
      (package->chips() > 0 ? comboPackages_ : coinsPackages_) += package;
    else if (package->chips() > 0)
      chipsPackages_ += package;
  }
  // Cents don't count.
  const auto price = [](const Package& package) { return toInt64(package->getPrice()); };
  // The searches for the closest package take the first that fits, so they rely on this order. The
  // sort is stable, so packages that differ only in cents stay as the server sent them: 4.99
  // before 4.20 remains so.
  for (Shelf* shelf : shelves) std::ranges::stable_sort(*shelf, {}, price);

  // Sent only now, as receivers may read the shelves at once.
  sendAndRoute(PREMIUM_PACKAGES_LOADED);
  loadProducts(sold);
}

// Leaves the shelves alone, so getPackageById does not find these packages unless the catalogue
// has them too.
Value PremiumProxy::packagesOf(const Value& records) {
  Shelf offered;
  for (const Value& record : records.items()) {
    if (const Package package = packageOf(record)) offered += package;
  }
  loadProducts(offered);
  return Value::list(QList<Value>(offered.begin(), offered.end()));
}

namespace {

template <class Fits>
PremiumProxy::Package firstOf(const PremiumProxy::Shelf& shelf, const Fits& fits) {
  const auto found = std::ranges::find_if(shelf, fits);
  return found == shelf.end() ? nullptr : *found;
}

}  // namespace

// Combos are passed over even if they hold enough coins. With 100, 500 and 1000 coins on the
// shelf, 300 gives the package of 500.
PremiumProxy::Package PremiumProxy::getClosestCoinsPremiumPackage(std::int64_t coins) const {
  return firstOf(coinsPackages_, [&](const Package& each) { return each->coins() >= coins; });
}

PremiumProxy::Package PremiumProxy::getClosestChipsPremiumPackage(std::int64_t chips) const {
  return firstOf(chipsPackages_, [&](const Package& each) { return each->chips() >= chips; });
}

// The quick-buy package wins if it is enough, even over a cheaper one. If it has 1000 chips, a
// lack of 800 gives it, and a lack of 5000 goes to the chips shelf. Null if nothing on the shelf
// is enough and there is no quick-buy package.
PremiumProxy::Package PremiumProxy::packageFor(std::int64_t missingChips) const {
  if (quickBuyTablePackage_ && quickBuyTablePackage_->chips() >= missingChips)
    return quickBuyTablePackage_;
  const Package enough = getClosestChipsPremiumPackage(missingChips);
  return enough ? enough : quickBuyTablePackage_;
}

// Searches chips, then coins, then combos, so the first of equal ids wins. Null if the id is
// unknown and there is no quick-buy package.
PremiumProxy::Package PremiumProxy::getPackageById(const QString& id) const {
  const Shelf all = chipsPackages_ + coinsPackages_ + comboPackages_;
  const Package found = firstOf(all, [&](const Package& each) { return each->id == id; });
  return found ? found : quickBuyTablePackage_;
}

// Orders.

void PremiumProxy::tell(const QString& method, const Value& params, const Callback& onAnswer,
                        const Callback& onFault, const QStringList& handledErrors) {
  // Captures nothing, so it stays valid until the answer arrives, after this call has returned.
  const auto log = [](const Value& answer) {
    logger::Logger::getChannel("new premium")->logObject(answer);
  };
  sendRequest(make<LobbyServerRequest>(method, onAnswer ? onAnswer : callback(log), params, onFault,
                                       handledErrors));
}

void PremiumProxy::place(const QString& method, const QString& itemId, const Value& hash,
                         const Callback& callback, const Callback& onFault,
                         const QStringList& handledErrors) {
  tell(method,
       Value::object(
           {{"itemId", itemId}, {"hash", hash}, {"ssl", getLaunchVar("ssl").toInt() != 0}}),
       callback, onFault, handledErrors);
}

void PremiumProxy::placeGoogleOrder(const QString& itemId, const Value& hash,
                                    const Callback& callback, const Callback& onFault,
                                    const QStringList& handledErrors) {
  place("placeGoogleOrder", itemId, hash, callback, onFault, handledErrors);
}

void PremiumProxy::placeAppleOrder(const QString& itemId, const Value& hash,
                                   const Callback& callback) {
  place("placeAppleOrder", itemId, hash, callback);
}

void PremiumProxy::placeFacebookOrder(const QString& itemId, const Value& hash,
                                      const Callback& callback) {
  place("placeFacebookOrder", itemId, hash, callback);
}

// The store's response is sent as one text field made by dumpText, not as a nested object.
void PremiumProxy::googleOrderStatus(const QString& orderId, const Value& response,
                                     const Callback& callback, const Callback& onFault) {
  tell("confirmGoogleOrder",
       Value::object({{"orderId", orderId}, {"responseObject", dumpText(response)}}), callback,
       onFault, LobbyServerRequest::ANY_ERROR);
}

void PremiumProxy::appleOrderStatus(const QString& orderId, const Callback& callback) {
  tell("confirmAppleOrder", Value::object({{"orderId", orderId}}), callback);
}

void PremiumProxy::facebookOrderStatus(const QString& signedRequest, const Callback& callback) {
  tell("facebookOrderStatus", Value::object({{"signed_request", signedRequest}}), callback);
}

// The same value serves as code and as text, unlike in faceookOrderError, which gets an object
// with a field for each.
void PremiumProxy::googleOrderError(const Value& error, const QString& orderId) {
  tell("paymentError",
       Value::object(
           {{"error_code", error}, {"error_message", dumpText(error)}, {"orderId", orderId}}));
}

void PremiumProxy::appleOrderError(const Value& error, const QString& orderId) {
  googleOrderError(error, orderId);
}

void PremiumProxy::faceookOrderError(const Value& error, const QString& orderId) {
  tell("paymentError", Value::object({{"error_code", error["error_code"]},
                                      {"error_message", dumpText(error["error_message"])},
                                      {"orderId", orderId}}));
}

// Payments by phone bill.

void PremiumProxy::getMobilePricePoints() {
  pricePoints_.clear();
  // A guest has one empty price point.
  const Value offered = session()->isGuest
                            ? Value::object({{"pricepoints", Value::list({Value::object()})}})
                            : social::BrisloSocialConnection::getInstance()
                                  .fbConnection()
                                  ->userObject()["payment_mobile_pricepoints"];
  // The old price points are gone by now, so without an offer no mobile packages are available.
  if (!offered.isObject()) return;
  pricePoints_.read(offered["pricepoints"]);
  selectPricePoints();
}

// The variable lists dollar amounts, such as "5,10,20", which asks for up to three price points,
// none below 5.
void PremiumProxy::selectPricePoints() {
  QList<double> thresholds;
  const Value amounts = configuration()->getConfigVar("mobilePricepointThresholds");
  for (const QString& amount : amounts.toText(QString()).split(u',', Qt::SkipEmptyParts))
    thresholds += platform::parseNumber(amount);
  pricePoints_.select(thresholds, configuration()->currency().usdExchange);
}

void PremiumProxy::changeCountry(const QString& country) {
  pricePoints_.country = country;
  // The selection is stored, not derived, so it must follow the country at once. A country without
  // price points leaves it empty.
  selectPricePoints();
}

void PremiumProxy::getMobilePremiumPackages(int count, bool coins) {
  getMobilePricePoints();
  // With a count of 0 or less, the price points are still refreshed, and only the request is left
  // out.
  if (count <= 0) return;
  const core::CurrencyInfo& currency = configuration()->currency();
  const auto inDollars = [&](double amount) {
    // Rounds to whole cents: 10 at a rate of 0.1237 is 123.7 cents, thus 124, and gives 1.24.
    return platform::roundHalfUp(amount * currency.usdExchange * 100) / 100;
  };
  const Value points = Value::list();
  for (const Ref<MobilePricePointVO>& each : pricePoints_.selected()) {
    points.append(Value::object({{"id", each->id},
                                 {"basePayoutUsd", inDollars(each->payerBaseAmount)},
                                 {"payoutUsd", inDollars(each->payerAmount)},
                                 {"payout", each->payerAmount},
                                 {"currency", currency.currency}}));
  }
  tell("getMobilePremiumPackages",
       Value::object(
           {{"coins", coins}, {"count", count}, {"pricepoints", platform::json::write(points)}}),
       session()->onlyHere(callback(this, &PremiumProxy::handleMobilePackages)));
}

// The packages are not kept here: receivers get them only in the notification's body, cheapest
// first by whole units of the price.
void PremiumProxy::handleMobilePackages(const Value& result) {
  QList<Ref<MobilePremiumPackageVO>> packages;
  for (const Value& record : result["premiumPackages"].items())
    packages += make<MobilePremiumPackageVO>(record);
  std::ranges::stable_sort(packages, {}, [](const auto& each) { return toInt64(each->price); });
  const Value body = Value::list();
  for (const auto& each : packages) body.append(each);
  sendAndRoute(MOBILE_PREMIUM_PACKAGES_LOADED, body);
}

}  // namespace der2::common::model::premium
