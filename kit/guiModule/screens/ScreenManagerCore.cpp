/*
 * Leads from one screen to the next in timed steps. gotoScreen makes the target current at once,
 * prepares it and takes the picture for the transition; clearAds, showInterstitials, build and
 * begin follow, then move or openPopup runs the transition. The steps share change_, whose number
 * makes callbacks of an interrupted change do nothing. previous_ decides whose ads are shown, and
 * belowPopup_ keeps what clearPopup restores. A SCREEN goes into content_, a POPUP into popups_
 * and a MESSAGE into messages_.
 */
#include "kit/guiModule/screens/ScreenManagerCore.h"

#include <QScopedValueRollback>

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/analyticsSolutions/FlowLogger.h"
#include "kit/analyticsSolutions/Zorva.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/ads/BrisloAdsManager.h"
#include "kit/guiModule/ads/ScreenAdsManager.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/screens/ScreensSettings.h"
#include "kit/utils/ShapeFactory.h"
#include "kit/utils/TimerUtils.h"
#include "platform/PerRun.h"

namespace kit::guiModule::screens {

using ads::BrisloAdsManager;
using ads::ScreenAdsManager;
using gui::GuiElementAlignmentMethods;
using platform::callback;
using platform::Callback;
using platform::Ref;
using platform::Value;

namespace {

const QString kPlace = QStringLiteral("ScreenManager");

// A null screen has no type, so current_ can be passed before anything was shown.
bool is(const Ref<ScreenCore>& screen, const QString& type) {
  return screen && screen->type() == type;
}

}  // namespace

// The stage size is read once, so pictures and veils keep it even if the stage is resized later.
ScreenManagerCore::ScreenManagerCore(const QString& id)
    : GuiElement(id),
      bounds_(0, 0, GuiModuleSettings::STAGE_REF()->width(),
              GuiModuleSettings::STAGE_REF()->height()) {
  addChild(window_);
  // The order of adding is the drawing order. The layers sit in window_ so that the veil for
  // interstitials can be added above them all.
  window_->add(background_, content_, pictures_, popups_, messages_, loading_);
}

// Returns the slot itself, so that a derived class can fill it.
Ref<ScreenManagerCore>& ScreenManagerCore::managerOf(Layer layer) {
  static platform::PerRun<std::array<Ref<ScreenManagerCore>, 2>> managers;
  return (*managers)[layer];
}

ScreenManagerCore* ScreenManagerCore::present() {
  const Ref<ScreenManagerCore>& first = managerOf(DISPLAY_LIST);
  return first ? first.get() : managerOf(GPU).get();
}

// The screens.

void ScreenManagerCore::submitScreen(const Screen& screen) {
  log::Logger& logger = BrisloGuiModule::logger();
  if (!screen) {
    logger.exception("Game screen must also implement 'IGameScreen' interface!", kPlace);
  }
  const QString id = screen->id();
  if (id.isEmpty()) logger.exception("Game screen must have an ID!", kPlace);
  if (screens_.contains(id)) {
    logger.warn("Screen with ID '" + id + "' already exists! overwriting.", kPlace);
  }
  screens_.insert(id, screen);
}

void ScreenManagerCore::removeScreen(const QString& id) {
  const auto forget = [&](Screen& screen) {
    if (screen && screen->id() == id) screen.reset();
  };
  screens_.remove(id);
  forget(current_);
  forget(previous_);
  // Without this part, clearPopup would make a removed screen current again.
  if (!belowPopup_) return;
  forget(belowPopup_->current);
  forget(belowPopup_->previous);
}

ScreenManagerCore::Screen ScreenManagerCore::getScreenByID(const QString& id) const {
  const Screen screen = screens_.value(id);
  if (!screen) BrisloGuiModule::logger().exception("no such screen: \"" + id + '"', kPlace);
  return screen;
}

QString ScreenManagerCore::currentScreenID() const { return current_ ? current_->id() : QString(); }

void ScreenManagerCore::disposeScreens() {
  // Has to come first: it voids the pending steps, so that none of them puts a destroyed screen on
  // the stage. It also empties pictures_, which the loop therefore leaves out.
  cutOff();
  for (const Parts& layer : {background_, content_, popups_, loading_, messages_}) {
    layer->removeChildren();
  }
  current_.reset();
  previous_.reset();
  belowPopup_.reset();
  // The map is emptied before the screens are destroyed, so code that runs in destroy no longer
  // finds them there.
  for (const Screen& screen : std::exchange(screens_, {})) screen->destroy();
  history_.clear();
}

// The history.

void ScreenManagerCore::back() {
  if (history_.size() < 2) {
    return BrisloGuiModule::logger().warn(
        "Can't go back, there is no more screens in ScreenManager's history", kPlace);
  }
  // Keeps gotoScreen from adding the target a second time: A, B, C becomes A, B, and B is shown.
  // The old value comes back even if gotoScreen throws.
  const QScopedValueRollback forgetful(keepInHistory_, false);
  history_.removeLast();
  // The copy stays valid if the screen's init or reset changes the history.
  gotoScreen(QString(history_.last()));
}

void ScreenManagerCore::clearHistory() {
  history_.clear();
  // The current screen stays as the only entry, so that back can return to it after the next
  // change.
  if (const QString id = currentScreenID(); !id.isEmpty()) history_ += id;
}

// A change: 200 ms of the loading overlay, the ads, the new screen, 200 ms more, the transition.

void ScreenManagerCore::gotoScreen(const QString& id, const Value& transition) {
  if (keepInHistory_) history_ += id;
  const Screen screen = screens_.value(id);
  if (!screen) {
    BrisloGuiModule::logger().exception("Screen with ID '" + id + "' doesnt exists!", kPlace);
  }
  const QString from = currentScreenID();
  const BelowPopup before{current_, previous_};
  // A screen whose change was interrupted before begin never reached the stage, so it doesn't
  // become the previous one. With A shown, going to B and at once to C leaves A as previous_, and
  // C's change still shows A's ads.
  if (!change_.screen || change_.isBuilt) previous_ = current_;
  current_ = screen;
  if (!screen->initiated()) screen->init();
  screen->reset();
  screen->setTempTransition(transitionFor(transition));

  // Must run before change_ is filled, because it replaces the whole struct, and after the
  // decision on previous_, which reads the interrupted change.
  cutOff();
  change_.screen = screen;
  change_.transition = screen->transition();
  if (is(screen, ScreenType::POPUP))
    preparePopup(before);
  else
    prepareScreen();
  showLoading();
  wait(&ScreenManagerCore::clearAds);
  report(from, id);
}

// Gets the earlier screens as an argument, since current_ is already the popup. If popup P opens
// over page A and popup Q then replaces P, A stays stored.
void ScreenManagerCore::preparePopup(const BelowPopup& before) {
  // A popup that replaces another one has the same screen below.
  if (!is(before.current, ScreenType::POPUP)) belowPopup_ = before;
  change_.picture = takePopupPicture(*change_.screen, change_.transition != nullptr);
  popups_->removeChildren();
}

// After a change to a SCREEN, clearPopup has nothing to return to. The picture shows the page that
// is being left, so it must be taken before place removes that page. Without a page it is null,
// and begin skips the transition.
void ScreenManagerCore::prepareScreen() {
  if (is(change_.screen, ScreenType::SCREEN)) belowPopup_.reset();
  if (change_.transition) change_.picture = takePicture(content_->childAt(0).get());
}

void ScreenManagerCore::report(const QString& from, const QString& to) {
  using analyticsSolutions::Analytics;
  const double now = platform::now();
  // The first change has no earlier time and counts as 0 seconds. Later ones are cut to whole
  // seconds, so 61,900 ms gives 61.
  const auto seconds = static_cast<int>((now - changedAt_.value_or(now)) / 1000);
  changedAt_ = now;
  const QString stayed = QString::number(seconds);
  analyticsSolutions::FlowLogger::screen(from, to, stayed);
  if (Analytics::isReady()) Analytics::trackPageview(to);
  if (const auto engine = Analytics::brisloAnalytics()) engine->screen(from, to, stayed);
}

// The picture does not include the kit's lessons.
ScreenManagerCore::Picture ScreenManagerCore::takePicture(
    const platform::DisplayObject* screen) const {
  if (!screen) return nullptr;
  GuiModuleSettings::disableTutorialLayer();
  const Picture picture = utils::BitmapTools::CreateSubBitmap(*screen, bounds_);
  GuiModuleSettings::enableTutorialLayer();
  return picture;
}

ScreenManagerCore::Picture ScreenManagerCore::takePopupPicture(ScreenCore& popup,
                                                               bool isWanted) const {
  if (groundsPopups()) {
    popup.graphics().fill(0, 0.01);
    popup.graphics().rect(0, 0, bounds_.width(), bounds_.height());
  }
  const Picture picture = isWanted ? utils::BitmapTools::CreateSubBitmap(popup, bounds_) : nullptr;
  if (groundsPopups()) popup.graphics().clear();
  return picture;
}

// Ties a method to the change that is current now. A timer or ad callback made under number 4 does
// nothing once the number is 5, so the steps need no check of their own.
Callback ScreenManagerCore::step(Step method) {
  return callback(this, [this, method, number = change_.number] {
    if (number == change_.number) (this->*method)();
  });
}

void ScreenManagerCore::wait(Step method) {
  utils::TimerUtils::setTimeOut(step(method), ScreensSettings::get().SCREEN_BUILD_DELAY);
}

void ScreenManagerCore::endChange() {
  pictures_->removeChildren();
  // Lets go of the screen, the transition and the picture. The number must carry on, because if it
  // started from 0 again, an old callback could match a later change.
  change_ = {.number = change_.number + 1};
}

// If the new screen was already moving in, it is shown at once.
void ScreenManagerCore::cutOff() {
  // begin may have hidden the screen, and with its tween gone it has to be made visible here.
  // Before begin, dropping the callbacks is enough.
  if (change_.isBuilt) {
    animationUtils::TweenFactory::removeTweensOf(change_.screen.get());
    change_.screen->setVisible(true);
  }
  // The callback of a running interstitial is dropped with its change, so endInterstitials won't
  // remove this veil.
  window_->removeChild(adsVeil_);
  endChange();
}

void ScreenManagerCore::clearAds() {
  BrisloAdsManager::clearAllAds(step(&ScreenManagerCore::showInterstitials));
}

void ScreenManagerCore::showInterstitials() {
  if (!previous_ || !previous_->enableMonetization()) return build();
  // A separate veil is needed because veil_ is part of the loading overlay at this moment.
  if (!adsVeil_) adsVeil_ = makeVeil();
  window_->addChild(adsVeil_);
  ScreenAdsManager::Instance().showInterstitialScreenAds(
      previous_->id(), step(&ScreenManagerCore::endInterstitials));
}

void ScreenManagerCore::endInterstitials() {
  window_->removeChild(adsVeil_);
  build();
}

// A popup leaves the page as it is and is added only in showPopup. A SCREEN replaces the page in
// place, after the ads have been cleared once more.
void ScreenManagerCore::build() {
  if (is(change_.screen, ScreenType::POPUP)) return begin();
  if (is(change_.screen, ScreenType::SCREEN)) {
    // The player may come from a popup or a message, which has a page below it.
    const auto page = platform::as<ScreenCore>(content_->childAt(0));
    // The new screen is never cleared: its reset has just prepared it.
    if (previous_ && previous_ != change_.screen) previous_->clear();
    // Going from message M over page P to screen N clears M above and P here. The comparisons keep
    // P from being cleared twice.
    if (page && page != previous_ && page != change_.screen) page->clear();
    return BrisloAdsManager::clearAllAds(step(&ScreenManagerCore::place));
  }
  if (is(change_.screen, ScreenType::MESSAGE)) {
    messages_->removeChildren();
    messages_->addChild(change_.screen);
  }
  begin();
}

void ScreenManagerCore::place() {
  // content_ thus holds at most one screen, which is why other steps take child 0 as the page.
  content_->removeChildren();
  content_->addChild(change_.screen);
  if (change_.screen->enableMonetization()) {
    ScreenAdsManager::Instance().showInnerScreenAds(change_.screen->id());
  }
  begin();
}

void ScreenManagerCore::begin() {
  // From here on, a newer change treats this screen as shown: it becomes previous_, and cutOff
  // makes it visible.
  change_.isBuilt = true;
  clearLoading();
  if (is(change_.screen, ScreenType::POPUP)) return wait(&ScreenManagerCore::openPopup);
  if (change_.picture) {
    // The picture of the old page stands in during the wait, so the new screen must not show
    // before move.
    change_.screen->setVisible(false);
    pictures_->addChild(change_.picture);
    return wait(&ScreenManagerCore::move);
  }
  change_.screen->setVisible(true);
  complete();
}

// Both directions take the same time, so only In reports the end. complete then removes the
// picture.
void ScreenManagerCore::move() {
  const double time = GuiModuleSettings::get().TRANSITION_TIME;
  change_.transition->In(change_.screen, time, step(&ScreenManagerCore::complete));
  change_.transition->Out(change_.picture, time);
  change_.screen->setTempTransition(nullptr);
}

void ScreenManagerCore::complete() {
  // The change is closed before the event is sent, so a listener can call gotoScreen without its
  // new change being wiped afterwards.
  endChange();
  if (!hasEventListener(ScreenEvent::SCREEN_CHANGE)) return;
  dispatchEvent(platform::make<ScreenEvent>(ScreenEvent::SCREEN_CHANGE, currentScreenID()));
}

// Popups.

void ScreenManagerCore::openPopup() {
  // begin has emptied the loading layer, so the veil that both share is free. Added first, it lies
  // below the popup.
  popups_->addChild(veil());
  change_.screen->setVisible(true);
  if (!change_.picture) return showPopup();
  pictures_->addChild(change_.picture);
  // Only the picture moves. The popup itself is added by showPopup when the picture has arrived.
  change_.transition->In(change_.picture, GuiModuleSettings::get().TRANSITION_TIME,
                         step(&ScreenManagerCore::showPopup));
  change_.screen->setTempTransition(nullptr);
}

void ScreenManagerCore::showPopup() {
  popups_->addChild(change_.screen);
  endChange();
}

void ScreenManagerCore::clearPopup() {
  // A popup that is still on its way must not open after it was closed. Its remaining steps are
  // dropped, and with them the overlay, which begin may not have removed yet.
  if (is(change_.screen, ScreenType::POPUP)) {
    cutOff();
    clearLoading();
  }
  if (belowPopup_) {
    // If popup P was opened from page A, which came after Z, current_ goes back from P to A and
    // previous_ from A to Z.
    current_ = belowPopup_->current;
    previous_ = belowPopup_->previous;
    belowPopup_.reset();
  }
  popups_->removeChildren();
}

// The loading overlay.

ScreenManagerCore::Picture ScreenManagerCore::makeVeil() const {
  const ScreensSettings& settings = ScreensSettings::get();
  return utils::ShapeFactory::createRect(bounds_.width(), bounds_.height(),
                                         settings.LOADING_FADE_COLOR, settings.LOADING_ALPHA);
}

const ScreenManagerCore::Picture& ScreenManagerCore::veil() {
  if (!veil_) veil_ = makeVeil();
  return veil_;
}

void ScreenManagerCore::showLoading(const QString& loadingText, const QString& loadingAlign) {
  clearLoading();
  // The veil is added first, so that the element, the animation and the text lie above it.
  loading_->addChild(veil());
  for (const Ref<gui::GuiElement>& part : {loadingElement_, Ref<gui::GuiElement>(loadingSheet_)}) {
    if (!part) continue;
    loading_->addChild(part);
    part->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
  }
  if (loadingSheet_) loadingSheet_->play();
  if (loadingText_) setLoadingText(loadingText, loadingAlign);
}

// The parts only leave the layer. The members keep them for the next change.
void ScreenManagerCore::clearLoading() {
  loading_->removeChildren();
  if (loadingSheet_) loadingSheet_->stop();
}

void ScreenManagerCore::setLoadingText(const QString& messege, const QString& align) {
  if (!loadingText_) makeLoadingText();
  loadingText_->setText(messege);
  loading_->addChild(loadingText_);
  loadingText_->setAlign(align);
}

void ScreenManagerCore::makeLoadingText() {
  loadingText_ = makeLabel(textLook_.size, textLook_.color, textLook_.font);
}

void ScreenManagerCore::setupLoadingText(std::uint32_t loadingTextSize,
                                         const QString& loadingTextFont,
                                         std::uint32_t loadingTextColor) {
  // The look is applied when a label is made, so an existing label is replaced. The new one is off
  // the layer until showLoading or setLoadingText adds it with a text.
  textLook_ = {loadingTextSize, loadingTextColor, loadingTextFont};
  if (!loadingText_) return;
  loading_->removeChild(loadingText_);
  loadingText_->destroy();
  makeLoadingText();
}

// The element must not be null, and the manager destroys the one it replaces.
void ScreenManagerCore::submitLoading(const Ref<gui::GuiElement>& loading) {
  if (loadingElement_) {
    loadingElement_->destroy();
    loading_->removeChild(loadingElement_);
  }
  loadingElement_ = loading;
  loading_->addChild(loading);
  loading->setAlign(GuiElementAlignmentMethods::STAGE_MIDDLE_CENTER);
}

// Sets the position in screen pixels, without the scaling of `GuiElement`.
void ScreenManagerCore::center() {
  const Settings& settings = GuiModuleSettings::get();
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  const double width = settings.STAGE_TARGET_WIDTH;
  const double height = settings.STAGE_TARGET_HEIGHT;
  // Only the direction with spare room is centered. A design of 800 x 600 has a ratio of 1.33 and
  // a stage of 1600 x 900 one of 1.78, so x is set; if the scaled width is 1200, it becomes 200.
  if (width / height < stageWidth() / stageHeight())
    Container::setX((stage.width() - ScalingFactors::getScaleRealNum(width)) * 0.5);
  else
    Container::setY((stage.height() - ScalingFactors::getScaleRealNum(height)) * 0.5);
}

// Ads.

void ScreenManagerCore::submitAd(const QString& screenID, const QString& adKey, const Value& adData,
                                 const QString& monetizationID, const QString& type) {
  // The screen ID must be the one the screen itself returns, because showInterstitials and place
  // ask for ads by it.
  ScreenAdsManager::Instance().submitAd(screenID, adKey, adData, monetizationID, type);
}

void ScreenManagerCore::submitAdManager(const Ref<ads::IMonetization>& manager) {
  BrisloAdsManager::submitManager(manager);
}

}  // namespace kit::guiModule::screens
