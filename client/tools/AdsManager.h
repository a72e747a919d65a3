#pragma once

#include "platform/Callback.h"

namespace der2::tools {

// Shows ads between screens. Whoever waits for the end of one goes on at once while none is loaded.
class AdsManager {
 public:
  static AdsManager& getInstance();

  void showFullAdd(const platform::Callback& onComplete = {}) { onComplete(); }
  void showInterstitialAdd(const platform::Callback& onComplete = {}) { onComplete(); }
  // `onVideoComplete` comes when the video was watched to its end.
  void showRewardedAdd(const QString& /*userId*/, const platform::Callback& onComplete = {},
                       const platform::Callback& /*onVideoComplete*/ = {}) {
    onComplete();
  }
};

}  // namespace der2::tools
