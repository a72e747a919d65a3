/*
 * Shows packages that are paid by phone bill and starts the payment for the one chosen. When
 * PremiumProxy reports loaded packages, a command opens the dialog with them, provided its
 * mediator is registered. onRegister must come first, as it builds the tile controllers, the radio
 * group and the country list that show() and pay() use. A change of country asks the proxy for
 * packages of the same kind again. Payment leaves as a PAY notification that carries its follow-up
 * actions.
 */
#include "client/main/view/buyPremiumMobile/BuyPremiumMobileMediator.h"

#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/core/model/payments/FBPayData.h"
#include "client/main/BuyPremiumPackageCommand.h"
#include "client/main/QuestProxy.h"
#include "devlibs/devlib/actions/SimpleActions.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Numbers.h"
#include "platform/Runtime.h"

namespace der2::main::view::buyPremiumMobile {

using common::model::premium::MobilePremiumPackageVO;
using common::model::premium::MobileProviderCountry;
using common::model::premium::PremiumProxy;
using core::model::payments::FBPayData;
using devlib::actions::CallFunctionAction;
using effects::setGold;

void registerMobilePackages(common::StartupRows& rows) {
  rows.addCommand<ShowMobilePremiumPackages>(PremiumProxy::MOBILE_PREMIUM_PACKAGES_LOADED);
}

MobilePremiumPackageAssets::MobilePremiumPackageAssets() {
  add(chips, coins, amountTxt, priceTxt, radio);
}

BuyPremiumMobileAssets::BuyPremiumMobileAssets() {
  // The mediator requests the same COUNT of packages, so each has a tile.
  for (int i = 0; i < BuyPremiumMobileMediator::COUNT; ++i) {
    const auto package = make<MobilePremiumPackageAssets>();
    package->moveTo(s(40 + 177 * i), s(260));
    packages->addChild(package);
  }
  country->moveTo(s(380), s(180));
  // These buttons are plain text fields, so taking the pointer has to be switched on for them.
  for (const Text& button : {helpBtn, noThanksBtn, continueBtn}) {
    button->setTakesPointer(true);
    button->setHandCursor(true);
  }
  // The country selector goes in last and so lies in front of the packages and texts.
  add(titleTxt, headerTxt, countryTxt, packages, currencyTxt, helpBtn, noThanksBtn, continueBtn,
      country);
}

MobilePremiumPackage::MobilePremiumPackage(const Ref<MobilePremiumPackageAssets>& view)
    : ViewController(view), radioButton_(make<gameElements::RadioButton>(view->radio)) {}

// Null is stored as well, since pay() reads it to learn that the chosen tile has nothing to sell.
void MobilePremiumPackage::setPremiumPackage(const Package& package, const PricePoint& price) {
  package_ = package;
  view().setVisible(package != nullptr);
  if (!package) return;
  // Each picture follows its own amount, so a package with both shows both, while the text gives
  // only the larger amount.
  view().chips->setVisible(package->chips > 0);
  view().coins->setVisible(package->coins > 0);
  setGold(view().amountTxt, QString::number(std::max(package->chips, package->coins)));
  // Without a price point, or with an amount that is not finite, the price stays blank and the
  // package can still be chosen.
  const bool hasPrice = price && std::isfinite(price->payerAmount);
  setGold(view().priceTxt,
          hasPrice ? platform::toText(price->payerAmount) + u' ' + price->currency : QString());
}

void BuyPremiumMobileMediator::onRegister() {
  const BuyPremiumMobileAssets& view = assets();
  const std::pair<Text, const char*> texts[]{
      {view.titleTxt, "BuyPremium_PayMobileLabel"},
      {view.headerTxt, "BuyPremiumMobile_Header"},
      {view.countryTxt, "BuyPremiumMobile_SelectCountry"},
      {view.currencyTxt, "BuyPremiumMobile_ChangeCurrencyInfo"},
      {view.helpBtn, "BuyPremiumMobile_ChangeButton"},
      {view.noThanksBtn, "BuyPremiumMobile_noThanksLabel"},
      {view.continueBtn, "BuyPremiumMobile_ContinuteLabel"}};
  // These texts do not depend on the packages, so they are written once, when the mediator is
  // registered.
  for (const auto& [field, id] : texts) setGold(field, localization()->getText(id));

  for (int i = 0; i < view.packages->childCount(); ++i) {
    packages_ +=
        make<MobilePremiumPackage>(as<MobilePremiumPackageAssets>(view.packages->childAt(i)));
    // Buttons join the group in the order of packages_, because pay() uses the chosen button's id
    // as an index into that list.
    choice_->addButton(packages_.last()->radioButton());
  }

  QList<options::IComboData> countries;
  for (const MobileProviderCountry& each : PremiumProxy::current()->mobileAvailableCountries())
    countries += {each.data, each.label()};
  // With one country or none there is nothing to choose, so the texts about changing it are
  // hidden.
  for (const Text& each : {view.countryTxt, view.currencyTxt, view.helpBtn})
    each->setVisible(countries.size() > 1);
  countries_ = make<options::ComboSelector>(view.country);
  // The first country is selected at the start; value(0) gives an empty entry if there are none.
  countries_->setData(countries.value(0), countries);
  // Added after setData, so that filling the list cannot be taken for a change by the player.
  countries_->addEventListener(options::ComboSelector::CHANGE,
                               callback(this, &BuyPremiumMobileMediator::changeCountry));

  const auto help = [] {
    platform::Runtime::current().services().native->openAddress(
        "https://" + kit::facebookAPI::FacebookSettings::SITE() + "/help/www/217942441564255");
  };
  view.helpBtn->addEventListener("click", callback(this, help));
  view.continueBtn->addEventListener("click", callback(this, &BuyPremiumMobileMediator::pay));
}

void BuyPremiumMobileMediator::show(const Value& packages) {
  const PremiumProxy& store = *PremiumProxy::current();
  const auto first = packages.at(0).as<MobilePremiumPackageVO>();
  // The first package decides the kind for the whole list. An empty list, or a first entry of
  // another type, counts as chips.
  coins_ = first && first->coins > 0;
  // Runs over all the tiles, so those without a package in the list get null and disappear.
  for (qsizetype i = 0; i < packages_.size(); ++i) {
    const auto package = packages.at(i).as<MobilePremiumPackageVO>();
    packages_[i]->setPremiumPackage(
        package, package ? store.getMobilePricePoint(package->pricepointId) : nullptr);
  }
  // Selects the middle of the tiles in use: six packages give id 3, five give 2, one gives 0. The
  // smaller size keeps the id within the tiles if the list is longer.
  choice_->selectById(static_cast<unsigned>(std::min(packages.size(), packages_.size()) / 2));
  // The dialog opens only after its tiles and the selection are ready.
  AbstractPopupMediator::show(packages);
}

void BuyPremiumMobileMediator::changeCountry() {
  // The country is changed before the request, which names only the count and the kind of package.
  PremiumProxy::current()->changeCountry(countries_->selectedData().data.toText());
  PremiumProxy::current()->getMobilePremiumPackages(COUNT, coins_);
}

void BuyPremiumMobileMediator::pay() {
  // Relies on show() having selected a button. For an empty list that is button 0, whose package
  // is null, so the tap does nothing.
  const auto package = packages_[choice_->currentButton()->id]->premiumPackage();
  if (!package) return;
  // The actions go along with the payment data instead of running here. Their order is credit,
  // then closing the dialog, then the quest.
  const auto actions = BuyPremiumPackageCommand::creditActions(package->coins, package->chips);
  actions->pushAction(make<CallFunctionAction>(closeThis()));
  actions->pushAction(
      make<CallFunctionAction>(callback(QuestProxy::current(), &QuestProxy::handleBuyPremium)));
  sendAndRoute(core::CoreNotifications::PAY, make<FBPayData>(package->id, 1, package->hash, actions,
                                                             nullptr, package->pricepointId));
}

void ShowMobilePremiumPackages::execute(const platform::Notification& notification) {
  // Without a registered mediator the loaded packages are dropped silently.
  if (const auto dialog = facade()->retrieveMediator(BuyPremiumMobileMediator::NAME))
    session()->popupManager()->showPopup(dialog, notification.body());
}

}  // namespace der2::main::view::buyPremiumMobile
