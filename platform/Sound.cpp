#include "platform/Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <array>

#include "platform/Clock.h"
#include "platform/Hold.h"
#include "platform/PerRun.h"
#include "platform/net/HttpLoader.h"

namespace platform {

namespace {

constexpr int kChannels = 16;
constexpr int kRate = 44100;
constexpr double kBytesPerMs = kRate * 2 * 2 / 1000.0;

// The device, or none: then everything runs the same, in silence.
class Device {
 public:
  Device() {
    open_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
            Mix_OpenAudioDevice(kRate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    // Decoding needs a format even where nothing can be heard.
    if (!open_)
      trace("No sound device: the game plays on in silence");
    else
      Mix_AllocateChannels(kChannels);
  }
  ~Device() {
    if (open_) Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  bool isOpen() const { return open_; }

 private:
  bool open_ = false;
};

Device& device() {
  static PerRun<Device> device;
  return *device;
}

std::array<bool, kChannels>& taken() {
  static PerRun<std::array<bool, kChannels>> channels;
  return *channels;
}

// The length of an MP3 from its frames, where no device decodes it.
double lengthOfMp3(const QByteArray& data) {
  static constexpr int kBitRates[] = {0,   32,  40,  48,  56,  64,  80,  96,
                                      112, 128, 160, 192, 224, 256, 320, 0};
  static constexpr int kRates[] = {44100, 48000, 32000, 0};
  double length = 0;
  qsizetype at = 0;
  if (data.startsWith("ID3") && data.size() > 10) {
    const auto byte = [&](qsizetype i) { return static_cast<int>(data[i] & 0x7f); };
    at = 10 + (byte(6) << 21 | byte(7) << 14 | byte(8) << 7 | byte(9));
  }
  while (at + 4 <= data.size()) {
    const auto byte = [&](qsizetype i) { return static_cast<unsigned char>(data[at + i]); };
    const int bits = kBitRates[byte(2) >> 4];
    const int rate = kRates[byte(2) >> 2 & 3];
    const bool isFrame = byte(0) == 0xff && (byte(1) & 0xfe) == 0xfa && bits && rate;
    if (!isFrame) {
      ++at;
      continue;
    }
    length += 1152000.0 / rate;
    at += 144000 * bits / rate + (byte(2) >> 1 & 1);
  }
  return length;
}

}  // namespace

struct Sound::Samples {
  ~Samples() {
    if (chunk) Mix_FreeChunk(chunk);
  }
  Mix_Chunk* chunk = nullptr;
  double length = 0;
};

struct Channel::Playing {
  std::shared_ptr<Sound::Samples> samples;
  // The part from the start position on, when it is not the whole.
  Mix_Chunk part{};
  int number;
  double startedAt;
  double from;
  double length;  // of all repeats
  TimerHandle end = 0;
};

Channel::Channel(std::unique_ptr<Playing> playing) : playing_(std::move(playing)) {}

Channel::~Channel() { stop(); }

void Channel::start() {
  // Held until it has ended: often nobody keeps the channel of a short sound.
  playing_->end = after(playing_->length, callback(this, [this] {
                          const Ref<Channel> self(this);
                          stop();
                          dispatchEvent("soundComplete");
                        }));
}

double Channel::position() const {
  if (!playing_) return 0;
  const double whole = playing_->samples->length;
  const double time = now() - playing_->startedAt + playing_->from;
  return whole > 0 ? std::fmod(time, whole) : 0;
}

void Channel::setSoundTransform(const SoundTransform& transform) {
  transform_ = transform;
  if (!playing_ || !device().isOpen()) return;
  const double pan = std::clamp(transform.pan, -1.0, 1.0);
  Mix_Volume(playing_->number,
             static_cast<int>(std::clamp(transform.volume, 0.0, 1.0) * MIX_MAX_VOLUME));
  Mix_SetPanning(playing_->number, static_cast<Uint8>(255 * std::min(1.0, 1 - pan)),
                 static_cast<Uint8>(255 * std::min(1.0, 1 + pan)));
}

void Channel::stop() {
  const std::unique_ptr<Playing> playing = std::move(playing_);
  if (!playing) return;
  if (device().isOpen()) Mix_HaltChannel(playing->number);
  taken()[static_cast<std::size_t>(playing->number)] = false;
  cancel(playing->end);
}

Sound::Sound() = default;
Sound::~Sound() = default;

void Sound::load(const QString& address) {
  close();
  const Ref<HttpLoader> loader = make<HttpLoader>();
  loader->addEventListener("complete", callback(this, &Sound::decode));
  loader->addEventListener("ioError", callback(this, &Sound::fail));
  loader_ = loader;
  hold(this);
  loader->load(address);
}

void Sound::close() {
  const Ref<Sound> self(this);
  if (const Ref<HttpLoader> loader = as<HttpLoader>(std::exchange(loader_, nullptr)))
    loader->close();
  letGo(this);
}

void Sound::fail(Event& event) {
  const Ref<Sound> self(this);
  close();
  dispatchEvent(event.clone());
}

void Sound::decode() {
  const Ref<Sound> self(this);
  const QByteArray data = as<HttpLoader>(loader_)->bytes();
  close();
  if (read(data))
    dispatchEvent("complete");
  else
    dispatchEvent(make<ErrorEvent>("ioError", "The sound cannot be read"));
}

Ref<Sound> Sound::of(const QByteArray& mp3) {
  const Ref<Sound> sound = make<Sound>();
  sound->read(mp3);
  return sound;
}

bool Sound::read(const QByteArray& mp3) {
  samples_ = std::make_shared<Samples>();
  if (device().isOpen()) {
    // Closed here: the library forgets it when it does not know the format.
    SDL_RWops* file = SDL_RWFromConstMem(mp3.constData(), static_cast<int>(mp3.size()));
    samples_->chunk = file ? Mix_LoadWAV_RW(file, 0) : nullptr;
    if (file) SDL_RWclose(file);
    if (samples_->chunk) samples_->length = samples_->chunk->alen / kBytesPerMs;
  } else {
    samples_->length = lengthOfMp3(mp3);
  }
  if (samples_->length <= 0) samples_.reset();
  return samples_ != nullptr;
}

double Sound::length() const { return samples_ ? samples_->length : 0; }

Ref<Channel> Sound::play(double startMs, int loops, const SoundTransform& transform) {
  if (!samples_) return nullptr;
  const auto free = std::find(taken().begin(), taken().end(), false);
  if (free == taken().end()) return nullptr;
  *free = true;
  const int number = static_cast<int>(free - taken().begin());
  const double from = std::clamp(startMs, 0.0, samples_->length);
  auto playing = std::make_unique<Channel::Playing>();
  playing->samples = samples_;
  playing->number = number;
  playing->startedAt = now();
  playing->from = from;
  playing->length = samples_->length * (std::max(loops, 0) + 1) - from;
  if (device().isOpen()) {
    playing->part = *samples_->chunk;
    // Whole samples of both sides.
    const Uint32 skipped = static_cast<Uint32>(from * kBytesPerMs) / 4 * 4;
    playing->part.abuf += skipped;
    playing->part.alen -= skipped;
    playing->part.allocated = 0;
    Mix_PlayChannel(number, skipped ? &playing->part : samples_->chunk, std::max(loops, 0));
  }
  const Ref<Channel> channel = make<Channel>(std::move(playing));
  channel->setSoundTransform(transform);
  return channel;
}

}  // namespace platform
