/*
 * Declares the object that is both the root container and the host to which the game reports its
 * start. The public calls are mostly passed on to the view, while the private methods form the
 * chain from the stage to the Main module.
 */
#pragma once

#include "client/PreloaderView.h"
#include "client/common/LoadingHost.h"
#include "client/main/MainModule.h"
#include "devlibs/devlib/version/VersionManager.h"

namespace der2 {

// The root of the display, where the game begins. Starts the kit, the phone's services and the
// login, then the Main module underneath the loading screen.
class Preloader : public platform::Container, public common::LoadingHost {
 public:
  Preloader();
  ~Preloader() override;

  Ref<PreloaderView> view() const { return view_; }

  // This and the next three calls use view_ without a test, so they need loadSkin() to have run.
  bool isShown() const override { return view_->isShown(); }
  void setProgress(double progress) override { view_->setProgress(progress); }
  void initialDataLoaded() override { view_->initialDataLoaded(); }
  void setPreloadingFinishedCallback(const platform::Callback& callback) override {
    view_->preloadingFinishedCallback = callback.held();
  }
  void showFailure(const QString& message) override;
  void print(const QString& text) override;
  // Removes the module if there is one and creates it otherwise, as loadGame() does.
  void ReloadMain() override { loadGame(); }

 private:
  void onAdded();
  void onBrisloReady();
  void loadSkin();
  void onFbButtonClick();
  void onGuestButtonClick();
  void endChoice();
  void loginWithFacebook();
  void onBrisloSocialConnectionSuccess();
  void onBrisloSocialConnectionFail();
  void loginAsGuest();
  void showWaiting(bool waiting);
  void loadLaunchVars();
  void onLaunchVarsReady();
  void loadGame();

  Ref<BrisloPreLoader> screen_;
  Ref<PreloaderView> view_;
  Ref<devlib::version::VersionManager> version_;
  Ref<main::MainModule> main_;
  // Created once and handed to each Main module, so it outlives a module that is replaced.
  Ref<platform::Router> router_ = make<platform::Router>();
  bool isGuest_ = false;
  // The timer that brings the login buttons back; 0 when none is pending.
  platform::TimerHandle choiceReturns_ = 0;
};

}  // namespace der2
