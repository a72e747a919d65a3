#include "kit/guiModule/ads/ScreenAdsManager.h"

#include "platform/PerRun.h"

namespace kit::guiModule::ads {

using platform::make;
using platform::Ref;

ScreenAdsManager& ScreenAdsManager::Instance() {
  static platform::PerRun<Ref<ScreenAdsManager>> instance;
  if (!*instance) *instance = make<ScreenAdsManager>(LKR());
  return **instance;
}

void ScreenAdsManager::submitAd(const QString& screenID, const QString& adKey,
                                const platform::Value& adData, const QString& monetizationID,
                                const QString& type) {
  Ref<ScreenAdsData>& ads = screens_[screenID];
  if (!ads) ads = make<ScreenAdsData>(screenID);
  ads->submitAd(screenID, adKey, adData, monetizationID, type);
}

void ScreenAdsManager::showInnerScreenAds(const QString& screenID) {
  if (const Ref<ScreenAdsData> ads = screens_.value(screenID)) ads->showInnerScreenAds(screenID);
}

void ScreenAdsManager::showInterstitialScreenAds(
    const QString& screenID, const platform::Callback& onCompleteInterstitialAds) {
  if (const Ref<ScreenAdsData> ads = screens_.value(screenID))
    ads->showInterstitialScreenAds(screenID, onCompleteInterstitialAds);
  else
    onCompleteInterstitialAds();
}

}  // namespace kit::guiModule::ads
