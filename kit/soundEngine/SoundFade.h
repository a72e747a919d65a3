#pragma once

#include "kit/animationUtils/TweenFactory.h"

namespace kit::soundEngine {

// Fades the "volume" of its owner. Durations are in seconds.
class SoundFade {
 public:
  explicit SoundFade(platform::Object& owner) : owner_(owner) {}

  // If another fade is running, the volume first jumps to its end.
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
