#pragma once

#include "platform/Runtime.h"
#include "platform/services/MessageBox.h"

namespace simulated {

// An advertising network. An ad covers the game for 2 seconds, in which the application is
// inactive. `outcome` says how the next one runs: "ends", "skipped" (closed before its end),
// "clicked", "silent" (its end is not reported), "absent" (it never appears) or "none" (no ad can
// be loaded).
class ScriptedAds : public platform::AdNetwork {
 public:
  QString outcome = "ends";
  QStringList shown;

  bool isSupported() const override { return true; }
  platform::Ref<platform::Ad> createInterstitial(const QString&) override {
    return create("a picture", false);
  }
  platform::Ref<platform::Ad> createFullScreen(const QString&) override {
    return create("a video", true);
  }
  platform::Ref<platform::Ad> createRewarded(const QString&) override {
    return create("a video with a reward", true);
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
      if (network_->outcome == "absent") return;
      network_->shown += kind_;
      const auto cover =
          platform::make<platform::MessageBox>("An ad (" + kind_ + ")", QStringList{"Skip"},
                                               platform::callback(this, [this] { end(false); }));
      stage().addChild(cover);
      cover_ = cover;
      stage().deactivate();
      if (network_->outcome == "clicked") tell("clicked");
      platform::after(2000,
                      platform::callback(this, [this, watched = network_->outcome != "skipped"] {
                        if (cover_ && cover_->parent()) end(watched);
                      }));
    }

   private:
    static platform::Stage& stage() { return platform::Runtime::current().stage(); }
    void end(bool watched) {
      const platform::Ref<platform::Container> cover = cover_.hold();
      if (cover && cover->parent()) stage().removeChild(cover);
      stage().activate();
      if (network_->outcome == "silent") return;
      if (isVideo_ && watched) tell("videoEnded");
      tell("closed");
    }
    void tell(const QString& event) {
      platform::after(0, platform::callback(this, [this, event] { dispatchEvent(event); }));
    }

    platform::Ref<ScriptedAds> network_;
    QString kind_;
    bool isVideo_;
    bool loaded_ = false;
    // Weak, since the cover holds the ad.
    platform::Weak<platform::Container> cover_;
  };

  platform::Ref<platform::Ad> create(const QString& kind, bool isVideo) {
    return platform::make<Scripted>(this, kind, isVideo);
  }
};

// Records the calls of an install tracker.
class RecordingInstalls : public platform::InstallTracker {
 public:
  QStringList events;

  bool isSupported() const override { return true; }
  void track() override { events += "track"; }
  void post(const QString& eventName) override { events += eventName; }
};

}  // namespace simulated
