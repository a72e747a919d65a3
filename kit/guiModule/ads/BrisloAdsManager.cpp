#include "kit/guiModule/ads/BrisloAdsManager.h"

#include <QMap>

#include "kit/guiModule/ads/ScreenAdsManager.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Uncaught.h"

namespace kit::guiModule::ads {

using platform::callback;
using platform::Callback;
using platform::make;
using platform::Ref;

namespace {

struct State {
  QMap<QString, Ref<IMonetization>> managers;
  QStringList items;
  Callback onCompleteItems;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

IMonetization& managerFor(const QString& id) {
  const Ref<IMonetization> manager = BrisloAdsManager::getManager(id);
  if (manager) return *manager;
  throw platform::Error("The Ad manager " + id + " not found, you need to submit it first");
}

// Waits until the ad networks have removed their ads, for one call of `clearAllAds`. The timer
// keeps this object alive.
class Clearing : public platform::Object {
 public:
  Clearing(const QStringList& networks, const Callback& onComplete)
      : waitingFor_(networks),
        onComplete_(onComplete),
        limit_(platform::after(ScreenAdsManager::Instance().waitingTimeForAd,
                               callback(this, &Clearing::finish))) {}

  void report(const QString& network) {
    if (waitingFor_.removeAll(network) > 0 && waitingFor_.isEmpty()) finish();
  }

 private:
  void finish() {
    platform::cancel(limit_);
    std::exchange(onComplete_, {})();
  }

  QStringList waitingFor_;
  Callback onComplete_;
  platform::TimerHandle limit_;
};

}  // namespace

void BrisloAdsManager::submitManager(const Ref<IMonetization>& manager) {
  state().managers.insert(manager->monetizationID(), manager);
  manager->init();
}

Ref<IMonetization> BrisloAdsManager::getManager(const QString& monetizationID) {
  return state().managers.value(monetizationID);
}

void BrisloAdsManager::submitBanner(const QString& managerID, const AdData& data) {
  managerFor(managerID).initBanner(data);
}
void BrisloAdsManager::showBanner(const QString& managerID, const QString& bannerID) {
  managerFor(managerID).showBanner(bannerID);
}
void BrisloAdsManager::hideBanner(const QString& managerID, const QString& bannerID) {
  managerFor(managerID).hideBanner(bannerID);
}

void BrisloAdsManager::submitInterstitial(const QString& managerID, const AdData& data) {
  IMonetization& manager = managerFor(managerID);
  state().items += data.adID;
  manager.initInterstitial(data);
}

bool BrisloAdsManager::showInterstitial(const QString& managerID, const QString& interstitialID,
                                        const Callback& onInterstitialEventClose) {
  IMonetization& manager = managerFor(managerID);
  manager.addEventListener(InterstitialEvent::INTERSTITIAL_EVENT_CLOSE, onInterstitialEventClose);
  return manager.showInterstitial(interstitialID);
}

void BrisloAdsManager::hideInterstitial(const QString& managerID, const QString& interstitialID) {
  managerFor(managerID).hideInterstitial(interstitialID);
}

void BrisloAdsManager::initItemsComplete(const Callback& onComplete) {
  state().onCompleteItems = onComplete;
}

void BrisloAdsManager::initItemComplete(const QString& dataID) {
  if (state().items.removeOne(dataID) && state().items.isEmpty()) state().onCompleteItems();
}

void BrisloAdsManager::clearAllAds(const Callback& onCompleteClearAds) {
  const QMap<QString, Ref<IMonetization>> managers = state().managers;
  if (managers.isEmpty()) {
    onCompleteClearAds();
    return;
  }
  const auto clearing = make<Clearing>(managers.keys(), onCompleteClearAds);
  for (const Ref<IMonetization>& manager : managers) {
    platform::guarded([&] { manager->clearAll(callback(clearing.get(), &Clearing::report)); });
  }
}

}  // namespace kit::guiModule::ads
