#pragma once

#include "kit/animationUtils/TweenFactory.h"

namespace kit::soundEngine {

// Moves the "volume" of its owner, in seconds.
class SoundFade {
 public:
  explicit SoundFade(platform::Object& owner) : owner_(owner) {}

  // One that is still running is at its own end first.
  void fadeTo(double endVolume, double duration) {
    killFade();
    animationUtils::TweenFactory::tweenTo(&owner_, duration,
                                          platform::Value::object({{"volume", endVolume}}));
  }
  void killFade() { animationUtils::TweenFactory::removeTweensOf(&owner_); }

 private:
  platform::Object& owner_;
};

}  // namespace kit::soundEngine
