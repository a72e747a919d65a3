#pragma once

#include "kit/soundEngine/SoundManager.h"

namespace kit::soundEngine {

// One sound of a batch.
struct SoundDesc {
  // Not downloaded if there are `bytes`.
  QString url = {};
  // If empty, the URL is the id.
  QString id = {};
  // An MP3 file.
  QByteArray bytes = {};
};

// The kit's sounds by id or URL, with a master volume. Before `init`, only `initialized` may be
// called. Times are in milliseconds, those of fades in seconds.
class VantimoreSoundsEngine {
 public:
  using Player = platform::Ref<SoundManager>;
  using Callback = platform::Callback;

  static bool initialized();
  static void init(double masterVolume = 0.95, bool allowLocalization = true);
  static bool allowLocalization();

  // `onComplete` receives the player, `onProgress` a number from 0 to 1. If the id is already known
  // with the same URL, `onComplete` is called at once, without a player.
  static void loadSound(const QString& url, const QString& id = {}, const Callback& onComplete = {},
                        const Callback& onError = {}, const Callback& onProgress = {},
                        const QString& channelName = {});
  static void loadSoundBytes(const QString& url, const QString& id, const QByteArray& bytes,
                             const QString& channelName = {});
  // Loads the sounds one after another, and skips those that fail.
  static void loadBatch(const QList<SoundDesc>& sounds, const Callback& onComplete = {});
  static void registerSound(const QString& id, const platform::Ref<platform::Sound>& sound,
                            const QString& channelName = {});
  static void removeSound(const QString& id);
  static void removeAll();
  static void destroy();

  // Logs a fatal error and returns null for an unknown id.
  static Player getSound(const QString& id);
  // These return whether there is such a sound.
  static bool play(const QString& id, double volume = 1, double startTime = 0, int numLoops = 0,
                   bool allowPolyphony = true);
  static bool pause(const QString& id);
  static bool stop(const QString& id);

  // Affect the sounds that were loaded with the name of this channel.
  static void pauseChannel(const QString& channelName);
  static void resumeChannel(const QString& channelName, bool playIfNotPaused = false);

  static void stopAll();
  static void pauseAll();
  static void resumeAll();
  static double masterVolume();
  static void setMasterVolume(double volume);
  static void fadeMasterTo(double targetVolume, double duration);
  // Does not affect sounds that are loaded later.
  static void setMute(bool mute);
};

// The name that applications use.
class BrisloSoundEngine : public VantimoreSoundsEngine {};

}  // namespace kit::soundEngine
