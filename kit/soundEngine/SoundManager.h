#pragma once

#include "kit/soundEngine/SoundFade.h"
#include "platform/Sound.h"

namespace kit::soundEngine {

// Plays one sound, several times at once if wanted. Sends "complete" at the end of each pass. Times
// are in milliseconds, volumes between 0 and 1.
class SoundManager : public platform::EventDispatcher {
 public:
  static constexpr int kForever = -1;

  explicit SoundManager(const platform::Ref<platform::Sound>& sound, const QString& id = {})
      : id_(id), sound_(sound) {}

  // Repeats the sound `numLoops` times after the first pass. With polyphony, earlier plays go on,
  // at the same new volume. A sound that is still loading begins as soon as it can. Nothing is
  // heard if the device has no free channel.
  void play(double volume = 1, double startTime = 0, int numLoops = 0, bool allowPolyphony = true);
  void pause();
  // Returns whether it was paused.
  bool resume();
  void stop();
  void jumpTo(double startTime = 0);
  // For the current play; -1 when it is over.
  int loopsRemaining() const { return loopsRemaining_; }

  double volume() const { return volume_; }
  void setVolume(double volume);
  // `duration` is in seconds.
  void fadeTo(double targetVolume, double duration);
  bool mute() const { return muted_; }
  void setMute(bool mute);

  const QString& id() const { return id_; }
  void setId(const QString& id) { id_ = id; }
  const QString& url() const { return url_; }
  void setUrl(const QString& url) { url_ = url; }
  const platform::Ref<platform::Sound>& sound() const { return sound_; }
  void setSound(const platform::Ref<platform::Sound>& sound) {
    sound_ = sound;
    awaited_.reset();
  }
  void destroy();

  // "volume", for tweens.
  bool hasNumber(QStringView name) const override { return name == u"volume"; }
  double number(QStringView) const override { return volume_; }
  void setNumber(QStringView, double value) override { setVolume(value); }

 private:
  platform::SoundTransform transform() const;
  void start(double startTime);
  void onLoaded();
  void halt();
  void onChannelEnd(platform::Event& event);
  void endPass();

  QString id_;
  QString url_;
  platform::Ref<platform::Sound> sound_;
  bool wasPlayed_ = false;
  // The channel that was started last, while it is playing.
  platform::Ref<platform::Channel> channel_;
  // Where to start a sound that is still loading.
  std::optional<double> awaited_;
  QList<platform::Ref<platform::Channel>> older_;
  int numLoops_ = 0;
  int loopsRemaining_ = 0;
  bool allowPolyphony_ = true;
  bool paused_ = false;
  bool muted_ = false;
  double volume_ = 1;
  double pausePosition_ = 0;
  SoundFade fade_{*this};
};

}  // namespace kit::soundEngine
