#pragma once

#include "kit/soundEngine/SoundManager.h"

namespace kit::soundEngine {

// One sound of a batch.
struct SoundDesc {
  // Downloaded, unless there are bytes.
  QString url = {};
  // Empty: the address.
  QString id = {};
  // An MP3.
  QByteArray bytes = {};
};

// The kit's sounds by id or address, with a volume over all. Besides `init` and `initialized`,
// nothing works before `init`. Times are milliseconds, those of fades seconds.
class VantimoreSoundsEngine {
 public:
  using Player = platform::Ref<SoundManager>;
  using Callback = platform::Callback;

  static bool initialized();
  static void init(double masterVolume = 0.95, bool allowLocalization = true);
  static bool allowLocalization();

  // `onComplete` gets the player, `onProgress` the part from 0 to 1. For an id that is known under
  // the same address `onComplete` is called at once, without a player.
  static void loadSound(const QString& url, const QString& id = {}, const Callback& onComplete = {},
                        const Callback& onError = {}, const Callback& onProgress = {},
                        const QString& channelName = {});
  static void loadSoundBytes(const QString& url, const QString& id, const QByteArray& bytes,
                             const QString& channelName = {});
  // One after another. A sound that fails counts as done.
  static void loadBatch(const QList<SoundDesc>& sounds, const Callback& onComplete = {});
  static void registerSound(const QString& id, const platform::Ref<platform::Sound>& sound,
                            const QString& channelName = {});
  static void removeSound(const QString& id);
  static void removeAll();
  static void destroy();

  // None, after a fatal line, when there is none.
  static Player getSound(const QString& id);
  // These give whether there is such a sound.
  static bool play(const QString& id, double volume = 1, double startTime = 0, int numLoops = 0,
                   bool allowPolyphony = true);
  static bool pause(const QString& id);
  static bool stop(const QString& id);

  // The sounds loaded under the name of a channel.
  static void pauseChannel(const QString& channelName);
  static void resumeChannel(const QString& channelName, bool playIfNotPaused = false);

  static void stopAll();
  static void pauseAll();
  static void resumeAll();
  static double masterVolume();
  static void setMasterVolume(double volume);
  static void fadeMasterTo(double targetVolume, double duration);
  // Later sounds are heard.
  static void setMute(bool mute);
};

// The name that applications use.
class BrisloSoundEngine : public VantimoreSoundsEngine {};

}  // namespace kit::soundEngine
