/*
 * Lays out the dialog for packages paid by phone bill and declares the classes that run it. The
 * view's constructor creates the tiles; the mediator then wraps each in a MobilePremiumPackage and
 * joins their radio buttons into one group. A tile's controller remembers its package, so the
 * chosen button leads straight to what is to be paid. The mediator itself keeps only the kind of
 * package, for requests after a change of country.
 */
#pragma once

#include "client/common/AbstractCommand.h"
#include "client/common/AbstractPopupMediator.h"
#include "client/common/StartupRows.h"
#include "client/common/ViewMediator.h"
#include "client/common/model/premium/MobilePricePoints.h"
#include "client/gameElements/CheckBox.h"
#include "client/main/view/options/ComboSelector.h"

namespace der2::main::view::buyPremiumMobile {

// Ties the command to the notification that packages are loaded. It does not register the dialog
// itself.
void registerMobilePackages(common::StartupRows& rows);

using Text = Ref<gameElements::GuiTextField>;

// The layout of one package. `chips` and `coins` are places for pictures.
class MobilePremiumPackageAssets : public platform::Container {
 public:
  MobilePremiumPackageAssets();

  // The price box begins at 36, just where this one ends. Both are 170 wide, which leaves a gap of
  // 7 between tiles placed 177 apart.
  const Text amountTxt = effects::goldText(28, {0, 0, 170, 36});
  const Text priceTxt = effects::goldText(22, {0, 36, 170, 30});
  // Both pictures start visible at the same origin. setPremiumPackage() shows each one only if its
  // amount is above zero.
  const Ref<platform::Container> chips = make<platform::Container>();
  const Ref<platform::Container> coins = make<platform::Container>();
  const Ref<platform::Container> radio = make<platform::Container>();
};

// Texts and places only: this edition has no pictures for the dialog, and never creates it.
class BuyPremiumMobileAssets : public platform::Container, public common::PopupView {
 public:
  BuyPremiumMobileAssets();
  // The refusal button doubles as the close button, so the mediator adds no click listener of its
  // own to it.
  Ref<platform::DisplayObject> closeButton() const override { return noThanksBtn; }

  const Text titleTxt = effects::goldText(46, {120, 20, 900, 60});
  const Text headerTxt = effects::goldText(24, {60, 100, 1020, 64});
  const Text countryTxt = effects::goldText(24, {60, 180, 300, 50});
  const Ref<options::ComboSelectorAssets> country = make<options::ComboSelectorAssets>();
  const Text currencyTxt = effects::goldText(18, {60, 500, 700, 50});
  const Text helpBtn = effects::goldText(18, {780, 500, 300, 50});
  // Filled by the constructor. The mediator finds the tiles by their index, so nothing else may be
  // added here.
  const Ref<platform::Container> packages = make<platform::Container>();
  const Text noThanksBtn = effects::goldText(28, {130, 580, 270, 60});
  const Text continueBtn = effects::goldText(28, {500, 580, 270, 60});
};

// One package on offer.
class MobilePremiumPackage : public devlib::display::ViewController<MobilePremiumPackageAssets> {
 public:
  using Package = Ref<common::model::premium::MobilePremiumPackageVO>;
  using PricePoint = Ref<common::model::premium::MobilePricePointVO>;

  // The view must already have its radio container, as the radio button is built on it.
  explicit MobilePremiumPackage(const Ref<MobilePremiumPackageAssets>& view);
  const Ref<gameElements::RadioButton>& radioButton() const { return radioButton_; }
  // Null before the first package and whenever the tile is hidden.
  const Package& premiumPackage() const { return package_; }
  // Null hides it.
  void setPremiumPackage(const Package& package, const PricePoint& price);

 private:
  const Ref<gameElements::RadioButton> radioButton_;
  Package package_;
};

// Packages that are paid by phone bill, in a country of the player's choice.
class BuyPremiumMobileMediator
    : public common::ViewMediator<BuyPremiumMobileAssets, common::AbstractPopupMediator> {
 public:
  // The key by which the command finds the mediator. name() returns a different string, so the two
  // cannot stand in for each other.
  inline static const QString NAME = QStringLiteral("BuyPremiumMobileMediator");
  // The number of packages to request.
  static constexpr int COUNT = 6;

  explicit BuyPremiumMobileMediator(const Ref<BuyPremiumMobileAssets>& view)
      : ViewMediator(NAME, view) {}
  QString name() const override { return "BuyPremiumMobile"; }
  void onRegister() override;
  // A list of `MobilePremiumPackageVO`.
  void show(const Value& packages) override;

 private:
  void changeCountry();
  void pay();

  // In the order of the tiles on screen and of the ids in choice_.
  QList<Ref<MobilePremiumPackage>> packages_;
  const Ref<gameElements::RadioButtonGroup> choice_ = make<gameElements::RadioButtonGroup>();
  // Null until onRegister() creates it.
  Ref<options::ComboSelector> countries_;
  // The kind of the list shown last: true if its first package has coins.
  bool coins_ = false;
};

class ShowMobilePremiumPackages : public common::AbstractCommand {
 public:
  // Expects the list of packages as the notification's body and passes it to the dialog as it is.
  void execute(const platform::Notification& notification) override;
};

}  // namespace der2::main::view::buyPremiumMobile
