/*
 * Plays one sound through a newest channel, which decides repeats and pausing, and a list of older
 * channels that overlap it. A play is a chain of single passes: start opens a channel, its end
 * event leads to endPass, and that starts the next pass. If the sound has no length yet, the start
 * time is kept until loading completes. Volume changes, fades and muting all reach the channels
 * through setVolume.
 */
#include "kit/soundEngine/SoundManager.h"

#include "kit/soundEngine/VantimoreSoundsEngine.h"

namespace kit::soundEngine {

using platform::callback;
using platform::Channel;
using platform::Ref;

platform::SoundTransform SoundManager::transform() const {
  return {muted_ ? 0 : volume_ * VantimoreSoundsEngine::masterVolume()};
}

void SoundManager::setVolume(double volume) {
  volume_ = std::clamp(volume, 0.0, 1.0);
  if (channel_) channel_->setSoundTransform(transform());
  for (const Ref<Channel>& channel : older_) channel->setSoundTransform(transform());
}

void SoundManager::setMute(bool mute) {
  muted_ = mute;
  setVolume(volume_);
}

void SoundManager::fadeTo(double targetVolume, double duration) {
  const double target = std::clamp(targetVolume, 0.0, 1.0);
  if (target != volume_) fade_.fadeTo(target, duration);
}

void SoundManager::play(double volume, double startTime, int numLoops, bool allowPolyphony) {
  numLoops_ = numLoops;
  loopsRemaining_ = numLoops == kForever ? 0 : numLoops;
  allowPolyphony_ = allowPolyphony;
  wasPlayed_ = true;
  if (channel_ && allowPolyphony)
    older_ += channel_;
  else if (channel_)
    channel_->stop();
  pausePosition_ = 0;
  channel_.reset();
  setVolume(volume);
  start(startTime);
}

// Plays a single pass. Repeats are started separately, because they begin at 0.
void SoundManager::start(double startTime) {
  channel_ = sound_ ? sound_->play(startTime, 0, transform()) : nullptr;
  awaited_.reset();
  if (channel_) {
    channel_->addEventListener("soundComplete", callback(this, &SoundManager::onChannelEnd));
  } else if (sound_ && sound_->length() == 0) {
    awaited_ = startTime;
    sound_->addEventListener("complete", callback(this, &SoundManager::onLoaded));
  }
}

void SoundManager::onLoaded() {
  // Empty after a stop, a pause or a change of sound, so a load that ends later starts nothing.
  if (awaited_) start(*awaited_);
}

void SoundManager::onChannelEnd(platform::Event& event) {
  const Ref<Channel> ended(event.targetAs<Channel>());
  // Only the newest play repeats and sends "complete"; an older one that ends is just dropped.
  if (ended == channel_)
    endPass();
  else
    older_.removeOne(ended);
}

void SoundManager::endPass() {
  channel_.reset();
  if (numLoops_ == kForever) {
    start(0);
  } else if (loopsRemaining_-- != 0) {
    // Two repeats give three passes: the counter goes 2, 1, 0 and ends at -1. numLoops_ follows
    // it, so a resume or a jump repeats only what is left.
    numLoops_ = loopsRemaining_;
    start(0);
  }
  dispatchEvent("complete");
}

void SoundManager::halt() {
  fade_.killFade();
  if (channel_) channel_->stop();
  channel_.reset();
  awaited_.reset();
  for (const Ref<Channel>& channel : std::exchange(older_, {})) channel->stop();
}

// If nothing is playing, the state stays as it is. Of several plays, `resume` continues the newest.
void SoundManager::pause() {
  if (awaited_ || channel_ || !older_.isEmpty()) {
    // Has to be read before halt, which drops the channels and the awaited start.
    pausePosition_ = awaited_ ? *awaited_ : (channel_ ? channel_ : older_.last())->position();
    paused_ = true;
  }
  halt();
}

bool SoundManager::resume() {
  if (!std::exchange(paused_, false)) return false;
  play(volume_, pausePosition_, numLoops_, allowPolyphony_);
  return true;
}

void SoundManager::stop() {
  halt();
  pausePosition_ = 0;
  paused_ = false;
}

void SoundManager::jumpTo(double startTime) {
  if (!wasPlayed_) return;
  stop();
  play(volume_, startTime, numLoops_, allowPolyphony_);
}

void SoundManager::destroy() {
  halt();
  if (const Ref<platform::Sound> sound = std::exchange(sound_, nullptr)) sound->close();
}

}  // namespace kit::soundEngine
