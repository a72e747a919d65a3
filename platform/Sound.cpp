#include "platform/Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <array>
#include <limits>
#include <mutex>

#include "platform/Background.h"
#include "platform/Hold.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"
#include "platform/net/HttpLoader.h"

namespace platform {

namespace {

constexpr int kChannels = 16;
constexpr int kRate = 44100;
constexpr int kBytesPerSample = 4;  // stereo, 16 bits
constexpr double kBytesPerMs = kRate * kBytesPerSample / 1000.0;
// Larger files are decoded while they play: unpacked they would take ten times the memory.
constexpr qsizetype kLongFile = 512 << 10;
// The device requests this many samples at once. Each request wakes the processor, even in silence.
constexpr int kSamplesAtOnce = 2048;
// Milliseconds without a sound after which the device is closed.
constexpr double kSilence = 10000;
// Milliseconds between checks whether the device is still there.
constexpr double kLook = 2000;

// The sound device: the system's, or a silent one where there is none or the clock is stepped.
// Channels are timed by our own clock in any case.
class Device : public std::enable_shared_from_this<Device> {
 public:
  Device() {
    // Otherwise Ctrl-C would no longer end the program.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    const bool stepped = Runtime::current().options().steppedClock;
    if (!stepped && start()) return;
    if (!stepped) trace("No sound device: the game plays on in silence");
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    start();
  }
  ~Device() {
    if (open_) close();
    if (started_) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
  }
  Device(const Device&) = delete;
  Device& operator=(const Device&) = delete;

  // The device is kept open between `take` and `letGo`, while a sound is played or decoded. For any
  // thread.
  void take() {
    const auto lock = alone();
    // While others are playing, `look` reopens a lost device.
    if (++users_ == 1) renew();
  }
  void letGo() {
    const auto lock = alone();
    --users_;
  }
  // While the caller holds this lock, no other thread opens or closes the device.
  std::unique_lock<std::mutex> alone() { return std::unique_lock(guard_); }

  // Closes the device after a silence. That takes a tenth of a second, so another thread does it.
  void restSoon() {
    if (!Runtime::exists() || Runtime::current().options().steppedClock) return;
    const auto close = [self = weak_from_this()] {
      const std::shared_ptr<Device> device = self.lock();
      if (!device) return;
      const auto lock = device->alone();
      if (device->users_ == 0 && device->open_) device->close();
    };
    cancel(std::exchange(rest_, after(kSilence, callback([close] { aside(close); }))));
  }

  // Checks the device while anything plays: it is lost, for example, if the sound server restarts.
  void watch() {
    if (isWatched_ || Runtime::current().options().steppedClock) return;
    isWatched_ = true;
    after(kLook, callback([self = shared_from_this()] { self->look(); }));
  }

  std::array<bool, kChannels> taken{};
  // The playback that has the only music stream.
  const Channel::Playing* musician = nullptr;
  // Two decoders at once would spoil each other's work.
  static inline std::mutex decoder;

 private:
  bool start() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    open();
    if (!open_) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return started_ = open_;
  }
  void open() {
    // Opening the device resets the volume of music.
    const int volume = Mix_VolumeMusic(-1);
    open_ = Mix_OpenAudioDevice(kRate, AUDIO_S16SYS, 2, kSamplesAtOnce, nullptr, 0) == 0;
    if (!open_) return;
    Mix_AllocateChannels(kChannels);
    Mix_VolumeMusic(volume);
  }
  void close() {
    // Otherwise the library would still use the channels if the device can't be reopened.
    Mix_AllocateChannels(0);
    Mix_CloseAudio();
    open_ = false;
  }
  // Reopens a lost or closed device. Returns whether it did.
  bool renew() {
    if (open_ && SDL_HasEvent(SDL_AUDIODEVICEREMOVED)) close();
    SDL_FlushEvent(SDL_AUDIODEVICEREMOVED);
    if (!started_ || open_) return false;
    open();
    return open_;
  }
  // Reopens a lost device, and the music goes on.
  void look();

  std::mutex guard_;
  int users_ = 0;
  bool started_ = false;
  bool open_ = false;
  bool isWatched_ = false;
  TimerHandle rest_ = 0;
};

// Every sound holds the device, since some sounds are destroyed later than the run's own reference.
std::shared_ptr<Device> device() {
  static PerRun<std::shared_ptr<Device>> device;
  if (!*device) *device = std::make_shared<Device>();
  return *device;
}

bool isMp3(const QByteArray& data) {
  return data.startsWith("ID3") ||
         (data.size() > 1 && data[0] == '\xff' && (data[1] & 0xe0) == 0xe0);
}

}  // namespace

struct Sound::Samples {
  ~Samples() {
    const auto lock = device->alone();
    Mix_FreeChunk(chunk);
    Mix_FreeMusic(music);
  }
  Samples() = default;
  Samples(const Samples&) = delete;
  Samples& operator=(const Samples&) = delete;

  // On any thread. Files of more than `longest` bytes are streamed, not unpacked.
  void read(const QByteArray& mp3, qsizetype longest = kLongFile) {
    const std::lock_guard alone(Device::decoder);
    if (!isMp3(mp3)) return;
    device->take();
    decode(mp3, longest);
    device->letGo();
  }
  void decode(const QByteArray& mp3, qsizetype longest) {
    SDL_RWops* file = SDL_RWFromConstMem(mp3.constData(), static_cast<int>(mp3.size()));
    if (!file) return;
    if (mp3.size() > longest) {
      bytes = mp3;
      music = Mix_LoadMUSType_RW(file, MUS_MP3, 1);
      // Frees the library's data for this thread. The library itself does so only for its threads.
      SDL_TLSCleanup();
      return;
    }
    // Closed here, since the library itself would leave the file open if it can't read the content.
    chunk = Mix_LoadWAV_RW(file, 0);
    SDL_RWclose(file);
  }

  double length() const {
    if (chunk) return chunk->alen / kBytesPerMs;
    return music ? std::max(Mix_MusicDuration(music), 0.0) * 1000 : 0;
  }

  const std::shared_ptr<Device> device = platform::device();
  Mix_Chunk* chunk = nullptr;
  Mix_Music* music = nullptr;
  // What music is read from.
  QByteArray bytes;
};

struct Channel::Playing {
  double played() const { return now() - startedAt + from; }
  double position() const { return std::fmod(played(), samples->length()); }
  void playMusic() const {
    Mix_PlayMusic(samples->music, loops + 1 - static_cast<int>(played() / samples->length()));
    if (position() > 0) Mix_SetMusicPosition(position() / 1000);
  }

  std::shared_ptr<Sound::Samples> samples;
  int number;
  int loops;
  double from;
  double startedAt = now();
  // The samples from the start position on.
  Mix_Chunk rest{};
  TimerHandle repeat = 0;
  TimerHandle end = 0;
};

void Device::look() {
  isWatched_ = false;
  // While a sound is decoded, the device must stay as it is.
  const std::unique_lock reader(decoder, std::try_to_lock);
  const auto lock = alone();
  if (users_ == 0) return;
  watch();
  if (reader && renew() && musician) musician->playMusic();
}

Channel::Channel(std::unique_ptr<Playing> playing, const SoundTransform& transform)
    : transform_(transform), playing_(std::move(playing)) {}

Channel::~Channel() { stop(); }

// The timers keep the channel alive, because for short sounds often nobody else does.
void Channel::made() {
  const Sound::Samples& samples = *playing_->samples;
  if (samples.chunk) return playChunk();
  if (samples.device->musician) return unpack();
  playMusic();
}

// There is only one music stream. Other music is unpacked first, which can take a second.
void Channel::unpack() {
  const auto unpacked = std::make_shared<Sound::Samples>();
  const QByteArray& mp3 = playing_->samples->bytes;
  inBackground([unpacked, mp3] { unpacked->read(mp3, mp3.size()); },
               [self = Ref<Channel>(this), unpacked] {
                 if (!self->playing_) return;
                 // The sound keeps the samples for its next playback.
                 Mix_Chunk*& chunk = self->playing_->samples->chunk;
                 if (!chunk) std::swap(chunk, unpacked->chunk);
                 self->playing_->startedAt = now();
                 if (chunk)
                   self->playChunk();
                 else
                   self->playMusic();
               });
}

void Channel::playChunk() {
  Playing& playing = *playing_;
  const Mix_Chunk& whole = *playing.samples->chunk;
  const Uint32 skipped =
      static_cast<Uint32>(playing.from * kBytesPerMs) / kBytesPerSample * kBytesPerSample;
  playing.rest = whole;
  playing.rest.allocated = 0;
  playing.rest.abuf += skipped;
  playing.rest.alen -= skipped;
  setSoundTransform(transform_);
  // Repeats play the whole sound, not only the rest.
  const bool repeatsRest = skipped == 0;
  Mix_PlayChannel(playing.number, &playing.rest, repeatsRest ? playing.loops : 0);
  const double first = playing.samples->length() - playing.from;
  if (!repeatsRest && playing.loops > 0) {
    playing.repeat = after(first, callback(this, &Channel::repeat));
  }
  playing.end =
      after(first + playing.loops * playing.samples->length(), callback(this, &Channel::finish));
}

void Channel::playMusic() {
  Playing& playing = *playing_;
  Sound::Samples& samples = *playing.samples;
  samples.device->musician = &playing;
  playing.playMusic();
  setSoundTransform(transform_);
  playing.end = after((playing.loops + 1) * samples.length() - playing.from,
                      callback(this, &Channel::finish));
}

bool Channel::isMusician() const { return playing_->samples->device->musician == playing_.get(); }

void Channel::repeat() {
  Mix_PlayChannel(playing_->number, playing_->samples->chunk, playing_->loops - 1);
  setSoundTransform(transform_);
}

void Channel::finish() {
  stop();
  dispatchEvent("soundComplete");
}

double Channel::position() const { return playing_ ? playing_->position() : 0; }

void Channel::setSoundTransform(const SoundTransform& transform) {
  transform_ = transform;
  if (!playing_) return;
  const double pan = std::clamp(transform.pan, -1.0, 1.0);
  const auto side = [](double share) {
    return static_cast<Uint8>(toInt(255 * std::min(1.0, share)));
  };
  const int volume = toInt(std::clamp(transform.volume, 0.0, 1.0) * MIX_MAX_VOLUME);
  if (isMusician()) {
    Mix_VolumeMusic(volume);
    return;
  }
  Mix_Volume(playing_->number, volume);
  Mix_SetPanning(playing_->number, side(1 - pan), side(1 + pan));
}

void Channel::stop() {
  if (!playing_) return;
  const bool hasMusic = isMusician();
  const std::unique_ptr<Playing> playing = std::move(playing_);
  if (hasMusic) {
    Mix_HaltMusic();
    playing->samples->device->musician = nullptr;
  }
  Mix_HaltChannel(playing->number);
  playing->samples->device->taken[static_cast<std::size_t>(playing->number)] = false;
  playing->samples->device->letGo();
  playing->samples->device->restSoon();
  cancel(playing->repeat);
  cancel(playing->end);
}

Sound::Sound() = default;
Sound::~Sound() = default;

Ref<Sound> Sound::of(const QByteArray& mp3) {
  const Ref<Sound> sound = make<Sound>();
  const auto samples = std::make_shared<Samples>();
  samples->read(mp3);
  if (samples->length() > 0) sound->samples_ = samples;
  return sound;
}

void Sound::load(const QString& address) {
  const Ref<Sound> self(this);
  close();
  loader_ = make<HttpLoader>();
  loader_->addEventListener("complete", callback(this, &Sound::decode));
  loader_->addEventListener("progress",
                            callback(this, [this](Event& event) { dispatchEvent(event.clone()); }));
  loader_->addEventListener("ioError", callback(this, &Sound::fail));
  hold(this);
  loader_->load(address);
}

void Sound::close() {
  if (const Ref<HttpLoader> loader = std::exchange(loader_, nullptr)) loader->close();
  letGo(this);
}

void Sound::fail(Event& event) {
  const Ref<Sound> self(this);
  close();
  dispatchEvent(event.clone());
}

void Sound::decode() {
  const auto samples = std::make_shared<Samples>();
  inBackground([samples, mp3 = loader_->bytes()] { samples->read(mp3); },
               [self = Ref<Sound>(this), loader = loader_, samples] {
                 // Meanwhile `self` may have been closed, or may be loading another sound.
                 if (self->loader_ == loader) self->finish(samples);
               });
}

void Sound::finish(const std::shared_ptr<Samples>& samples) {
  const Ref<Sound> self(this);
  close();
  samples_ = samples->length() > 0 ? samples : nullptr;
  samples->device->restSoon();
  if (samples_)
    dispatchEvent("complete");
  else
    dispatchEvent(make<ErrorEvent>("ioError", "The sound cannot be read"));
}

double Sound::length() const { return samples_ ? samples_->length() : 0; }

Ref<Channel> Sound::play(double startMs, int loops, const SoundTransform& transform) {
  if (!samples_) return nullptr;
  std::array<bool, kChannels>& taken = samples_->device->taken;
  const auto free = std::find(taken.begin(), taken.end(), false);
  if (free == taken.end()) return nullptr;
  *free = true;
  samples_->device->take();
  samples_->device->watch();
  auto playing = std::make_unique<Channel::Playing>();
  playing->samples = samples_;
  playing->number = static_cast<int>(free - taken.begin());
  // One less than the largest number, which often stands for "for ever": the first pass counts too.
  playing->loops = std::clamp(loops, 0, std::numeric_limits<int>::max() - 1);
  playing->from = startMs > 0 ? std::min(startMs, samples_->length()) : 0;
  return make<Channel>(std::move(playing), transform);
}

}  // namespace platform
