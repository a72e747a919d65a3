/*
 * Runs the shop for chips and coins. The command opens the dialog, `show` picks the tab and keeps
 * the opener's payment callback, and the shelves are filled from `PremiumProxy`, at once and again
 * when packages arrive. A chosen package goes out as a purchase request whose callback tells the
 * opener and closes the shop. Registration of the related offers and the first-deposit offer,
 * which `BrokeOfferMediator` also uses, live here too.
 */
#include "client/main/view/buyPremium/BuyPremiumMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/Localization.h"
#include "client/gameTable/view/GameTableView.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/brokeOffer/BrokeOfferMediator.h"
#include "client/main/view/buyPremiumMobile/BuyPremiumMobileMediator.h"
#include "client/main/view/facebookOffer/FacebookOfferMediator.h"
#include "client/main/view/limitedOffer/FTDOfferMediator.h"
#include "client/tools/AndroidPurchaseManager.h"

namespace der2::main::view::buyPremium {

using common::model::premium::PremiumProxy;
using kit::guiModule::gui::GuiBitmap;

namespace {

// Ahead of all other dialogs in the queue.
constexpr int kOfferPriority = 30;

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

Ref<GuiBitmap> picture(const QString& name) { return make<GuiBitmap>("purchase/" + name, atlas()); }

}  // namespace

// Also registers the dialog that `offerFirstDeposit` later looks up by name, as well as the broke,
// mobile and Facebook offers.
void registerShop(common::StartupRows& rows) {
  rows.addDialog<BuyPremiumAssets, BuyPremiumMediator>();
  rows.addCommand<ShowBuyPremiumPanelCommand>(MainNotifications::BUY_PREMIUM);
  rows.addDialog<limitedOffer::LimitedOfferAssets, limitedOffer::FTDOfferMediator>();
  brokeOffer::registerBrokeOffer(rows);
  buyPremiumMobile::registerMobilePackages(rows);
  facebookOffer::registerFacebookOffer(rows);
}

// Both backgrounds lie on top of each other in the same place, and `selectFrame` shows one of
// them. A new tab starts unselected.
TabButtonAssets::TabButtonAssets(bool isFirst)
    : normal_(picture(isFirst ? "buy chips/t4" : "buy fenniks/t2")),
      selected_(picture(isFirst ? "buy chips/t3" : "buy fenniks/t1")) {
  const auto logo = picture(isFirst ? "buy chips/icon" : "buy fenniks/icon");
  logo->moveTo(s(20), s(2));
  add(normal_, selected_, logo, label_);
  setHandCursor(true);
  // The pictures and the label would otherwise catch the pointer in place of the button itself.
  setChildrenTakePointer(false);
  selectFrame(1);
}

double TabButtonAssets::spacing() const { return s(400); }

void TabButtonAssets::selectFrame(const Value& frame) {
  // Frame 2 is the selected look, and any other number gives the normal one.
  selected_->setVisible(frame.toInt() == 2);
  normal_->setVisible(frame.toInt() != 2);
}

BuyPremiumAssets::BuyPremiumAssets() : DialogBasicAssets("purchase/buy chips/icon", atlas(), 1) {
  tabsContainer->moveTo(s(171), s(116));
  // The extra 6 widens the gap after the third tile, so that the right group lines up with the
  // second combo: tile 2 is at 32 + 360 = 392, and tile 3 at 32 + 540 + 6 = 578.
  for (int i = 0; i < packages->childCount(); ++i) {
    // Three tiles stand above each combo.
    packages->childAt(i)->moveTo(s(32 + 180 * i + (i > 2 ? 6 : 0)), s(210));
  }
  comboPackages->childAt(0)->moveTo(s(32), s(498));
  comboPackages->childAt(1)->moveTo(s(578), s(498));
  add(tabsContainer, packages, comboPackages);
}

BuyPremiumMediator::BuyPremiumMediator(const Ref<BuyPremiumAssets>& view)
    : ViewMediator(NAME, view, QString("premium_close")) {
  respond(PremiumProxy::PREMIUM_PACKAGES_LOADED, &BuyPremiumMediator::respondToPackages);
}

void BuyPremiumMediator::onRegister() {
  assets().setHeader(localization()->getText("BuyPremium_Title"));
  packages_ = make<PremiumPackages>(assets().packages, "PremiumPackages", "BrokeOffer_BestOffer");
  combos_ = make<PremiumPackages>(assets().comboPackages, "PremiumPackages", "BrokeOffer_Discount");
  // Tiles and combos share one handler, since the event itself carries the chosen package.
  for (const auto& row : {packages_, combos_})
    row->addEventListener(BuyPremiumEvent::BUY, callback(this, &BuyPremiumMediator::buy));
  tabs_ = make<gameElements::TabsContainer>(assets().tabsContainer, [](bool isFirst) {
    return Ref<gameElements::TabView>(make<TabButtonAssets>(isFirst));
  });
  // The order of the two calls matters: `show` selects chips as index 0 and coins as index 1.
  tabs_->addItem(localization()->getText("BuyPremium_Tab_BuyChips"),
                 callback(this, [this] { showShelf(false); }), true);
  tabs_->addItem(localization()->getText("BuyPremium_Tab_BuyCoins"),
                 callback(this, [this] { showShelf(true); }), true);
}

void BuyPremiumMediator::show(const Value& data) {
  const bool coins = data["coins"].toFlag();
  // Replaced at each opening, so that a payment is not reported to whoever opened the shop before.
  onPaymentSuccess_ = data["onPaymentSuccess"].toCallback();
  tabs_->selectByIndex(coins ? 1 : 0);
  // Fills the shelf directly, so the right packages appear whether or not selecting the tab runs
  // its callback.
  showShelf(coins);
  AbstractPopupMediator::show(data);
  // The request at the start may have failed.
  PremiumProxy* store = PremiumProxy::current();
  // An empty chips list is taken as the sign that the packages are not there yet. Once they load,
  // `respondToPackages` fills the open dialog.
  if (store && store->chipsPackages().isEmpty()) store->getPremiumPackages(false);
}

void BuyPremiumMediator::showShelf(bool coins) {
  coins_ = coins;
  showPackages();
}

void BuyPremiumMediator::respondToPackages() {
  // A hidden dialog can skip this, because `show` fills the shelf anyway.
  if (view()->visible()) showPackages();
}

void BuyPremiumMediator::showPackages() {
  const PremiumProxy* store = PremiumProxy::current();
  if (!store) return;
  // The tab decides only the upper tiles. The combos are the same on both tabs.
  packages_->setPackages(coins_ ? store->coinsPackages() : store->chipsPackages());
  combos_->setPackages(store->comboPackages());
}

void BuyPremiumMediator::buy(const BuyPremiumEvent& event) {
  // The opener's callback is copied, since the shop may be opened again with another one before
  // this payment ends. The opener is told before the dialog closes.
  const auto paid = [tell = onPaymentSuccess_, close = closeThis()] {
    tell();
    close();
  };
  sendNotification(
      MainNotifications::BUY_PREMIUM_PACKAGE,
      Value::object({{"premiumPackage", event.premiumPackage}, {"callback", callback(paid)}}));
}

void BuyPremiumMediator::payMobile() {
  // Closing leaves `coins_` alone, so the request below still asks for the kind of package on the
  // tab that was open.
  close();
  PremiumProxy::current()->getMobilePremiumPackages(
      buyPremiumMobile::BuyPremiumMobileMediator::COUNT, coins_);
}

void BuyPremiumMediator::offerFirstDeposit() {
  // The conditions are checked inside the callback and not at the call, because a payment may
  // start while a game is being finished. Nothing is offered unless the session's `isFTD` is set
  // and there is a store with no payment in progress.
  gameTable::GameTableView::afterGame(callback([] {
    using Store = tools::AndroidPurchaseManager;
    // The player's first payment may be under way.
    if (!session()->isFTD || !Store::hasStore() || Store::getInstance().isPaying()) return;
    const auto offer = getFacade("Main")->retrieveMediator(limitedOffer::FTDOfferMediator::NAME);
    // The action gets no data, only the dialog and a priority that puts it ahead of the other
    // dialogs.
    session()->queueOnce(make<common::actions::ShowPopupAction>(offer, Value(), kOfferPriority));
  }));
}

// "callback" and "onPaymentSuccess" in the body differ: the first waits until the dialogs are
// free, paid or not, while the second is kept by `show` for a payment. A body that is not an
// object becomes an empty one, which opens the chips tab.
void ShowBuyPremiumPanelCommand::execute(const platform::Notification& notification) {
  const Value& body = notification.body();
  common::PopupManager& dialogs = *session()->popupManager();
  // An offer may follow the shop, and the opener's callback waits for that too.
  dialogs.showPopup(facade()->retrieveMediator<BuyPremiumMediator>(BuyPremiumMediator::NAME),
                    body.isObject() ? body : Value::object(),
                    dialogs.thenWhenFree(body["callback"].toCallback()));
}

}  // namespace der2::main::view::buyPremium
