/*
 * Reads a package from its record and works out its price for the whole quantity, which is at
 * least 1. A price given in the player's currency comes first, and dollars are converted only
 * where it is missing.
 */
#include "client/common/model/premium/PremiumPackageVO.h"

#include <cmath>

namespace der2::common::model::premium {

namespace {
// NaN and infinity become 0, which keeps sorting by price well defined.
double orNothing(double price) { return std::isfinite(price) ? price : 0; }
}  // namespace

PremiumPackageVO::PremiumPackageVO(const Value& record, const core::CurrencyInfo& currency)
    : id(record["id"].toText(QString())),
      title(record["title"].toText(QString())),
      description(record["description"].toText(QString())),
      topSeller(record["topSeller"].toFlag()),
      bestOffer(record["bestOffer"].toFlag()),
      discount(record["discount"].toInt()),
      quantity(std::max(record["quantity"].toInt(), 1)),
      productUrl(record["productUrl"].toText(QString())),
      imageUrl(record["imageUrl"].toText(QString())),
      googleId(record["googleid"].toText(QString())),
      currencyInfo(currency),
      chips_(record["chips"].toInt()),
      coins_(record["coins"].toInt()),
      prices_(record["currencies"].copy()) {}

double PremiumPackageVO::getPrice() const {
  const Value& price = prices_[currencyInfo.currency];
  if (!price.isNone()) return orNothing(price.toNumber() * quantity);
  // The dollar price already includes the quantity: 3 units at 2 dollars and a rate of 0.5 give 6
  // * 0.5 = 3.
  return orNothing(getUSDPrice() * currencyInfo.inverseUsdExchange);
}

double PremiumPackageVO::getUSDPrice() const {
  return orNothing(prices_["USD"].toNumber() * quantity);
}

}  // namespace der2::common::model::premium
