/*
 * Plays single sounds, random picks from groups, and sequences, with shared bookkeeping in
 * AbstractSound. A playback that starts goes to record, which stores its channel and listens for
 * the end, and playingEnded then removes it. Groups and sequences play through their
 * SoundIdentifiers, so the same channel is recorded there and in the group or sequence as well. A
 * ONE_INSTANCE playback also sets a lock, which single sounds and groups test before they start
 * another.
 */
#include "devlibs/dorvanuke/sound/SoundIdentifier.h"

#include <algorithm>
#include <cmath>

#include "platform/Clock.h"
#include "platform/Text.h"

namespace dorvanuke::sound {

using platform::callback;
using platform::Ref;

namespace {

// Zero and NaN both count as missing: such a volume becomes 1, while 0.5 stays.
double orDefault(double value, double fallback) {
  return value == 0 || std::isnan(value) ? fallback : value;
}

// An empty list counts as ready, so playRandom tests for it separately before it picks an index.
bool allReady(const QList<Ref<SoundIdentifier>>& sounds) {
  return std::ranges::all_of(sounds, [](const auto& sound) { return sound->ready(); });
}

}  // namespace

PlaybackProperties::PlaybackProperties(const platform::Value& values, const QString& playbackMode)
    : volume(orDefault(values["volume"].toNumber(), 1)),
      startTime(orDefault(values["startTime"].toNumber(), 0)),
      loops(values["loops"].toInt()),
      panning(orDefault(values["panning"].toNumber(), 0)),
      playbackMode(playbackMode) {}

void AbstractSound::record(const SoundChannelWrapper& playing) {
  instances_ += playing;
  if (playing.playbackProperies.playbackMode == PlaybackModes::ONE_INSTANCE) locked_ = true;
  playing.soundChannel->addEventListener("soundComplete",
                                         callback(this, &AbstractSound::playingEnded));
}

void AbstractSound::playingEnded(platform::Event& event) {
  handleSoundCompleted(event.targetAs<platform::Channel>(), true);
}

void AbstractSound::handleSoundCompleted(platform::Channel* soundChannel,
                                         bool dispatchCompleteEvent) {
  // The lock and the entry go before the event is sent, so a listener can start the next playback
  // right away.
  locked_ = false;
  instances_.removeIf(
      [&](const SoundChannelWrapper& playing) { return playing.soundChannel == soundChannel; });
  soundChannel->stop();
  if (dispatchCompleteEvent) dispatchEvent("soundComplete");
}

void AbstractSound::killAll() {
  for (const SoundChannelWrapper& playing : std::exchange(instances_, {})) {
    playing.soundChannel->stop();
  }
  locked_ = false;
}

void AbstractSound::setMuted(bool muted) {
  muted_ = muted;
  for (const SoundChannelWrapper& playing : std::as_const(instances_)) {
    playing.soundChannel->setSoundTransform({muted ? 0 : playing.playbackProperies.volume, 0});
  }
}

SoundIdentifier::SoundIdentifier(const QString& identifier,
                                 const Ref<AbstractSoundResource>& resourceProperties,
                                 const Properties& playbackProperties)
    : AbstractSound(identifier, playbackProperties), resourceProperties(resourceProperties) {
  resourceProperties->addEventListener("complete",
                                       callback(this, [this] { dispatchEvent("complete"); }));
}

AbstractSound::Playing SoundIdentifier::play(const Properties& properties, bool killPrevious) {
  if (!ready()) {
    platform::trace("Sound " + identifier + " is not ready yet!");
    return std::nullopt;
  }
  if (muted()) return std::nullopt;
  const PlaybackProperties& how = properties ? *properties : playbackProperties;
  // Comes before the lock test because killAll releases the lock: ONE_INSTANCE therefore holds
  // back only calls that pass false for killPrevious.
  if (killPrevious) killAll();
  if (locked()) return std::nullopt;
  const Ref<platform::Channel> channel =
      resourceProperties->sound()->play(how.startTime, how.loops, how.soundTransform());
  if (!channel) return std::nullopt;
  // The properties stay with the channel because setMuted needs the volume to restore it.
  const SoundChannelWrapper playing{channel, how};
  record(playing);
  return playing;
}

bool SoundGroupIdentifier::ready() const { return allReady(sounds_); }

void SoundGroupIdentifier::playRandom(const Properties& properties) {
  if (!ready()) return platform::trace("SoundGroup " + identifier + " is not ready yet!");
  const PlaybackProperties& how = properties ? *properties : playbackProperties;
  if (how.playbackMode == PlaybackModes::KILL_PREVIOUS) killAll();
  if (locked() || sounds_.isEmpty()) return;
  // The cast cuts off the fraction, so 0.5 with 3 sounds picks index 1. The random number must
  // stay below 1, or the index would pass the end.
  const auto index = static_cast<qsizetype>(platform::randomReal() * double(sounds_.size()));
  if (const Playing playing = sounds_[index]->play(how)) record(*playing);
}

bool SoundSequenceIdentifier::ready() const { return allReady(sounds_); }

void SoundSequenceIdentifier::play(const Properties& properties) {
  if (!ready()) return platform::trace("SoundSequence " + identifier + " is not ready yet");
  present_ = properties ? properties : playbackProperties;
  next_ = 0;
  playNext();
}

void SoundSequenceIdentifier::playNext() {
  while (next_ < sounds_.size()) {
    // next_ moves on even if nothing starts, so a muted sound is skipped instead of being tried
    // forever.
    if (const Playing playing = sounds_[next_++]->play(present_)) return record(*playing);
  }
}

void SoundSequenceIdentifier::playingEnded(platform::Event& event) {
  // next_ already points past the sound that ended. With three playable sounds it is 1, 2 and 3 at
  // their ends, so only the last one sends "soundComplete".
  handleSoundCompleted(event.targetAs<platform::Channel>(), next_ == sounds_.size());
  playNext();
}

}  // namespace dorvanuke::sound
