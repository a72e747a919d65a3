#pragma once

#include "kit/guiModule/ads/IMonetization.h"

namespace kit::guiModule::ads {

// The ad networks by their `monetizationID`. What names one that was never submitted raises.
class BrisloAdsManager {
 public:
  // In place of an earlier one with the same id.
  static void submitManager(const platform::Ref<IMonetization>& manager);
  // None for an unknown id.
  static platform::Ref<IMonetization> getManager(const QString& monetizationID);

  static void submitBanner(const QString& managerID, const AdData& data);
  static void showBanner(const QString& managerID, const QString& bannerID);
  static void hideBanner(const QString& managerID, const QString& bannerID);

  static void submitInterstitial(const QString& managerID, const AdData& data);
  static bool showInterstitial(const QString& managerID, const QString& interstitialID,
                               const platform::Callback& onInterstitialEventClose);
  static void hideInterstitial(const QString& managerID, const QString& interstitialID);
  // Called when `initItemComplete` has named every submitted interstitial.
  static void initItemsComplete(const platform::Callback& onComplete);
  static void initItemComplete(const QString& dataID);

  // Calls back when every network has taken its ads off, or has had the time for it.
  static void clearAllAds(const platform::Callback& onCompleteClearAds);
};

}  // namespace kit::guiModule::ads
