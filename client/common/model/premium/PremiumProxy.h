#pragma once

#include "client/common/model/premium/MobilePricePoints.h"
#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/rest/RestableProxy.h"

namespace der2::common::model::premium {

// The packages on sale, and all requests about orders. The packages are sorted into three shelves,
// cheapest first, which are empty until the server has answered.
class PremiumProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("PremiumProxy");
  // Sent when packages have arrived. The body of the second is a list of `MobilePremiumPackageVO`.
  inline static const QString PREMIUM_PACKAGES_LOADED = QStringLiteral("premiumPackagesLoaded");
  inline static const QString MOBILE_PREMIUM_PACKAGES_LOADED =
      QStringLiteral("mobilePremiumPackagesLoaded");
  using Callback = platform::Callback;
  using Package = Ref<PremiumPackageVO>;
  using Shelf = QList<Package>;

  PremiumProxy() : RestableProxy(NAME) {}
  // Null before the player has logged in.
  static PremiumProxy* current();
  void onRegister() override;

  void getPremiumPackages(bool bulk = true);
  const Shelf& chipsPackages() const { return chipsPackages_; }
  const Shelf& coinsPackages() const { return coinsPackages_; }
  const Shelf& comboPackages() const { return comboPackages_; }

  // The cheapest package with at least that many, or null.
  Package getClosestCoinsPremiumPackage(std::int64_t coins) const;
  Package getClosestChipsPremiumPackage(std::int64_t chips) const;
  // Offered to players who are short of chips.
  const Package& quickBuyTablePackage() const { return quickBuyTablePackage_; }
  // For a player who is short of that many chips: the quick-buy package if it has enough, else the
  // cheapest package that has. If none has enough, the quick-buy package too.
  Package packageFor(std::int64_t missingChips) const;
  // Returns the quick-buy package for an unknown id.
  Package getPackageById(const QString& id) const;

  // Reads the packages of an offer into a list of `PremiumPackageVO`, and asks the store for their
  // products.
  static Value packagesOf(const Value& records);

  // The offer for players who have never bought anything: its text's id, and its package or null.
  const QString& ftdTitle() const { return ftdTitle_; }
  const Package& ftdPackage() const { return ftdPackage_; }

  // Orders. `itemId` is the package's `googleId` for the phone's store, and its `id` for the social
  // network. The answer to a new order holds its "orderId".
  void placeGoogleOrder(const QString& itemId, const Value& hash = nullptr,
                        const Callback& callback = {}, const Callback& onFault = {},
                        const QStringList& handledErrors = {});
  void placeAppleOrder(const QString& itemId, const Value& hash = nullptr,
                       const Callback& callback = {});
  void placeFacebookOrder(const QString& itemId, const Value& hash = nullptr,
                          const Callback& callback = {});
  // Shows no alert for an error: the caller tells the player, who has paid already.
  void googleOrderStatus(const QString& orderId, const Value& response,
                         const Callback& callback = {}, const Callback& onFault = {});
  void appleOrderStatus(const QString& orderId, const Callback& callback = {});
  void facebookOrderStatus(const QString& signedRequest, const Callback& callback = {});
  void googleOrderError(const Value& error, const QString& orderId);
  void appleOrderError(const Value& error, const QString& orderId);
  void faceookOrderError(const Value& error, const QString& orderId);

  // Payments by phone bill, which the social network offers its members.
  void getMobilePricePoints();
  // Sends "mobilePremiumPackagesLoaded" when they have arrived.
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
  // Without `onAnswer`, the answer is logged.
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
