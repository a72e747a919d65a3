#include "client/common/model/premium/PremiumProxy.h"

#include <algorithm>

#include "client/rest/LobbyServerRequest.h"
#include "platform/Numbers.h"

namespace der2::common::model::premium {

using rest::LobbyServerRequest;

PremiumProxy* PremiumProxy::current() {
  const platform::Facade* core = coreFacade();
  return core ? core->retrieveProxy<PremiumProxy>(NAME).get() : nullptr;
}

void PremiumProxy::onRegister() { getPremiumPackages(); }

// The catalogue.

void PremiumProxy::getPremiumPackages(bool bulk) {
  sendRequest(make<LobbyServerRequest>("getPremiumPackages",
                                       callback(this, &PremiumProxy::handlePackages), Value(),
                                       platform::Callback(), QStringList(), 0, bulk));
}

void PremiumProxy::handlePackages(const Value& result) {
  const auto packageOf = [](const Value& record) {
    return record.isObject() ? make<PremiumPackageVO>(record, configuration()->currency())
                             : Package();
  };
  ftdTitle_ = result["ftdTitle"].toText(QString());
  ftdPackage_ = packageOf(result["ftdPackage"]);
  quickBuyTablePackage_ = packageOf(result["quickDeposit"]);
  for (Shelf* shelf : {&chipsPackages_, &coinsPackages_, &comboPackages_}) shelf->clear();
  for (const Value& record : result["premiumPackages"].items()) {
    const Package package = packageOf(record);
    if (!package) continue;
    const bool chips = package->chips() > 0;
    const bool coins = package->coins() > 0;
    if (chips && coins)
      comboPackages_ += package;
    else if (coins)
      coinsPackages_ += package;
    else if (chips)
      chipsPackages_ += package;
  }
  for (Shelf* shelf : {&chipsPackages_, &coinsPackages_, &comboPackages_}) sort(*shelf);
  sendAndRoute(PREMIUM_PACKAGES_LOADED);
}

// Cents don't count.
void PremiumProxy::sort(Shelf& shelf) {
  std::ranges::stable_sort(
      shelf, {}, [](const Package& package) { return platform::toInt64(package->getPrice()); });
}

namespace {

template <class Fits>
PremiumProxy::Package firstOf(const PremiumProxy::Shelf& shelf, const Fits& fits) {
  const auto found = std::ranges::find_if(shelf, fits);
  return found == shelf.end() ? nullptr : *found;
}

}  // namespace

PremiumProxy::Package PremiumProxy::getClosestCoinsPremiumPackage(std::int64_t coins) const {
  return firstOf(coinsPackages_, [&](const Package& each) { return each->coins() >= coins; });
}

PremiumProxy::Package PremiumProxy::getClosestChipsPremiumPackage(std::int64_t chips) const {
  return firstOf(chipsPackages_, [&](const Package& each) { return each->chips() >= chips; });
}

PremiumProxy::Package PremiumProxy::getPackageById(const QString& id) const {
  const auto all = chipsPackages_ + coinsPackages_ + comboPackages_;
  const Package found = firstOf(all, [&](const Package& each) { return each->id == id; });
  return found ? found : quickBuyTablePackage_;
}

}  // namespace der2::common::model::premium
