#pragma once

#include "platform/Callback.h"
#include "platform/EventDispatcher.h"

namespace kit::guiModule::ads {

// An ad, with the data that its ad network needs.
struct AdData {
  QString adID;
  platform::Value metaData = {};
};

// An interstitial is ready to be shown, or was closed.
class InterstitialEvent : public platform::Event {
 public:
  inline static const QString INTERSTITIAL_EVENT_CLOSE = QStringLiteral("INTERSTITIAL_EVENT_CLOSE");
  inline static const QString INTERSTITIAL_EVENT_READY = QStringLiteral("INTERSTITIAL_EVENT_READY");

  InterstitialEvent(const QString& key, const QString& monetizationID, const QString& type,
                    const platform::Value& data = {}, bool bubbles = false, bool cancelable = false)
      : Event(type, bubbles, cancelable),
        interstitialKey(key),
        interstitialMonetizationID(monetizationID),
        interstitialData(data) {}
  platform::Ref<Event> clone() const override {
    return platform::make<InterstitialEvent>(interstitialKey, interstitialMonetizationID, type(),
                                             interstitialData, bubbles(), cancelable());
  }

  const QString interstitialKey;
  const QString interstitialMonetizationID;
  const platform::Value interstitialData;
};

// An ad network, supplied by the application. Sends `InterstitialEvent`s.
class IMonetization : public platform::EventDispatcher {
 public:
  virtual QString monetizationID() const = 0;
  virtual QString adNetworkID() const = 0;
  // Called each time the network is submitted.
  virtual void init() = 0;
  virtual void initBanner(const AdData& data) = 0;
  virtual void showBanner(const QString& id) = 0;
  // Sends `INTERSTITIAL_EVENT_READY` once the interstitial can be shown.
  virtual void initInterstitial(const AdData& data) = 0;
  // The next screen waits for `INTERSTITIAL_EVENT_CLOSE`: send it even if the ad can't be shown.
  virtual bool showInterstitial(const QString& id) = 0;
  virtual void hideInterstitial(const QString& id) = 0;
  virtual void hideBanner(const QString& id) = 0;
  // Removes all its ads, then calls `report` with its `monetizationID`.
  virtual void clearAll(const platform::Callback& report) = 0;
  virtual void destoryMonitization() = 0;
};

}  // namespace kit::guiModule::ads
