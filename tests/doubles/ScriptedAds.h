#pragma once

#include "platform/Clock.h"
#include "platform/services/Ads.h"

namespace doubles {

// An advertising network that has an ad whenever it is asked. `outcome` says how the next one runs:
// "ends", "skipped" (closed before its end), "clicked", or "none" (there is no ad to load).
class ScriptedAds : public platform::AdNetwork {
 public:
  QString outcome = "ends";
  QStringList shown;

  bool isSupported() const override { return true; }
  platform::Ref<platform::Ad> createInterstitial(const QString&) override {
    return create("interstitial", false);
  }
  platform::Ref<platform::Ad> createFullScreen(const QString&) override {
    return create("full screen", true);
  }
  platform::Ref<platform::Ad> createRewarded(const QString&) override {
    return create("rewarded", true);
  }

 private:
  class Scripted : public platform::Ad {
   public:
    Scripted(ScriptedAds* network, QString kind, bool isVideo)
        : network_(network), kind_(std::move(kind)), isVideo_(isVideo) {}
    bool isLoaded() const override { return loaded_; }
    void load() override {
      loaded_ = network_->outcome != "none";
      tell(loaded_ ? "loaded" : "error");
    }
    void show() override {
      loaded_ = false;
      network_->shown += kind_;
      if (network_->outcome == "clicked") tell("clicked");
      if (isVideo_ && network_->outcome != "skipped") tell("videoEnded");
      tell("closed");
    }

   private:
    void tell(const QString& event) {
      platform::after(0, platform::callback(this, [this, event] { dispatchEvent(event); }));
    }

    platform::Ref<ScriptedAds> network_;
    QString kind_;
    bool isVideo_;
    bool loaded_ = false;
  };

  platform::Ref<platform::Ad> create(const QString& kind, bool isVideo) {
    return platform::make<Scripted>(this, kind, isVideo);
  }
};

}  // namespace doubles
