#include <gtest/gtest.h>

#include "platform/Bundle.h"
#include "platform/Clip.h"
#include "tests/platform/TestRun.h"

namespace {

using ClipsTest = TestRun;

// Frames are drawn larger than the clip is shown. Its size must still be the catalogue's.
TEST_F(ClipsTest, TurnTimersHaveTheRightFramesAndSize) {
  const auto bundle = platform::make<platform::Bundle>();
  bundle->load("clips.bundle");
  ASSERT_TRUE(run.stepUntil([&] { return bundle->has("timer_bar"); }));
  const std::tuple<const char*, int, int> clips[] = {{"timer_bar", 280, 40},
                                                     {"table_avatar_turn", 102, 102}};
  for (const auto& [name, width, height] : clips) {
    SCOPED_TRACE(name);
    const auto clip = platform::as<platform::Clip>(platform::create(name));
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->totalFrames(), 100);
    EXPECT_NEAR(clip->width(), width, 1);
    EXPECT_NEAR(clip->height(), height, 1);
  }
}

}  // namespace
