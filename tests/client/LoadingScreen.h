/*
 * Takes the place of the loading screen as the current LoadingHost for as long as it lives, and
 * claims to be shown.
 */
#pragma once

#include "client/common/LoadingHost.h"

// Records the failures that the loading screen should show.
class LoadingScreen : public der2::common::LoadingHost {
 public:
  LoadingScreen() { setCurrent(this); }
  // Clears the current host even if another object has been installed since, so two of these
  // should not overlap.
  ~LoadingScreen() override { setCurrent(nullptr); }
  bool isShown() const override { return true; }
  void setProgress(double) override {}
  void initialDataLoaded() override {}
  void setPreloadingFinishedCallback(const platform::Callback&) override {}
  void showFailure(const QString& message) override { told += message; }
  void print(const QString&) override {}
  void ReloadMain() override {}

  QStringList told;
};
