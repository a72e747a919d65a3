#pragma once

#include "kit/guiModule/ads/IMonetization.h"

namespace kit::guiModule::ads {

// The ad networks by their `monetizationID`. All but `getManager` throw for an unknown one.
class BrisloAdsManager {
 public:
  // Replaces an earlier network with the same id.
  static void submitManager(const platform::Ref<IMonetization>& manager);
  // Null for an unknown id.
  static platform::Ref<IMonetization> getManager(const QString& monetizationID);

  static void submitBanner(const QString& managerID, const AdData& data);
  static void showBanner(const QString& managerID, const QString& bannerID);
  static void hideBanner(const QString& managerID, const QString& bannerID);

  static void submitInterstitial(const QString& managerID, const AdData& data);
  static bool showInterstitial(const QString& managerID, const QString& interstitialID,
                               const platform::Callback& onInterstitialEventClose);
  static void hideInterstitial(const QString& managerID, const QString& interstitialID);
  // `onComplete` is called once `initItemComplete` was called for all submitted interstitials.
  static void initItemsComplete(const platform::Callback& onComplete);
  static void initItemComplete(const QString& dataID);

  // Calls back when all networks have removed their ads, or after `waitingTimeForAd`.
  static void clearAllAds(const platform::Callback& onCompleteClearAds);
};

}  // namespace kit::guiModule::ads
