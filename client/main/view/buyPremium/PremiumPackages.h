#pragma once

#include "client/common/model/premium/PremiumPackageVO.h"
#include "client/effects/GoldText.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::main::view::buyPremium {

using common::model::premium::PremiumPackageVO;

// A price in the player's currency, without the currency's name: "4.99", "12.5", "1.23k".
QString priceText(const PremiumPackageVO& package);

// The player wants to buy a package.
class BuyPremiumEvent : public platform::Event {
 public:
  inline static const QString BUY = QStringLiteral("buy");

  explicit BuyPremiumEvent(const Ref<PremiumPackageVO>& package)
      : Event(BUY), premiumPackage(package) {}
  Ref<Event> clone() const override { return make<BuyPremiumEvent>(premiumPackage); }

  const Ref<PremiumPackageVO> premiumPackage;
};

// The badge at a package's corner.
class BuyPremiumItemLabel : public platform::Container {
 public:
  explicit BuyPremiumItemLabel(bool isBestOffer);
  const Ref<gameElements::GuiTextField> bestOfferTxt;
};

// One package: its picture with the larger of its amounts.
class BuyPremiumItemAssets : public platform::Container {
 public:
  using Text = Ref<gameElements::GuiTextField>;

  BuyPremiumItemAssets();
  // `number` is the tile's place in its row, from 1.
  virtual void showPackage(const PremiumPackageVO& package, int number);

  const Ref<BuyPremiumItemLabel> bestOffer = make<BuyPremiumItemLabel>(true);
  const Ref<BuyPremiumItemLabel> topSeller = make<BuyPremiumItemLabel>(false);
  const Text priceCurrencyTxt;

 protected:
  struct Look {
    QString picture;
    double badgeX;  // design pixels, like the text's box
    int priceSize;
    effects::TextBox price;
  };
  explicit BuyPremiumItemAssets(const Look& look);
  void setPicture(const QString& name);
  void showBadges(const PremiumPackageVO& package);

 private:
  Ref<platform::Container> icon_ = make<platform::Container>();
  Text amountTxt_;
  Text discountTxt_;
};

// The wide tile of a package with both chips and Fenniks.
class BuyComboPremiumItemAssets : public BuyPremiumItemAssets {
 public:
  BuyComboPremiumItemAssets();
  void showPackage(const PremiumPackageVO& package, int number) override;

 private:
  const Text nameTxt_ = effects::goldText(24, {0, 10, 530, 36});
  const Text chipsTxt_ = effects::goldText(24, {186, 48, 110, 40}, "left");
  const Text coinsTxt_ = effects::goldText(24, {356, 48, 160, 40}, "left");
};

// Controls a tile. Sends a `BuyPremiumEvent` when it is tapped.
class BuyPremiumItem : public devlib::display::ViewController<BuyPremiumItemAssets> {
 public:
  // `screen` is the screen's name in analytics, `badgeId` the text id of the tile's badge.
  BuyPremiumItem(const Ref<BuyPremiumItemAssets>& view, int number, const QString& screen,
                 const QString& badgeId);

  // Null hides the tile.
  void setPremiumPackage(const Ref<PremiumPackageVO>& package);

 private:
  void setGlowing(bool glowing);
  void onClick();

  const int number_;
  const QString screen_;
  Ref<PremiumPackageVO> package_;
};

// A row of packages. Forwards the events of its tiles.
class PremiumPackages : public devlib::display::ViewController<platform::Container> {
 public:
  PremiumPackages(const Ref<platform::Container>& view, const QString& screen,
                  const QString& badgeId);
  void setPackages(const QList<Ref<PremiumPackageVO>>& packages);

 private:
  QList<Ref<BuyPremiumItem>> items_;
};

// A row of `count` tiles, `step` pixels apart.
template <class Tile>
Ref<platform::Container> rowOf(int count, double step) {
  const auto row = make<platform::Container>();
  for (int i = 0; i < count; ++i) {
    const auto tile = make<Tile>();
    tile->setX(step * i);
    row->addChild(tile);
  }
  return row;
}

}  // namespace der2::main::view::buyPremium
