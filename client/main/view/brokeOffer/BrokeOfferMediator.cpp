/*
 * Shows a short-lived offer of premium packages. The command queues the dialog with its packages
 * and time limit, and `show` fills the tiles and starts a countdown and a refresh of the visible
 * clock every second. The end of the countdown closes the dialog, and `close` stops both timers.
 */
#include "client/main/view/brokeOffer/BrokeOfferMediator.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/actions/GameActions.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/main/MainNotifications.h"
#include "client/main/view/buyPremium/BuyPremiumMediator.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"

namespace der2::main::view::brokeOffer {

using buyPremium::BuyPremiumEvent;
using common::model::premium::PremiumPackageVO;
using common::model::premium::PremiumProxy;
using core::Sounds;
using effects::setGold;
using gameElements::TitledGuiButton;

namespace {

const QString& atlas() { return assets::EmbeddedAssets::DIALOGS_ASSETS0_ATLAS; }

}  // namespace

void registerBrokeOffer(common::StartupRows& rows) {
  rows.addDialog<BrokeOfferAssets, BrokeOfferMediator>();
  rows.addCommand<ShowBrokeOfferPopupCommand>(MainNotifications::SHOW_BROKE_OFFER_DIALOG);
}

BrokeOfferAssets::BrokeOfferAssets()
    : DialogBasicAssets("special offer/icon", atlas()),
      packages(buyPremium::rowOf<buyPremium::BuyPremiumItemAssets>(3, s(210))),
      closeBtn1(make<TitledGuiButton>("special offer/nothanksbtn", atlas(),
                                      TitledGuiButton::Label::centred(28))) {
  packages->moveTo(s(155), s(232));
  closeBtn1->setHandCursor(true);
  closeBtn1->moveTo(s(320), s(548));
  add(offerTxt, timerTxt, packages, closeBtn1);
}

void BrokeOfferMediator::onRegister() {
  packages_ =
      make<buyPremium::PremiumPackages>(assets().packages, "brokeOffer", "BrokeOffer_Discount");
  packages_->addEventListener(BuyPremiumEvent::BUY, callback(this, &BrokeOfferMediator::buy));
  assets().setHeader(localization()->getText("BrokeOffer_Title"));
  assets().closeBtn1->setCaption(localization()->getText("BrokeOffer_CloseBtnLabel"));
  // Declining does what the dialog's own close button does and then closes, so the player may get
  // the first-deposit offer. The end of the countdown calls `close` directly, without that step.
  const auto decline = [this] {
    handleCloseButtonClick();
    close();
  };
  assets().closeBtn1->addEventListener("click", callback(this, decline));
  countdown_->addEventListener(dorvanuke::utils::GameTimerEvent::COUNTDOWN_FINISHED,
                               callback(this, [this] { close(); }));
}

void BrokeOfferMediator::show(const Value& data) {
  setGold(assets().offerTxt, offerText(data));
  PremiumProxy::Shelf packages;
  for (const Value& package : data["packages"].items()) packages += package.as<PremiumPackageVO>();
  packages_->setPackages(packages);
  // The countdown takes milliseconds: a timeout of 20 becomes 20000. It starts when the dialog is
  // shown, so waiting in the queue costs the player no time.
  countdown_->countdown(1000 * data["timeout"].toNumber());
  // The dialog may be shown again while the earlier refresh still runs. Without this, its handle
  // would be overwritten and that timer could no longer be cancelled.
  platform::cancel(refresh_);
  refresh_ = platform::every(1000, callback(this, &BrokeOfferMediator::showTime));
  // The first refresh comes a second later, so the clock is filled in right away.
  showTime();
  AbstractPopupMediator::show(data);
  Sounds::play(Sounds::POPUP_SHOW_SPECIAL_OFFER);
}

QString BrokeOfferMediator::offerText(const Value& data) const {
  const QString id = data["titleID"].toText(QString());
  // The special text needs both its id and the value to put into it. If either is missing the
  // standard header appears, as it does for offers from `ShowBrokeOfferPopupCommand`, which passes
  // neither.
  if (id.isEmpty() || !data["titleCV"].toFlag())
    return localization()->getText("BrokeOffer_Header");
  return localization()->getTextExt(id, Value::object({{"CV", data["titleCV"]}}));
}

// With 18990 ms left, adding 500 gives 19490, which counts as 19 seconds instead of 18. A negative
// rest is raised to 0 first, so the clock does not run below zero.
void BrokeOfferMediator::showTime() {
  // Rounds to whole seconds, since the calls come a little late.
  const int left = std::max(countdown_->timeleft(), 0) + 500;
  setGold(assets().timerTxt,
          dorvanuke::utils::TimeUtil::toTimerString(left, false, false, true, true, false));
}

void BrokeOfferMediator::buy(const BuyPremiumEvent& event) {
  // The dialog does not close here. Closing it is handed over as the callback of the purchase.
  sendNotification(
      MainNotifications::BUY_PREMIUM_PACKAGE,
      Value::object({{"premiumPackage", event.premiumPackage}, {"callback", closeThis()}}));
}

void BrokeOfferMediator::handleCloseButtonClick() {
  buyPremium::BuyPremiumMediator::offerFirstDeposit();
}

void BrokeOfferMediator::close() {
  // When the countdown itself has led here it may no longer be running, so it is stopped only if
  // it has started.
  if (countdown_->started()) countdown_->stop();
  // Resetting the handle to 0 keeps a later `close` or `show` from cancelling an old handle again.
  platform::cancel(std::exchange(refresh_, 0));
  AbstractPopupMediator::close();
}

void ShowBrokeOfferPopupCommand::execute(const platform::Notification& notification) {
  const Value& offer = notification.body();
  // The dialog goes into the session's queue with a priority instead of opening at once. The
  // server's names are translated here to those that `show` reads: "premiumPackages" to "packages"
  // and "windowTimeout" to "timeout".
  session()->popupsQueue()->pushAction(make<common::actions::ShowPopupAction>(
      facade()->retrieveMediator(BrokeOfferMediator::NAME),
      Value::object({{"packages", PremiumProxy::packagesOf(offer["premiumPackages"])},
                     {"timeout", offer["windowTimeout"]}}),
      common::DialogsPriorities::OFFER_FOR_BROKE_DIALOG));
}

}  // namespace der2::main::view::brokeOffer
