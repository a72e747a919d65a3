#pragma once

#include <memory>

#include "platform/EventDispatcher.h"

namespace platform {

class HttpLoader;

struct SoundTransform {
  double volume = 1;  // 0 to 1
  double pan = 0;     // -1 (left) to 1
};

// One playback of a sound. Sends "soundComplete" once after the last repeat, never after `stop`.
// Without a sound device, it lasts just as long in silence.
class Channel : public EventDispatcher {
 public:
  double position() const;  // milliseconds
  const SoundTransform& soundTransform() const { return transform_; }
  void setSoundTransform(const SoundTransform& transform);
  void stop();

  struct Playing;
  Channel(std::unique_ptr<Playing> playing, const SoundTransform& transform);
  ~Channel() override;

 protected:
  void made() override;

 private:
  void unpack();
  void playChunk();
  void playMusic();
  bool isMusician() const;
  void repeat();
  void finish();

  SoundTransform transform_;
  std::unique_ptr<Playing> playing_;
};

// An MP3, loaded without playing. Sends "progress", then "complete" or "ioError".
class Sound : public EventDispatcher {
 public:
  Sound();
  ~Sound() override;

  // Reads an MP3 in memory. If that fails, there is nothing to play.
  static Ref<Sound> of(const QByteArray& mp3);

  void load(const QString& address);
  void close();
  double length() const;  // milliseconds
  // Plays the sound, repeated `loops` times. Null when all channels are taken or nothing is loaded.
  Ref<Channel> play(double startMs = 0, int loops = 0, const SoundTransform& transform = {});

 private:
  friend class Channel;
  struct Samples;
  void decode();
  void finish(const std::shared_ptr<Samples>& samples);
  void fail(Event& event);

  std::shared_ptr<Samples> samples_;
  Ref<HttpLoader> loader_;
};

}  // namespace platform
