/*
 * Shows alerts one at a time and keeps the others in a queue. The mediator takes the next alert
 * that is still true, picks its package and hands both to the view, which lays out the texts and
 * buttons. A press hides the view first. The resulting "close" event makes the mediator clean up
 * and show the next alert at once, before the press is answered. Code that runs after `hide` must
 * therefore use what `press` has saved, not the view's current alert.
 */
#include "client/main/AlertMediator.h"

#include <algorithm>

#include "client/assets/Layout.h"
#include "client/common/Session.h"
#include "client/common/model/premium/PremiumProxy.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/effects/GoldText.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/ShortText.h"
#include "client/main/MainNotifications.h"
#include "client/main/MaintenanceScreen.h"
#include "client/setting/BackKey.h"
#include "kit/analyticsSolutions/Reporters.h"
#include "platform/Numbers.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace der2::main {

using common::AlertFeedVO;
using common::model::premium::PremiumPackageVO;
using common::model::premium::PremiumProxy;
using core::Localization;
using dorvanuke::display::layout::ConstantMarginList;
using effects::MetalEffect;
using platform::Pixels;
using platform::toInt;
using setting::BackKey;

namespace {

constexpr int kMargin = 10;
constexpr double kDarkness = 0.5;

const Localization& texts() { return *common::IMVCActor::localization(); }

// Buying wins over the other options. The confirming title needs both OK and CANCEL, so an alert
// with OK alone gets the error title.
QString defaultTitle(unsigned options) {
  constexpr unsigned question = AlertFeedVO::OK | AlertFeedVO::CANCEL;
  if (options & AlertFeedVO::BUY) return "Alert_Buy";
  return (options & question) == question ? "Alert_Confirm" : "Alert_Error_Title";
}

// Stretches the frame by repeating its middle row, so that the rim keeps its shape.
Ref<Pixels> drawnOut(const Pixels& frame, int height) {
  // The height must be at least that of the frame, or the two halves would overlap.
  const int width = frame.width();
  const int half = frame.height() / 2;
  const auto result = make<Pixels>(width, height, true, 0);
  result->copyFrom(frame, {0, 0, width, half}, {0, 0});
  // With a frame of 101 rows and a height of 200, `half` is 50: rows 0 to 49 are the top, row 50
  // is repeated down to row 149, and the last 50 rows are the bottom.
  for (int y = half; y < height - half; ++y) result->copyFrom(frame, {0, half, width, 1}, {0, y});
  result->copyFrom(frame, {0, frame.height() - half, width, half}, {0, height - half});
  return result;
}

// The price is rounded to one decimal, so 4.99 becomes 5. The amount is the larger of chips and
// coins, so a package that holds just one of them shows that one.
Value priceOf(const PremiumPackageVO& package) {
  const double price = platform::roundHalfUp(package.getPrice() * 10) / 10;
  return Value::object({{"AMOUNT", std::max(package.chips(), package.coins())},
                        {"PRICE", platform::toText(price) + package.currencyInfo.currency}});
}

}  // namespace

// Keeps the frame's original pixels, because `fitBackground` replaces the background's bitmap and
// must start from the original each time. The order of the entries is the order of the buttons in
// the row.
AlertView::AlertView(const Ref<assets::AlertAssets>& view)
    : ViewController(view),
      row_(make<ConstantMarginList>(toInt(view->background->width()), kMargin)),
      frame_(view->background->bitmapData()) {
  const assets::ButtonContainerAssets& all = *view->buttonsContainer;
  buttons_ = {{all.okBtn, "Alert_OK", AlertFeedVO::OK, "Alert_OkButton"},
              {all.quickbuyBtn, "Alert_Quickbuy", AlertFeedVO::QUICK_BUY, "Alert_QuickBuyButton"},
              {all.buyBtn, "Alert_Buy", AlertFeedVO::BUY, "Alert_BuyButton"},
              {all.cancelBtn, "Alert_Cancel", AlertFeedVO::CANCEL, "Alert_CancelButton"}};
  for (const Entry& entry : buttons_) {
    entry.button->addEventListener(
        "click", callback(this, [this, option = entry.option] { press(option); }));
    entry.button->setHandCursor(true);
    kit::analyticsSolutions::ButtonProxyReporter::applyAnalyticsOnClick(
        entry.button, entry.reportId, "AlertView");
  }
  // The gold effect must not enlarge the font sizes in a message, since the alert's layout uses the
  // height of the plain text.
  view->messageTxt->metaData = {false, 1};
}

// Needs the stage, so this cannot be done in the constructor. The alert stays hidden until `show`.
void AlertView::setUp() {
  setVisible(false);
  centre();
  stage()->addEventListener("resize", callback(this, &AlertView::centre));
}

void AlertView::tearDown() {
  stage()->removeEventListener("resize", callback(this, &AlertView::centre));
}

void AlertView::centre() {
  setX((stage()->width() - view().background->width()) / 2);
  setY((stage()->height() - view().background->height()) / 2);
}

// The steps depend on each other. The title must be set before the message, whose room depends on
// the title's height. The gold effect comes after the layout, and the alert is centred last
// because its background may have changed its height.
void AlertView::show(const Feed& feed) {
  feed_ = feed;
  const QString title =
      feed->title().isEmpty() ? texts().getText(defaultTitle(feed->options)) : feed->title();
  Localization::setText(view().titleTxt, title, Localization::FONT_FAT);
  showMessage();
  showButtons(feed->options);
  placeTexts();
  MetalEffect::registerText(view().titleTxt);
  MetalEffect::registerText(view().messageTxt);
  view().setChildrenTakePointer(true);
  setVisible(true);
  centre();
  dispatchEvent(SHOW);
}

// Shortens a message that is too long for the screen.
void AlertView::showMessage() {
  const assets::AlertAssets& parts = view();
  Localization::setText(parts.messageTxt, feed_->message());
  // What the screen has left for the message. With a height of 600, a title of 30 and 150 for the
  // rest, it is 420.
  const double room = stage()->height() - parts.titleTxt->textHeight() - roomForRest();
  if (parts.messageTxt->textHeight() <= room) return;
  gameElements::showShortened(platform::plainText(feed_->message()), [&](const QString& markup) {
    // Each candidate is put into the real field, since its height can only be measured there.
    Localization::setText(parts.messageTxt, markup);
    return parts.messageTxt->textHeight() <= room;
  });
}

void AlertView::showButtons(unsigned options) {
  // Without a package there is no price for the caption, and `priceOf` would get a null pointer.
  // If quick buying was the only option, nothing is left and the button below is OK.
  if (!quickbuyPremiumPackage) options &= ~AlertFeedVO::QUICK_BUY;
  constexpr unsigned known =
      AlertFeedVO::OK | AlertFeedVO::CANCEL | AlertFeedVO::BUY | AlertFeedVO::QUICK_BUY;
  // Every alert needs a button that closes it.
  if (!(options & known)) options |= AlertFeedVO::OK;
  // The row is filled anew with the visible buttons only, so that hidden ones leave no gaps.
  row_->removeAll();
  for (const Entry& entry : std::as_const(buttons_)) {
    entry.button->setVisible(options & entry.option);
    if (!entry.button->visible()) continue;
    entry.button->setCaption(texts().getTextExt(
        entry.labelId, entry.option == AlertFeedVO::QUICK_BUY ? priceOf(*quickbuyPremiumPackage)
                                                              : Value::object()));
    // In some currencies, prices have many digits.
    effects::narrow(*entry.button->labelTxt, entry.button->width() - s(20));
    row_->addItem(entry.button);
  }
}

// The 70 units are the space around the texts and below the buttons. `fitBackground` puts 22 of
// them under the buttons, and `placeTexts` splits the other 48 into 24 above and 24 below the
// texts.
double AlertView::roomForRest() const { return view().buttonsContainer->height() + s(70); }

// A long message makes the alert taller.
void AlertView::fitBackground(double textHeight) {
  const assets::AlertAssets& parts = view();
  const double height = textHeight + roomForRest();
  // A shorter alert after a long one gets the original frame back.
  parts.background->setBitmapData(height > frame_->height() ? drawnOut(*frame_, toInt(height))
                                                            : frame_);
  parts.buttonsContainer->setY(parts.background->height() - parts.buttonsContainer->height() -
                               s(22));
}

void AlertView::placeTexts() {
  const assets::AlertAssets& parts = view();
  const double title = parts.titleTxt->textHeight();
  // An empty message counts as no height, whatever its field measures, so that the title alone is
  // centred.
  const double message = feed_->message().isEmpty() ? 0 : parts.messageTxt->textHeight();
  fitBackground(title + message);
  // In the middle above the buttons.
  const double top = std::max<double>((parts.buttonsContainer->y() - title - message) / 2, s(12));
  parts.titleTxt->setY(top);
  parts.messageTxt->setY(top + title);
}

// The event comes last, because its listener may show the next alert in this same view before
// `dispatchEvent` returns.
void AlertView::hide() {
  view().setChildrenTakePointer(false);
  setVisible(false);
  dispatchEvent("close");
}

void AlertView::dismiss() { press(feed_->dismissal()); }

// A press on a hidden alert is ignored, so an alert is not answered twice. The feed and its
// package are saved before `hide`, which may already replace both with those of the next alert.
// Buying does not call `answer`: the mediator sends a request that carries the callback from the
// option parameters.
void AlertView::press(unsigned option) {
  if (!visible()) return;
  const Feed feed = feed_;
  pressed_ = feed;
  pressedPackage_ = quickbuyPremiumPackage;
  // Hides the alert first, so that alerts that are already waiting come before those that the
  // answer causes.
  hide();
  if (option == AlertFeedVO::BUY)
    dispatchEvent(BUY);
  else if (option == AlertFeedVO::QUICK_BUY)
    dispatchEvent(QUICKBUY);
  else
    feed->answer(option);
}

AlertMediator::AlertMediator(const Ref<platform::Container>& container)
    : AbstractMediator(NAME, container), cover_(make<common::StageCover>(kDarkness)) {
  const auto view = make<assets::AlertAssets>();
  view->setAppearsWhole(true);
  alert_ = make<AlertView>(view);
  alert_->addEventListener("close", callback(this, &AlertMediator::handleClose));
  alert_->addEventListener(AlertView::BUY, callback(this, &AlertMediator::handleBuy));
  alert_->addEventListener(AlertView::QUICKBUY, callback(this, &AlertMediator::handleQuickbuy));
  cover_->setVisible(false);
  container->addChild(cover_);
  container->addChild(view);
  for (const QString& change :
       {core::CoreNotifications::PLACE_CHANGED, core::CoreNotifications::CHECK_ALERT,
        MaintenanceScreen::MAINTENANCE_OFF})
    respond(change, &AlertMediator::check);
}

// A repeated alert would tell the player nothing new. One with a callback is always shown.
bool AlertMediator::isShownAlready(const AlertFeedVO& feed) const {
  // Titles are not compared. A new alert without a callback is dropped even if the equal one that
  // is shown or waiting has a callback.
  const auto same = [&](const AlertView::Feed& other) {
    return other->message() == feed.message() && other->options == feed.options;
  };
  if (feed.callback()) return false;
  return (alert_->visible() && same(alert_->feed())) || std::ranges::any_of(waiting_, same);
}

// If A is visible and X waits, an urgent alert F makes the queue F, A, X. Hiding A then shows F
// through `handleClose`, and A comes back later without having been answered.
void AlertMediator::show(const AlertView::Feed& feed) {
  if (isShownAlready(*feed)) return;
  if (feed->comesFirst && alert_->visible()) {
    waiting_ = QList{feed, alert_->feed()} + waiting_;
    return alert_->hide();
  }
  waiting_.append(feed);
  showNext();
}

// Skips alerts that have become untrue while they waited.
void AlertMediator::showNext() {
  // Visibility is tested again in each round, since an answer given below may itself have led to a
  // new alert.
  while (!alert_->visible() && !waiting_.isEmpty()) {
    // Taken out before it is shown or answered, so that a nested call cannot meet it again.
    const AlertView::Feed feed = waiting_.takeFirst();
    if (feed->isTrue())
      present(feed);
    else
      feed->answer(feed->dismissal());
  }
}

// The package must be set before `show`, which reads it for the button and its price. For other
// alerts it is set to null, so that no earlier package remains.
void AlertMediator::present(const AlertView::Feed& feed) {
  alert_->quickbuyPremiumPackage =
      feed->options & AlertFeedVO::QUICK_BUY ? packageFor(feed->optionParams()) : nullptr;
  alert_->show(feed);
  cover_->setVisible(true);
  session()->alert = feed;
  platform::Runtime::current().stage().holdTaps();
  BackKey::take(BackKey::ALERT, callback(this, &AlertMediator::dismiss));
}

// The package that is named, or else the cheapest one with the wanted amount.
AlertView::Package AlertMediator::packageFor(const Value& wanted) {
  if (const auto named = wanted["premiumPackage"].as<PremiumPackageVO>()) return named;
  const PremiumProxy* store = PremiumProxy::current();
  if (!store) return nullptr;
  const std::int64_t coins = wanted["coins"].toInt64();
  return coins > 0 ? store->getClosestCoinsPremiumPackage(coins)
                   : store->getClosestChipsPremiumPackage(wanted["chips"].toInt64());
}

void AlertMediator::handleClose() {
  cover_->setVisible(false);
  session()->alert = nullptr;
  platform::Runtime::current().stage().holdTaps();
  BackKey::release(callback(this, &AlertMediator::dismiss));
  // Must be last. It may present another alert, whose cover, session entry and back key would
  // otherwise be cleared by the lines above.
  showNext();
}

// An alert that has become untrue is answered like one that the player dismisses, and the next one
// follows.
void AlertMediator::check() {
  if (alert_->visible() && !alert_->feed()->isTrue()) dismiss();
}

void AlertMediator::handleBuy() {
  // `pressed()` and not `feed()`, because the next alert may already be showing.
  const Value& parameters = alert_->pressed()->optionParams();
  // "coins" is a flag here and not an amount: it is true if the alert asked for more than 0 coins.
  sendAndRouteFromCore(MainNotifications::BUY_PREMIUM,
                       Value::object({{"coins", parameters["coins"].toNumber() > 0},
                                      {"callback", parameters["callback"]}}));
}

// Sends the package whose price was on the pressed button, even if the view has since been given
// another.
void AlertMediator::handleQuickbuy() {
  sendAndRouteFromCore(
      MainNotifications::QUICKBUY_PREMIUM,
      Value::object({{"premiumPackage", alert_->pressedPackage()},
                     {"callback", alert_->pressed()->optionParams()["callback"]}}));
}

}  // namespace der2::main
