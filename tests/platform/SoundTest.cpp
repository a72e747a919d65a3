#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"
#include "platform/Sound.h"

using namespace platform;
using testing::ElementsAre;

namespace {

// About a second of silence: 38 frames of 26 ms.
QByteArray silence() {
  QByteArray frame("\xff\xfb\x90\x64", 4);
  frame.resize(417, '\0');
  return frame.repeated(38);
}

// With the test's silent device, and without any.
class SoundTest : public TestRun, public testing::WithParamInterface<const char*> {
 protected:
  SoundTest() { qputenv("SDL_AUDIODRIVER", GetParam()); }
  ~SoundTest() override { qputenv("SDL_AUDIODRIVER", "dummy"); }

  Ref<Channel> play(const Ref<Sound>& sound, int loops = 0) {
    const Ref<Channel> channel = sound->play(0, loops, {0, 0});
    if (channel) channel->addEventListener("soundComplete", callback([this] { ended += now(); }));
    return channel;
  }
  QList<double> ended;
};

INSTANTIATE_TEST_SUITE_P(Devices, SoundTest, testing::Values("dummy", "none such"));

}  // namespace

TEST_P(SoundTest, TellsItsEndOnceAndNeverAfterAStop) {
  const Ref<Sound> sound = Sound::of(silence());
  EXPECT_NEAR(sound->length(), 992, 30);
  play(sound, 1);
  const Ref<Channel> stopped = play(sound);
  run.step(500);
  EXPECT_NEAR(stopped->position(), 500, 1);
  stopped->stop();
  stopped->stop();
  run.step(5000);
  ASSERT_EQ(ended.size(), 1);
  EXPECT_NEAR(ended[0], 2 * sound->length(), 1);
}

TEST_P(SoundTest, HasSixteenChannels) {
  const Ref<Sound> sound = Sound::of(silence());
  for (int i = 0; i < 16; ++i) EXPECT_TRUE(play(sound));
  EXPECT_FALSE(play(sound));
  run.step(2000);
  EXPECT_EQ(ended.size(), 16);
  EXPECT_TRUE(play(sound));
  EXPECT_FALSE(Sound::of("no sound")->play());
}
