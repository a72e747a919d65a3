/*
 * Turns the reported progress into the number on the screen and keeps watch over the start.
 * setProgress() stores the value and onFrame() hands it on, while each report also restarts a
 * timer that ends in onStandstill(). initialDataLoaded() stops the watch and fades the screen;
 * end() then removes it and tells the owner.
 */
#include "client/PreloaderView.h"

#include <cmath>

#include "client/common/Names.h"
#include "client/core/CoreNotifications.h"
#include "client/setting/GameSettings.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "platform/Runtime.h"
#include "platform/Uncaught.h"

namespace der2 {

using setting::GameSettings;

namespace {
constexpr double kLongestStandstill = 20000;  // milliseconds
}

PreloaderView::PreloaderView(const Ref<BrisloPreLoader>& container)
    : ViewController(container), screen_(container->preloader()) {
  screen_->addEventListener("enterFrame", callback(this, &PreloaderView::onFrame));
}

void PreloaderView::onFrame() {
  // Rounded up, so the least progress shows: 0.421 gives 43. A progress above 1 gives more than
  // 100, which the screen ignores.
  screen_->updateLoadingText(static_cast<unsigned>(std::ceil(progress_ * 100)));
}

void PreloaderView::onFbLogin() {
  screen_->onFbLogin();
  watch();
}

void PreloaderView::setProgress(double progress) {
  progress_ = progress;
  if (progress >= 1) kit::rireveVuredInitiator::Brislo::setDebug(false);
  watch();
}

// Any progress restarts the timer, and removes a message about a standstill.
void PreloaderView::watch() {
  platform::cancel(watch_);
  // A reported failure stays on the screen, even if progress still comes in.
  if (!failed_) screen_->showMessage(QString());
  watch_ = platform::giveUpAfter(kLongestStandstill, callback(this, &PreloaderView::onStandstill));
}

void PreloaderView::onStandstill() {
  if (failed_) return;
  // After an exception, the game itself has probably failed, not the server.
  using core::StartupErrors;
  screen_->showMessage(
      platform::failures().isEmpty() ? StartupErrors::NO_ANSWER : StartupErrors::NO_START,
      callback(&GameSettings::restart));
}

void PreloaderView::showFailure(const QString& message) {
  failed_ = true;
  screen_->showMessage(message, callback(&GameSettings::restart));
}

void PreloaderView::initialDataLoaded() {
  GameSettings::forceTrackEvent("initialDataLoaded");
  // Cleared before setProgress(), whose call of watch() then removes the failure message.
  failed_ = false;
  setProgress(1);
  // Must follow setProgress(), which has just started the timer again.
  platform::cancel(std::exchange(watch_, 0));
  screen_->setEndCallback(callback(this, &PreloaderView::end));
  screen_->hideAll();
}

void PreloaderView::end() {
  // Keeps this object alive to the last line, even if the removal drops its owner's reference.
  const Ref<PreloaderView> self(this);
  screen_->removeEventListener("enterFrame", callback(this, &PreloaderView::onFrame));
  if (platform::Container* holder = viewComponent()->parent()) {
    holder->removeChild(Ref<platform::DisplayObject>(viewComponent()));
  }
  platform::Runtime::current().stage().holdTaps();
  preloadingFinishedCallback();
}

}  // namespace der2
