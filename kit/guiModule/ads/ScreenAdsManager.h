#pragma once

#include <QMap>

#include "kit/guiModule/ads/ScreenAdsData.h"

namespace kit::guiModule::ads {

// The ads of all screens, by the screen's id.
class ScreenAdsManager : public platform::Object {
  // The constructor requires this key, which only `Instance` can create.
  struct LKR {};

 public:
  explicit ScreenAdsManager(LKR) {}
  static ScreenAdsManager& Instance();

  void submitAd(const QString& screenID, const QString& adKey, const platform::Value& adData,
                const QString& monetizationID, const QString& type);
  void showInnerScreenAds(const QString& screenID);
  // Calls back at once for a screen without ads.
  void showInterstitialScreenAds(const QString& screenID,
                                 const platform::Callback& onCompleteInterstitialAds);

  // Milliseconds that an ad network has to prepare an interstitial, or to remove its ads.
  std::uint32_t waitingTimeForAd = 3000;

 private:
  QMap<QString, platform::Ref<ScreenAdsData>> screens_;
};

}  // namespace kit::guiModule::ads
