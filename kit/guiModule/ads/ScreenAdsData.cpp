#include "kit/guiModule/ads/ScreenAdsData.h"

#include "kit/guiModule/ads/BrisloAdsManager.h"
#include "kit/guiModule/ads/ScreenAdsManager.h"
#include "kit/utils/TimerUtils.h"
#include "platform/Uncaught.h"

namespace kit::guiModule::ads {

using platform::callback;
using platform::Error;
using platform::guarded;
using utils::TimerUtils;

void ScreenAdsData::checkScreen(const QString& screenID) const {
  if (screenID != screenID_) {
    throw Error(screenID + " is not initialize, submit ad using ScreenManager");
  }
}

void ScreenAdsData::submitAd(const QString& screenID, const QString& adKey,
                             const platform::Value& adData, const QString& monetizationID,
                             const QString& type) {
  if (screenID_.isNull()) throw Error("Submit ad with ScreenManager");
  checkScreen(screenID);
  if (adKey.isNull()) throw Error("adKey cannot be empty");
  if (adData.isNone()) throw Error("adData cannot be empty");
  if (!BrisloAdsManager::getManager(monetizationID)) {
    throw Error("Submit monetization manager first. ScreenManager.Instance.submitManager");
  }
  if (type != ScreenAdsTypes::BANNER && type != ScreenAdsTypes::INTERSTITIAL) {
    throw Error(type + " is not recognize as type of ScreenAdsTypes");
  }
  (type == ScreenAdsTypes::BANNER ? banners_ : interstitials_)
      .insert(adKey, {adData, monetizationID});
}

// The next change of screens clears these banners, with all other ads.
void ScreenAdsData::showInnerScreenAds(const QString& screenID) {
  checkScreen(screenID);
  for (const auto& [key, ad] : banners_.asKeyValueRange()) {
    guarded([&] {
      BrisloAdsManager::submitBanner(ad.managerID, {key, ad.data});
      BrisloAdsManager::showBanner(ad.managerID, key);
    });
  }
}

void ScreenAdsData::showInterstitialScreenAds(const QString& screenID,
                                              const platform::Callback& onComplete) {
  checkScreen(screenID);
  for (const std::uint32_t wait : std::exchange(pending_, {})) TimerUtils::clearTimeOut(wait);
  onComplete_ = onComplete;
  // An interstitial that its network refuses is not waited for.
  for (const auto& [key, ad] : interstitials_.asKeyValueRange())
    guarded([&] { submitInterstitial(key, ad); });
  completeWhenDone();
}

void ScreenAdsData::submitInterstitial(const QString& key, const Ad& ad) {
  BrisloAdsManager::submitInterstitial(ad.managerID, {key, ad.data});
  pending_[key] = TimerUtils::setTimeOut(callback(this, &ScreenAdsData::end),
                                         ScreenAdsManager::Instance().waitingTimeForAd, {key});
  BrisloAdsManager::getManager(ad.managerID)
      ->addEventListener(InterstitialEvent::INTERSTITIAL_EVENT_READY,
                         callback(this, &ScreenAdsData::interstitialReady));
}

bool ScreenAdsData::isOwn(const InterstitialEvent& event) const {
  const auto ad = interstitials_.find(event.interstitialKey);
  return ad != interstitials_.end() && ad->managerID == event.interstitialMonetizationID;
}

// Of several interstitials of one network, only the first that is ready is shown.
void ScreenAdsData::interstitialReady(const InterstitialEvent& event) {
  if (!isOwn(event)) return;
  const QString& network = event.interstitialMonetizationID;
  if (const auto wait = pending_.find(event.interstitialKey); wait != pending_.end()) {
    TimerUtils::clearTimeOut(*wait);
  }
  BrisloAdsManager::getManager(network)->removeEventListener(
      InterstitialEvent::INTERSTITIAL_EVENT_READY,
      callback(this, &ScreenAdsData::interstitialReady));
  bool taken = false;
  guarded([&] {
    BrisloAdsManager::showInterstitial(network, event.interstitialKey,
                                       callback(this, &ScreenAdsData::onInterstitialEventClose));
    taken = true;
  });
  if (!taken) end(event.interstitialKey);
}

// An interstitial that was ready too late has already been counted as done.
void ScreenAdsData::onInterstitialEventClose(const InterstitialEvent& event) {
  if (isOwn(event) && pending_.contains(event.interstitialKey)) end(event.interstitialKey);
}

void ScreenAdsData::end(const QString& key) {
  pending_.remove(key);
  guarded([&] { BrisloAdsManager::hideInterstitial(interstitials_[key].managerID, key); });
  completeWhenDone();
}

void ScreenAdsData::completeWhenDone() {
  if (pending_.isEmpty()) std::exchange(onComplete_, {})();
}

}  // namespace kit::guiModule::ads
