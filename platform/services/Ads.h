#pragma once

#include "platform/EventDispatcher.h"

namespace platform {

// One ad of a placement. Events come on a later turn: "loaded", "error", "clicked", "closed", and
// "videoEnded" before "closed" when a video played to its end. While an ad covers the game, the
// stage has to be inactive. Where the system leaves it active, the ad calls `Stage::deactivate`,
// and `Stage::activate` once it has gone.
class Ad : public EventDispatcher {
 public:
  virtual bool isLoaded() const { return false; }
  virtual void load() {}
  virtual void show() {}
  // To be called before `show` of a rewarded video.
  virtual void setUserId(const QString& /*userId*/) {}
};

// An advertising network. The base class has no ads. Creating an ad may throw.
class AdNetwork : public Object {
 public:
  virtual bool isSupported() const { return false; }
  virtual Ref<Ad> createInterstitial(const QString& /*placement*/) { return make<Ad>(); }
  virtual Ref<Ad> createFullScreen(const QString& /*placement*/) { return make<Ad>(); }
  virtual Ref<Ad> createRewarded(const QString& /*placement*/) { return make<Ad>(); }
};

// Tells where an installation came from.
class InstallTracker : public Object {
 public:
  virtual bool isSupported() const { return false; }
  virtual void track() {}
  virtual void post(const QString& /*eventName*/) {}
};

}  // namespace platform
