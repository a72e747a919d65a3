#pragma once

#include "client/common/Names.h"
#include "platform/Clock.h"
#include "platform/services/Ads.h"

namespace der2::tools {

// Shows ads between screens, but none over a game, a message or a video that brings a reward. In
// the lobby, none covers a dialog either. `onComplete` runs when the ad or that video has ended, or
// at once if nothing is shown.
class AdsManager : public platform::Object {
 public:
  using Callback = platform::Callback;

  static AdsManager& getInstance();

  // Loads the ads of the placement, one after the other.
  void init(const QString& placementId);
  void showFullAdd(const Callback& onComplete = {}) { show(fullScreen_, onComplete); }
  void showInterstitialAdd(const Callback& onComplete = {}) { show(interstitial_, onComplete); }
  // Returns whether a video is shown. `onVideoComplete` is called if the player has watched it to
  // its end.
  bool showRewardedAdd(const QString& userId, const Callback& onComplete = {},
                       const Callback& onVideoComplete = {});

 private:
  using Ad = Ref<platform::Ad>;
  // Shared by all kinds of ads.
  static constexpr int RETRIES = 5;

  // Whether an ad may cover what the player sees now.
  bool isWelcome(const Ad& ad) const;
  bool show(const Ad& ad, const Callback& onComplete);
  void load(const Ad& ad);
  bool loadAgain(const Ad& ad);
  void end();
  void endOf(const Ad& ad);
  void waitForEnd();
  void handleFullScreenError();
  void handleInterstitialError();
  void handleRewardedError();
  void handleRewardedEnded();
  void handleRewardedClosed();

  // Null if there is no advertising network.
  Ad fullScreen_;
  Ad interstitial_;
  Ad rewarded_;
  int retries_ = RETRIES;
  Ad shown_;
  Callback onComplete_;
  Callback onVideoComplete_;
  platform::TimerHandle silence_ = 0;
};

}  // namespace der2::tools
