#pragma once

#include <optional>

#include "devlibs/dorvanuke/sound/SoundResource.h"

namespace dorvanuke::sound {

struct PlaybackModes {
  inline static const QString OVERLAP = QStringLiteral("overlap");
  // No further playback starts until this one has ended or is stopped.
  inline static const QString ONE_INSTANCE = QStringLiteral("oneInstance");
  // Stops earlier playbacks first. Only for groups.
  inline static const QString KILL_PREVIOUS = QStringLiteral("killPrevious");
};

// How a sound plays. In `values`, a volume of 0 means full volume.
struct PlaybackProperties {
  explicit PlaybackProperties(const platform::Value& values = {},
                              const QString& playbackMode = PlaybackModes::OVERLAP);
  platform::SoundTransform soundTransform() const { return {volume, panning}; }

  double volume;
  double startTime;  // milliseconds
  int loops;         // repeats after the first pass
  double panning;
  QString playbackMode;
};

// One playback in progress.
struct SoundChannelWrapper {
  platform::Ref<platform::Channel> soundChannel;
  PlaybackProperties playbackProperies;
};

// The base of sounds, groups and sequences. Sends "soundComplete" when a playback ends.
class AbstractSound : public platform::EventDispatcher {
 public:
  using Playing = std::optional<SoundChannelWrapper>;
  using Properties = std::optional<PlaybackProperties>;

  AbstractSound(const QString& identifier, const Properties& playbackProperties)
      : identifier(identifier),
        playbackProperties(playbackProperties.value_or(PlaybackProperties())) {}

  virtual bool ready() const = 0;
  // Also true while muted.
  bool playing() const { return !instances_.isEmpty(); }
  // Playbacks in progress go on silently; no new one starts.
  void mute() { setMuted(true); }
  void unmute() { setMuted(false); }
  void killAll();

  const QString identifier;
  const PlaybackProperties playbackProperties;

 protected:
  bool muted() const { return muted_; }
  bool locked() const { return locked_; }
  void record(const SoundChannelWrapper& playing);
  void handleSoundCompleted(platform::Channel* soundChannel, bool dispatchCompleteEvent);
  virtual void playingEnded(platform::Event& event);

 private:
  void setMuted(bool muted);

  bool muted_ = false;
  // Whether a playback in mode `ONE_INSTANCE` is in progress.
  bool locked_ = false;
  QList<SoundChannelWrapper> instances_;
};

// One sound of one resource. Sends "complete" when it can be played.
class SoundIdentifier : public AbstractSound {
 public:
  SoundIdentifier(const QString& identifier,
                  const platform::Ref<AbstractSoundResource>& resourceProperties,
                  const Properties& playbackProperties = std::nullopt);

  bool ready() const override { return bool(resourceProperties->sound()); }
  Playing play(const Properties& properties = std::nullopt, bool killPrevious = true);

  const platform::Ref<AbstractSoundResource> resourceProperties;
};

// Plays one of its sounds, chosen at random.
class SoundGroupIdentifier : public AbstractSound {
 public:
  explicit SoundGroupIdentifier(const QString& identifier,
                                const Properties& playbackProperties = std::nullopt)
      : AbstractSound(identifier, playbackProperties) {}

  void addSound(const platform::Ref<SoundIdentifier>& sound) { sounds_ += sound; }
  bool ready() const override;
  void playRandom(const Properties& properties = std::nullopt);

 private:
  QList<platform::Ref<SoundIdentifier>> sounds_;
};

// Plays its sounds one after another.
class SoundSequenceIdentifier : public AbstractSound {
 public:
  SoundSequenceIdentifier(const QString& identifier,
                          const QList<platform::Ref<SoundIdentifier>>& sounds,
                          const Properties& playbackProperties = std::nullopt)
      : AbstractSound(identifier, playbackProperties), sounds_(sounds) {}

  bool ready() const override;
  void play(const Properties& properties = std::nullopt);

 protected:
  void playingEnded(platform::Event& event) override;

 private:
  void playNext();

  QList<platform::Ref<SoundIdentifier>> sounds_;
  Properties present_;
  qsizetype next_ = 0;
};

}  // namespace dorvanuke::sound
