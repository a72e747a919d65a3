#pragma once

#include "client/common/Names.h"
#include "client/core/Configuration.h"

namespace der2::common::model::premium {

// How the player pays. On the phone it is always `GOOGLE`.
struct PaymentMethod {
  inline static const QString FB = QStringLiteral("payment.fb");
  inline static const QString APPLE = QStringLiteral("payment.apple");
  inline static const QString GOOGLE = QStringLiteral("payment.google");
  inline static const QString PLAY_SPAN = QStringLiteral("payment.playSpan");
};

// Chips, coins or both for real money, from the server's record.
class PremiumPackageVO : public platform::Object {
 public:
  explicit PremiumPackageVO(const Value& record = {}, const core::CurrencyInfo& currency = {});

  // The totals for `quantity` units.
  std::int64_t chips() const { return std::int64_t(quantity) * chips_; }
  std::int64_t coins() const { return std::int64_t(quantity) * coins_; }
  // In the player's currency. Both prices are 0 if the server gives none.
  double getPrice() const;
  double getUSDPrice() const;

  const QString id;
  const QString title;
  const QString description;
  const bool topSeller;
  const bool bestOffer;
  const int discount;  // extra per cent
  const int quantity;
  const QString productUrl;
  const QString imageUrl;
  // The id in the phone's store; empty if it is not sold there.
  const QString googleId;
  core::CurrencyInfo currencyInfo;

 private:
  const int chips_;
  const int coins_;
  const Value prices_;
};

}  // namespace der2::common::model::premium
