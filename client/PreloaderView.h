#pragma once

#include "client/BrisloPreLoader.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2 {

// Drives the loading screen. If the start makes no progress for long, it tells the player and
// offers a restart.
class PreloaderView : public devlib::display::ViewController<BrisloPreLoader> {
 public:
  explicit PreloaderView(const Ref<BrisloPreLoader>& container);

  void play() { screen_->play(); }
  const BrisloPreLoaderAnim::Element& fbButton() const { return screen_->fbButton(); }
  const Ref<platform::DisplayObject>& fbGlow() const { return screen_->fbGlow(); }
  const BrisloPreLoaderAnim::Element& guestButton() const { return screen_->guestButton(); }
  const BrisloPreLoaderAnim::Element& loadingBigText() const { return screen_->loadingBigText(); }
  void onFbLogin();

  bool isShown() const { return viewComponent()->parent() != nullptr; }
  // From 0 to 1.
  double progress() const { return progress_; }
  void setProgress(double progress);
  // Completes the progress and fades the screen out.
  void initialDataLoaded();
  void showFailure(const QString& message);

  // Called once the screen has gone.
  platform::Callback preloadingFinishedCallback;

 private:
  void onFrame();
  void end();
  void watch();
  void onStandstill();

  Ref<BrisloPreLoaderAnim> screen_;
  double progress_ = 0;
  bool failed_ = false;
  platform::TimerHandle watch_ = 0;
};

}  // namespace der2
