#pragma once

#include "platform/Callback.h"

namespace der2::common {

// What the loading screen offers to the game that starts underneath it.
class LoadingHost {
 public:
  // Null if the game runs without a loading screen.
  static LoadingHost* current();

  virtual ~LoadingHost() = default;
  // Whether the loading screen still covers the game.
  virtual bool isShown() const = 0;
  virtual void setProgress(double progress) = 0;
  // Ends the loading screen. The callback below runs once it has gone.
  virtual void initialDataLoaded() = 0;
  virtual void setPreloadingFinishedCallback(const platform::Callback& callback) = 0;
  // Tells the player that the start has failed, and offers to try again.
  virtual void showFailure(const QString& message) = 0;
  virtual void print(const QString& text) = 0;
  // Removes the Main module if there is one, else creates it.
  virtual void ReloadMain() = 0;

 protected:
  static void setCurrent(LoadingHost* host);
};

}  // namespace der2::common
