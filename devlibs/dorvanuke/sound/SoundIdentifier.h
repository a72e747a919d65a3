#pragma once

#include <optional>

#include "devlibs/dorvanuke/sound/SoundResource.h"

namespace dorvanuke::sound {

struct PlaybackModes {
  // A new playing sounds beside the others / nothing starts beside a running one / a group stops
  // its running ones first.
  inline static const QString OVERLAP = QStringLiteral("overlap");
  inline static const QString ONE_INSTANCE = QStringLiteral("oneInstance");
  inline static const QString KILL_PREVIOUS = QStringLiteral("killPrevious");
};

// How a sound plays. In the sounds list a volume of 0 means the full one.
struct PlaybackProperties {
  explicit PlaybackProperties(const platform::Value& values = {},
                              const QString& playbackMode = PlaybackModes::OVERLAP);
  platform::SoundTransform soundTransform() const { return {volume, panning}; }

  double volume;
  double startTime;  // milliseconds
  int loops;         // repeats after the first playing
  double panning;
  QString playbackMode;
};

// One playing that is under way.
struct SoundChannelWrapper {
  platform::Ref<platform::Channel> soundChannel;
  PlaybackProperties playbackProperies;
};

// What everything that plays has in common. Sends "soundComplete" when one of its playings ends.
class AbstractSound : public platform::EventDispatcher {
 public:
  using Playing = std::optional<SoundChannelWrapper>;
  using Properties = std::optional<PlaybackProperties>;

  AbstractSound(const QString& identifier, const Properties& playbackProperties)
      : identifier(identifier),
        playbackProperties(playbackProperties.value_or(PlaybackProperties())) {}

  virtual bool ready() const = 0;
  // Also in silence.
  bool playing() const { return !instances_.isEmpty(); }
  // Running playings go on in silence; none starts.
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
  // One instance only, and it is running.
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

// Plays one of its sounds, chosen by chance.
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
