#include "client/main/view/wheel/WheelOfFortuneMediator.h"

#include "client/common/AbstractCommand.h"
#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"
#include "client/core/GuiElementsManagerProxy.h"
#include "client/core/Localization.h"
#include "client/core/Sounds.h"
#include "client/effects/MetalEffect.h"
#include "client/lobby/LobbyNotifications.h"
#include "client/main/MainNotifications.h"
#include "client/main/WalletProxy.h"
#include "devlibs/devlib/formatters/DateFormatter.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "kit/animationUtils/TweenFactory.h"
#include "platform/Numbers.h"
#include "platform/Runtime.h"

namespace der2::main::view::wheel {

using common::AlertFeedVO;
using core::Localization;
using core::Sounds;
using effects::MetalEffect;
using kit::animationUtils::TweenFactory;
using lobby::LobbyNotifications;

namespace {

constexpr std::int64_t kAway = 5000;  // milliseconds
constexpr int kBigPrize = 200;
constexpr int kTutorialPrize = 10;

// The player has asked for the wheel, so it opens at once instead of joining the popups queue.
class ShowWheelOfFortuneCommand : public common::AbstractCommand {
 public:
  void execute(const platform::Notification& notification) override {
    if (const auto wheel = facade()->retrieveMediator(WheelOfFortuneMediator::NAME)) {
      session()->popupManager()->showPopup(wheel, notification.body());
    }
  }
};

bool isTutorial() {
  return common::IMVCActor::session()->isOn(common::Session::SCRIPT_PLAYS_WHEEL);
}

QString text(const QString& id, const Value& variables = Value::object()) {
  return common::IMVCActor::localization()->getTextExt(id, variables);
}

QString timeOf(const WOFConfig& config) {
  return devlib::formatters::DateFormatter::formatSince(config.nextFreeSpin, "HH:NN:SS");
}

void write(const Ref<platform::TextField>& field, const QString& text) {
  Localization::setText(field, text, Localization::FONT_FAT);
}

}  // namespace

void registerWheel(common::StartupRows& rows) {
  rows.addProxy<WheelOfFortuneProxy>();
  rows.wheelOfFortune.is<WheelOfFortuneAssets, WheelOfFortuneMediator>();
  rows.dialogViews += &rows.wheelOfFortune;
  rows.addCommand<ShowWheelOfFortuneCommand>(MainNotifications::SHOW_WHEEL_OF_FORTUNE);
}

WheelOfFortuneMediator::WheelOfFortuneMediator(const Ref<WheelOfFortuneAssets>& view,
                                               const Ref<platform::DisplayObject>& opener)
    : ViewMediator(NAME, view, QStringLiteral("wof_close")),
      opener_(as<header::RadiquelSpinAssets>(opener)),
      wheel_(make<WheelOfFortune>(view)),
      prize_(make<gameElements::LocalizedAnimation>(view->prizeAnimation)) {
  using Self = WheelOfFortuneMediator;
  respond(LobbyNotifications::SHOW_WOF, &Self::open);
  respond(WheelOfFortuneProxy::CONFIG_READY, &Self::onConfig);
  respond(WheelOfFortuneProxy::RUN_RESULT, &Self::onResult);
  wheel_->addEventListener(WheelOfFortune::RUN, callback(this, &Self::onRun));
  prize_->addEventListener("complete", callback(this, &Self::onPrizeShown));
  opener_->addEventListener("click", callback(this, &Self::onOpener));
  if (const auto elements = core::GuiElementsManagerProxy::elements()) {
    elements->registerObject(view->run, "wof_spin");
  }
  platform::Stage& stage = platform::Runtime::current().stage();
  stage.addEventListener("deactivate", callback(this, &Self::onDeactivate));
  stage.addEventListener("activate", callback(this, &Self::onActivate));
  writeCaptions();
  if (model().config()) onConfig();
}

WheelOfFortuneMediator::~WheelOfFortuneMediator() { platform::cancel(countdown_); }

void WheelOfFortuneMediator::writeCaptions() {
  const QString title = text("WOF_footer_title");
  const QStringList lines = title.split("<br>");
  write(opener_->title->textField, lines[0]);
  write(opener_->subtitle->textField, lines.value(1));
  write(opener_->circleTitle->textField, title);
  Localization::setText(opener_->circleTimerTitleF, "NEXT SPIN IN");
  for (const Ref<platform::TextField>& field : QList<Ref<platform::TextField>>{
           opener_->title->textField, opener_->subtitle->textField, opener_->circleTitle->textField,
           opener_->timerTitleF, opener_->timerF, opener_->circleTimerTitleF,
           opener_->circleTimerF}) {
    MetalEffect::registerText(field);
  }
  write(assets().titleTxt, text("WOF_title"));
  assets().run->setCaption(text("WOF_spin"));
}

// Opening.

void WheelOfFortuneMediator::onOpener() {
  Sounds::play(Sounds::BUTTON_CLICK);
  sendNotification(MainNotifications::SHOW_WHEEL_OF_FORTUNE, Value::object({{"quest", false}}));
}

void WheelOfFortuneMediator::open(const Value& data) {
  session()->popupManager()->showPopup(Ref<WheelOfFortuneMediator>(this), data);
}

void WheelOfFortuneMediator::show(const Value& data) {
  if (!model().config()) {
    dispatchEvent("close");
    return openWithConfig(data);
  }
  isQuest_ = data["quest"].toFlag();
  fillSlices();
  // The free spin may have been made on another device.
  model().loadConfig();
  AbstractPopupMediator::show(data);
}

// Requests the prizes first. Without them the wheel stays closed.
void WheelOfFortuneMediator::openWithConfig(const Value& data) {
  const auto answered = [this, data] {
    if (!model().config()) {
      return sendNotification(core::CoreNotifications::SHOW_ALERT,
                              make<AlertFeedVO>(text("WOF_notReady")));
    }
    // Meanwhile another dialog may have opened, or the wheel itself after a second tap.
    common::PopupManager& dialogs = *session()->popupManager();
    if (!dialogs.holds(this)) dialogs.showPopupWhenFree(Ref<WheelOfFortuneMediator>(this), data);
  };
  model().loadConfig(session()->onlyHere(callback(this, answered)));
}

void WheelOfFortuneMediator::onConfig() {
  if (std::exchange(hasLostSpin_, false)) wheel_->setRunEnabled(true);
  fillSlices();
  countDown();
}

// The slices can't change while the wheel turns, since it is to stop at one of them.
void WheelOfFortuneMediator::fillSlices() {
  if (!wheel_->runEnabled()) return;
  const WOFConfig& config = *model().config();
  wheel_->setValues(config.getValues(isQuest_ ? config.questMultiplier : 1));
}

// Spinning.

void WheelOfFortuneMediator::onRun() {
  const Ref<WOFConfig> config = model().config();
  const bool isFree = config->nextFreeSpin == 0;
  WalletProxy& wallet = *WalletProxy::current();
  if (!isFree && !isQuest_ && !isTutorial() && wallet.coins() < config->spinCost) {
    return offerCoins();
  }
  runAt_ = platform::now();
  spinsForQuest_ = isQuest_;
  wheel_->setRunEnabled(false);
  wheel_->spin();
  if (!isFree && isTutorial()) return showTutorialPrize();
  if (!isFree && !isQuest_) wallet.pay(config->spinCost, 0);
  model().run(isQuest_);
}

void WheelOfFortuneMediator::offerCoins() {
  const WOFConfig& config = *model().config();
  const QString title =
      text("WOF_unvailable", Value::object({{"COST", config.spinCost}, {"TIME", timeOf(config)}}));
  const auto again = [this] { open({}); };
  sendNotification(core::CoreNotifications::SHOW_ALERT,
                   session()->onlyHere(make<AlertFeedVO>(
                       QString(), platform::Callback(), QList<Value>(),
                       AlertFeedVO::QUICK_BUY | AlertFeedVO::BUY | AlertFeedVO::CANCEL, title,
                       Value::object({{"coins", config.spinCost},
                                      {"callback", session()->onlyHere(callback(this, again))}}))));
  close();
}

// Needs no server, so that a newcomer sees a prize whatever happens.
void WheelOfFortuneMediator::showTutorialPrize() {
  sendNotification(WheelOfFortuneProxy::RUN_RESULT,
                   Value::object({{"prize", kTutorialPrize},
                                  {"test", true},
                                  {"nextFree", model().config()->nextFreeSpin / 1000.}}));
}

void WheelOfFortuneMediator::onResult(const Value& result) {
  const double left = SimpleWheel::SHORTEST_SPIN - (platform::now() - runAt_);
  if (left > 0) {
    platform::after(left + 10, callback(this, &WheelOfFortuneMediator::onResult), {result});
  } else if (result["prize"].toInt() > 0) {
    const auto stopped = [this, result] { onStopped(result); };
    wheel_->stopAtValue(result["prize"].toInt(), callback(this, stopped));
  } else if (isTutorial()) {
    showTutorialPrize();
  } else {
    onFailure(result);
  }
}

// Lets the wheel run down. Only the server knows whether the spin has cost anything, so the next
// one waits for a new configuration.
void WheelOfFortuneMediator::onFailure(const Value& result) {
  hasLostSpin_ = true;
  model().loadConfig();
  const QString ticket = result["ticket"].toText(QString());
  if (!ticket.isEmpty()) WalletProxy::current()->commitTicket(ticket);
  // The answer brings the balance, at a table too.
  sendNotification(LobbyNotifications::RELOAD_MENU_TILES);
}

void WheelOfFortuneMediator::onStopped(const Value& result) {
  if (result["nextFree"].isNone())
    model().loadConfig();
  else
    countDown();
  if (!result["test"].toFlag())
    WalletProxy::current()->commitTicket(result["ticket"].toText(QString()));
  const int prize = result["prize"].toInt();
  prize_->setSound(prize >= kBigPrize ? Sounds::WOF_BIG_PRIZE : Sounds::WOF_SMALL_PRIZE);
  prize_->setLabelValue(devlib::formatters::NumberFormatter::formatBigNumber(prize));
  prize_->play();
  TweenFactory::tweenTo(assets().won, 0.2, Value::object({{"alpha", 1}}));
  sendAndRoute("wofResult");
}

void WheelOfFortuneMediator::onPrizeShown() {
  TweenFactory::tweenTo(assets().won, 0.3, Value::object({{"alpha", 0}}));
  wheel_->setRunEnabled(true);
  if (isQuest_ != spinsForQuest_)
    fillSlices();
  else if (isQuest_)
    close();
}

// The time to the next free spin.

void WheelOfFortuneMediator::countDown() {
  platform::cancel(countdown_);
  countdown_ = platform::every(1000, callback(this, &WheelOfFortuneMediator::tick));
  tickedAt_ = platform::wallClock();
  updateLabels();
}

void WheelOfFortuneMediator::tick() {
  const std::int64_t before = std::exchange(tickedAt_, platform::wallClock());
  if (tickedAt_ - before > kAway) model().loadConfig();
  double& left = model().config()->nextFreeSpin;
  left = std::max(0.0, left - 1000);
  if (left == 0) platform::cancel(countdown_);
  updateLabels();
}

void WheelOfFortuneMediator::updateLabels() {
  const WOFConfig& config = *model().config();
  const bool isFree = config.nextFreeSpin == 0;
  const QString title = isFree ? QString() : text("WOF_footer_nextFreeSpin");
  // `freeSpins` is 0 if the server has not been asked since the countdown ended.
  const unsigned spins = std::max(model().freeSpins(), 1u);
  const QString timer =
      isFree ? text("WOF_footer_freeSpin", Value::object({{"VALUE", spins}})) : timeOf(config);
  write(opener_->timerTitleF, title);
  write(opener_->timerF, timer);
  write(opener_->circleTimerF, isFree ? "NOW!" : timer);
  opener_->placeTimer(isFree);
  opener_->free->setVisible(isFree);
  write(assets().timerTitleF, title);
  write(assets().timerF, timer);
  assets().placeTimer(isFree);
  write(assets().nextFreeF, isFree
                                ? text("WOF_freeRun")
                                : text("WOF_paidRun", Value::object({{"COST", config.spinCost}})));
}

// Timers stop while the device sleeps, so the clock tells how long it was away.

void WheelOfFortuneMediator::onDeactivate() { leftAt_ = platform::wallClock(); }

void WheelOfFortuneMediator::onActivate() {
  tickedAt_ = platform::wallClock();
  if (tickedAt_ - leftAt_ > kAway) model().loadConfig();
}

}  // namespace der2::main::view::wheel
