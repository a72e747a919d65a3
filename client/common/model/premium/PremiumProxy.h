#pragma once

#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/rest/RestableProxy.h"

namespace der2::common::model::premium {

// What the player can buy, and every request about an order. The packages stand on three shelves,
// the cheapest first; all is empty until the server has answered.
class PremiumProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("PremiumProxy");
  // Sent after each answer.
  inline static const QString PREMIUM_PACKAGES_LOADED = QStringLiteral("premiumPackagesLoaded");
  using Package = Ref<PremiumPackageVO>;
  using Shelf = QList<Package>;

  PremiumProxy() : RestableProxy(NAME) {}
  // None before the player has logged in.
  static PremiumProxy* current();
  void onRegister() override;

  void getPremiumPackages(bool bulk = true);
  const Shelf& chipsPackages() const { return chipsPackages_; }
  const Shelf& coinsPackages() const { return coinsPackages_; }
  const Shelf& comboPackages() const { return comboPackages_; }

  // The cheapest package with as much; none when none has.
  Package getClosestCoinsPremiumPackage(std::int64_t coins) const;
  Package getClosestChipsPremiumPackage(std::int64_t chips) const;
  // Offered where chips are missing.
  const Package& quickBuyTablePackage() const { return quickBuyTablePackage_; }
  // The quick-buy package when no shelf has it.
  Package getPackageById(const QString& id) const;

  // The offer for who has never bought: the id of its text, and the package or none.
  const QString& ftdTitle() const { return ftdTitle_; }
  const Package& ftdPackage() const { return ftdPackage_; }

 private:
  void handlePackages(const Value& result);
  static void sort(Shelf& shelf);

  Shelf chipsPackages_;
  Shelf coinsPackages_;
  Shelf comboPackages_;
  Package quickBuyTablePackage_;
  QString ftdTitle_;
  Package ftdPackage_;
};

}  // namespace der2::common::model::premium
