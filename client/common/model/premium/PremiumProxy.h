#pragma once

#include "client/common/model/premium/MobilePricePoints.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/rest/RestableProxy.h"

namespace der2::common::model::premium {

// What the player can buy, and every request about an order. The packages stand on three shelves,
// the cheapest first; all is empty until the server has answered.
class PremiumProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("PremiumProxy");
  // Sent after each answer; the second one with the list of `MobilePremiumPackageVO`.
  inline static const QString PREMIUM_PACKAGES_LOADED = QStringLiteral("premiumPackagesLoaded");
  inline static const QString MOBILE_PREMIUM_PACKAGES_LOADED =
      QStringLiteral("mobilePremiumPackagesLoaded");
  using Callback = platform::Callback;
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
  // For who misses so many chips: the quick-buy package, or the cheapest that will do if that one
  // is too small.
  Package packageFor(std::int64_t missingChips) const;
  // The quick-buy package when no shelf has it.
  Package getPackageById(const QString& id) const;

  // A list of `PremiumPackageVO` for an offer of the server's. The store is asked for their
  // products.
  static Value packagesOf(const Value& records);

  // The offer for who has never bought: the id of its text, and the package or none.
  const QString& ftdTitle() const { return ftdTitle_; }
  const Package& ftdPackage() const { return ftdPackage_; }

  // Orders. The phone's store knows a product by `googleId`, the social network by the package's
  // id. The answer to a new order holds its "orderId".
  void placeGoogleOrder(const QString& itemId, const Value& hash = nullptr,
                        const Callback& callback = {}, const Callback& onFault = {},
                        const QStringList& handledErrors = {});
  void placeAppleOrder(const QString& itemId, const Value& hash = nullptr,
                       const Callback& callback = {});
  void placeFacebookOrder(const QString& itemId, const Value& hash = nullptr,
                          const Callback& callback = {});
  // Who has paid is told of a fault by whoever brings the payment.
  void googleOrderStatus(const QString& orderId, const Value& response,
                         const Callback& callback = {}, const Callback& onFault = {});
  void appleOrderStatus(const QString& orderId, const Callback& callback = {});
  void facebookOrderStatus(const QString& signedRequest, const Callback& callback = {});
  void googleOrderError(const Value& error, const QString& orderId);
  void appleOrderError(const Value& error, const QString& orderId);
  void faceookOrderError(const Value& error, const QString& orderId);

  // Payments by phone bill, which the social network offers its members.
  void getMobilePricePoints();
  // "mobilePremiumPackagesLoaded" follows.
  void getMobilePremiumPackages(int count, bool coins);
  Ref<MobilePricePointVO> getMobilePricePoint(const QString& id) const {
    return pricePoints_.byId(id);
  }
  bool mobilePackagesAvailable() const { return !pricePoints_.selected().isEmpty(); }
  const QString& selectedCountry() const { return pricePoints_.country; }
  const QList<MobileProviderCountry>& mobileAvailableCountries() const {
    return pricePoints_.countries();
  }
  void changeCountry(const QString& country);

 private:
  void handlePackages(const Value& result);
  void place(const QString& method, const QString& itemId, const Value& hash,
             const Callback& callback, const Callback& onFault = {},
             const QStringList& handledErrors = {});
  // Whoever does not care for the answer finds it in the log.
  void tell(const QString& method, const Value& params, const Callback& onAnswer = {},
            const Callback& onFault = {}, const QStringList& handledErrors = {});
  void selectPricePoints();
  void handleMobilePackages(const Value& result);

  Shelf chipsPackages_;
  Shelf coinsPackages_;
  Shelf comboPackages_;
  Package quickBuyTablePackage_;
  QString ftdTitle_;
  Package ftdPackage_;
  MobilePricePoints pricePoints_;
};

}  // namespace der2::common::model::premium
