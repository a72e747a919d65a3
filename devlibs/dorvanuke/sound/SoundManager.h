#pragma once

#include <QHash>
#include <limits>
#include <map>

#include "devlibs/dorvanuke/sound/SoundIdentifier.h"

namespace dorvanuke::sound {

class SoundsLoadingProgressEvent : public platform::Event {
 public:
  inline static const QString PROGRESS = QStringLiteral("soundsLoadingProgress");
  inline static const QString PRIORITY_GROUP_LOADED = QStringLiteral("priorityGroupLoaded");
  inline static const QString COMPLETE = QStringLiteral("soundsLoadingComplete");
  inline static const QString ERROR = QStringLiteral("error");

  explicit SoundsLoadingProgressEvent(
      const QString& type, double progressPercent = std::numeric_limits<double>::quiet_NaN(),
      int priorityGroup = 0)
      : Event(type), progressPercent(progressPercent), priorityGroup(priorityGroup) {}
  platform::Ref<platform::Event> clone() const override {
    return platform::make<SoundsLoadingProgressEvent>(type(), progressPercent, priorityGroup);
  }

  const double progressPercent;  // from 0 to 1
  const int priorityGroup;
};

// Registers the game's sounds by id, loads them group by group, and plays them. Sounds of the
// highest priority load first, those of priority 0 last.
class SoundManager : public platform::EventDispatcher {
 public:
  static platform::Ref<SoundManager> getInstance();

  // Ignored if the id is already taken.
  void registerSound(const platform::Ref<SoundIdentifier>& sound);
  // Ignores unknown ids. By default, stops earlier playbacks of the same sound.
  void playSound(const QString& identifier,
                 const AbstractSound::Properties& playbackProperties = std::nullopt,
                 bool killPrevious = true);
  bool isPlaying(const QString& identifier) const;
  void killSound(const QString& identifier);
  void registerGroup(const platform::Ref<SoundGroupIdentifier>& group);
  platform::Ref<SoundGroupIdentifier> getGroup(const QString& identifier) const;
  void registerSequence(const platform::Ref<SoundSequenceIdentifier>& sequence);
  platform::Ref<SoundSequenceIdentifier> getSequence(const QString& identifier) const;

  // Only the first call has an effect.
  void startLoading();
  void mute() { setMuted(true); }
  void unmute() { setMuted(false); }

 protected:
  // Mute all sounds while the application is inactive. Not called before everything has loaded.
  virtual void onDeactivate();
  virtual void onActivate();

 private:
  platform::Ref<platform::LoaderQueue> groupQueue(int priority);
  void setMuted(bool muted);
  void silence(bool silent);
  void handleProgress();
  void handleComplete();

  bool muted_ = false;
  bool loadingStarted_ = false;
  platform::Ref<platform::LoaderQueue> root_ =
      platform::make<platform::LoaderQueue>("soundsLoader", 1);
  std::map<int, platform::Ref<platform::LoaderQueue>, std::greater<>> queues_;
  QHash<QString, platform::Ref<SoundIdentifier>> sounds_;
  QHash<QString, platform::Ref<SoundGroupIdentifier>> groups_;
  QHash<QString, platform::Ref<SoundSequenceIdentifier>> sequences_;
};

}  // namespace dorvanuke::sound
