#pragma once

#include "platform/Callback.h"

namespace der2::common {

// What the loading screen offers to the start that runs underneath it.
class LoadingHost {
 public:
  // None when the game runs without a loading screen.
  static LoadingHost* current();

  virtual ~LoadingHost() = default;
  // Whether its screen still covers the game.
  virtual bool isShown() const = 0;
  virtual void setProgress(double progress) = 0;
  // Ends the loading screen; the callback comes once it has gone.
  virtual void initialDataLoaded() = 0;
  virtual void setPreloadingFinishedCallback(const platform::Callback& callback) = 0;
  // The start has failed: says so, with a way to try again.
  virtual void showFailure(const QString& message) = 0;
  virtual void print(const QString& text) = 0;
  virtual void ReloadMain() = 0;

 protected:
  static void setCurrent(LoadingHost* host);
};

}  // namespace der2::common
