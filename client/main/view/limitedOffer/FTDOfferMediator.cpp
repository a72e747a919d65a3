/*
 * Fills a purchase dialog from one premium package and passes that package on when the player
 * accepts. LimitedOfferAssets lays out pictures, texts and two buttons; onRegister gives them
 * their fixed captions and listeners. On show, a package is chosen first and the texts are written
 * from it before the base class opens the popup. The chosen package stays in package_, so claim
 * buys the same one whose price is on screen.
 */
#include "client/main/view/limitedOffer/FTDOfferMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/buyPremium/PremiumPackages.h"
#include "kit/analyticsSolutions/Reporters.h"

namespace der2::main::view::limitedOffer {

using common::model::premium::PremiumPackageVO;
using common::model::premium::PremiumProxy;
using core::Sounds;
using effects::setGold;
using gameElements::TitledGuiButton;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

Ref<kit::guiModule::gui::GuiBitmap> picture(const QString& name, double x, double y) {
  const auto picture = make<kit::guiModule::gui::GuiBitmap>("first purchase/" + name, atlas());
  picture->moveTo(s(x), s(y));
  return picture;
}

// The two buttons share one row, so callers give the x position alone.
Ref<TitledGuiButton> button(const QString& name, double x) {
  const auto button =
      make<TitledGuiButton>("first purchase/" + name, atlas(), TitledGuiButton::Label::centred(28));
  button->moveTo(s(x), s(520));
  button->setHandCursor(true);
  return button;
}

}  // namespace

LimitedOfferAssets::LimitedOfferAssets()
    : DialogBasicAssets("first purchase/icon", atlas()),
      claimBtn(button("btn", 130)),
      closeBtn1(button("btn2", 500)) {
  add(offerTxt, picture("img1", 135, 220), picture("img3", 415, 285), picture("img2", 505, 220),
      chipsTxt, coinsTxt, claimBtn, closeBtn1);
}

void FTDOfferMediator::onRegister() {
  assets().setHeader(localization()->getText("special_offer_Title"));
  assets().claimBtn->setCaption(localization()->getText("special_offer_yes"));
  assets().closeBtn1->setCaption(localization()->getText("special_offer_no"));
  assets().claimBtn->addEventListener("click", callback(this, &FTDOfferMediator::claim));
  assets().closeBtn1->addEventListener("click", callback(this, &FTDOfferMediator::close));
  kit::analyticsSolutions::ButtonProxyReporter::applyAnalyticsOnClick(
      assets().claimBtn, "FTDOffer_claimButton", name());
}

void FTDOfferMediator::show(const Value& data) {
  const PremiumProxy* store = PremiumProxy::current();
  const Value& record = data["premiumPackages"].at(0);
  // An object settles the choice by itself: if its first record is not an object, package_ becomes
  // null, even when the store holds a package of its own.
  if (data.isObject())
    package_ = record.isObject() ? make<PremiumPackageVO>(record) : nullptr;
  else
    package_ = store ? store->ftdPackage() : nullptr;
  // Nothing to offer: the queue goes on.
  if (!package_) {
    dispatchEvent("close");
    return;
  }
  const QString own = data["titleId"].toText(QString());
  // A title sent with the data wins. The store's title is the fallback, and without a store the
  // empty id is passed on as it is.
  showPackage(own.isEmpty() && store ? store->ftdTitle() : own);
  AbstractPopupMediator::show(data);
  Sounds::play(Sounds::POPUP_SHOW_SPECIAL_OFFER);
}

void FTDOfferMediator::showPackage(const QString& textId) {
  // Has to come before the price is put together, which reads the currency back from the package.
  // Callers must have set package_ to a non-null package.
  package_->currencyInfo = configuration()->currency();
  const auto text = [](const QString& id, const char* name, const Value& value) {
    return localization()->getTextExt(id, Value::object({{name, value}}));
  };
  // With a price text of "4.99" and the currency "USD", the offer text receives "4.99 USD".
  const QString price = buyPremium::priceText(*package_) + " " + package_->currencyInfo.currency;
  setGold(assets().offerTxt, text(textId, "PRICE", price));
  setGold(assets().chipsTxt, text("ftd_special_offer_chips", "CHIPS", package_->chips()));
  setGold(assets().coinsTxt, text("ftd_special_offer_fenniks", "FENNIKS", package_->coins()));
}

// Does not close the dialog itself: closeThis() travels with the package as the callback, which
// leaves the moment of closing to the receiver.
void FTDOfferMediator::claim() {
  sendAndRoute(MainNotifications::BUY_PREMIUM_PACKAGE,
               Value::object({{"premiumPackage", package_}, {"callback", closeThis()}}));
}

}  // namespace der2::main::view::limitedOffer
