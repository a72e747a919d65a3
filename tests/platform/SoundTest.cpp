/*
 * Plays silent MP3 data and checks when sounds end, how many play at once, and what happens when
 * data, files or the audio device fail. Channels log the run's time at their end, so the tests
 * compare times rather than listen. The device tests choose an SDL driver through the environment
 * before they build a Runtime, and put the dummy driver back where they changed it.
 */
#include <SDL2/SDL_mixer.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"
#include "platform/Sound.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// An MP3 of silence, in frames of 26 ms.
QByteArray silence(int frames) {
  // A frame is this header filled up with zeros. 38 of them last about 38 × 26 = 988 ms, and 1400
  // about 36 seconds.
  QByteArray frame("\xff\xfb\x90\x64", 4);
  frame.resize(417, '\0');
  return frame.repeated(frames);
}

class SoundTest : public TestRun {
 protected:
  Ref<Channel> play(double from = 0, int loops = 0) {
    const Ref<Channel> channel = sound->play(from, loops, {0, 0});
    // There is no channel when the sound can't be played, so such a call logs no end either.
    if (channel) channel->addEventListener("soundComplete", callback([this] { ended += now(); }));
    return channel;
  }

  // Must stay above length, since members are set up in the order of their declaration.
  const Ref<Sound> sound = Sound::of(silence(38));
  const double length = sound->length();
  QList<double> ended;
};

// Waits for a real minute at most: the run's clock is fifty times as fast.
bool comes(Runtime& run, const std::function<bool()>& condition) {
  // At fifty times the speed, 50 × 60,000 ms of the run's time are 60 real seconds.
  return run.stepUntil(condition, 50 * 60'000);
}
// After a silence another thread closes the device.
bool isClosed() { return Mix_QuerySpec(nullptr, nullptr, nullptr) == 0; }

}  // namespace

TEST_F(SoundTest, ReportsItsEndOnceUnlessStopped) {
  EXPECT_NEAR(length, 992, 30);
  play(0, 1);
  // The number counts repeats after the first pass: 100 ms are left of that one, then come two
  // full lengths. A start at the very end, as below, is over at time 0, but is still reported in a
  // later turn.
  play(length - 100, 2);
  play(length);
  const Ref<Channel> stopped = play();
  EXPECT_TRUE(ended.isEmpty());
  run.step(500);
  EXPECT_NEAR(stopped->position(), 500, 1);
  stopped->setSoundTransform({1, -1});
  stopped->stop();
  // Stopping twice must do no harm, and a stopped channel logs no end.
  stopped->stop();
  run.step(5000);
  // Repeats start at the beginning, wherever the first pass started.
  EXPECT_THAT(ended, ElementsAre(0, testing::DoubleNear(2 * length, 1),
                                 testing::DoubleNear(100 + 2 * length, 1)));
}

TEST_F(SoundTest, StreamedMusicEndsOnTime) {
  const Ref<Sound> music = Sound::of(silence(1400));
  EXPECT_NEAR(music->length(), 1400 * 26.1, 200);
  const auto channel = music->play(1000, 1);
  channel->addEventListener("soundComplete", callback([this] { ended += now(); }));
  const Ref<Channel> next = Sound::of(silence(1400))->play();
  // Stopping a third playback at once must not silence the two that are running.
  music->play()->stop();
  run.step(100);
  EXPECT_TRUE(Mix_PlayingMusic()) << "Both are heard";
  // SDL_mixer plays one piece of music at a time, so of two long sounds one is the music and the
  // other takes an ordinary channel.
  EXPECT_EQ(Mix_Playing(-1), 1);
  channel->setSoundTransform({0.5, 0});
  next->stop();
  // The first pass lacks its first 1000 ms and the repeat is complete, hence twice the length less
  // 1000.
  run.step(2 * music->length());
  EXPECT_THAT(ended, ElementsAre(testing::DoubleNear(2 * music->length() - 1000, 1)));
  // The total length in milliseconds is far beyond the range of an int; the position must still
  // come out right.
  const Ref<Channel> endless = music->play(0, std::numeric_limits<int>::max());
  run.step(100);
  EXPECT_GT(endless->position(), 0);
  Sound::of(silence(1400))->play();  // cut off by the end of the run
}

TEST_F(SoundTest, HasSixteenChannels) {
  for (int i = 0; i < 16; ++i) EXPECT_TRUE(play());
  EXPECT_FALSE(play());
  run.step(2000);
  // The refused seventeenth sound adds no end, and the channels that ended are free again.
  EXPECT_EQ(ended.size(), 16);
  EXPECT_TRUE(play());
}

TEST_F(SoundTest, RejectsInvalidDataAndMissingFiles) {
  for (const char* data : {"", "no sound", "ID3", "\xff\xfb\x90\x64", "RIFF\x24WAVEfmt "}) {
    EXPECT_FALSE(Sound::of(data)->play()) << data;
  }
  QStringList heard;
  // Listens for both outcomes, so that a wrong "complete" would show up in the list as well.
  for (const char* type : {"complete", "ioError"}) {
    sound->addEventListener(type, callback([&, type] { heard += type; }));
  }
  sound->load("missing.mp3");
  run.step(10);
  EXPECT_THAT(heard, ElementsAre("ioError"));
}

TEST_F(SoundTest, DecodesInTheBackgroundUnlessClosed) {
  const Ref<Sound> kept = make<Sound>();
  const Ref<Sound> closed = make<Sound>();
  QStringList heard;
  for (const Ref<Sound>& loading : {kept, closed}) {
    loading->addEventListener("complete", callback([&] { heard += "complete"; }));
    loading->load("static/sounds/lobby_music.mp3");
  }
  // Closed while it is still loading, so a single "complete" may arrive, the one of the other
  // sound.
  closed->close();
  run.step(100);
  EXPECT_THAT(heard, ElementsAre("complete"));
  EXPECT_GT(kept->length(), 10000);
  kept->load("static/sounds/lobby_music.mp3");  // cut off by the end of the run
}

TEST(SoundDeviceTest, SoundsStillEndWithoutADevice) {
  qputenv("SDL_AUDIODRIVER", "none such");
  {
    const QTemporaryDir folder;
    Runtime::Options options;
    options.storage = folder.path();
    Runtime run(options);
    bool ended = false;
    const Ref<Channel> channel = Sound::of(silence(3))->play();
    ASSERT_TRUE(channel);
    channel->addEventListener("soundComplete", callback([&] { ended = true; }));
    EXPECT_TRUE(run.stepUntil([&] { return ended; }));
  }
  qputenv("SDL_AUDIODRIVER", "dummy");
}

TEST(SoundDeviceTest, OpensAgainAfterASilence) {
  const QTemporaryDir folder;
  Runtime::Options options;
  options.storage = folder.path();
  options.speed = 50;
  Runtime run(options);
  Sound::of(silence(38))->play()->stop();
  EXPECT_TRUE(comes(run, isClosed));
  const Ref<Sound> later = Sound::of(silence(38));
  // The length must be known even while the device is closed; play then opens it again.
  EXPECT_GT(later->length(), 0);
  EXPECT_NE(later->play(), nullptr);
}

// The device here writes to a file, so it exists as long as the file's folder does.
TEST(SoundDeviceTest, ReopensOnceItIsAvailableAgain) {
  const QTemporaryDir folder;
  const QString away = folder.filePath("away");
  qputenv("SDL_AUDIODRIVER", "disk");
  qputenv("SDL_DISKAUDIOFILE", folder.filePath("heard").toUtf8());
  {
    Runtime::Options options;
    options.storage = folder.path();
    options.speed = 50;
    Runtime run(options);
    const Ref<Sound> sound = Sound::of(silence(38));
    sound->play()->stop();
    EXPECT_TRUE(comes(run, isClosed));
    // The folder does not exist yet, so the driver can't create its file and the device fails to
    // open.
    qputenv("SDL_DISKAUDIOFILE", (away + "/heard").toUtf8());
    // A thousand repeats last about 990 seconds, or 20 real ones, so the sound is still playing
    // when the folder appears.
    sound->play(0, 1000);
    run.step(5000);
    QDir().mkdir(away);
    EXPECT_TRUE(comes(run, [&] { return QFile::exists(away + "/heard"); }));
  }
  qputenv("SDL_AUDIODRIVER", "dummy");
}
