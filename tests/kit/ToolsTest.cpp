/*
 * Checks the kit's small helpers with values that can be worked out by hand: pictures, scaling,
 * coordinates, colours, delayed calls, ids and the animator. Most of them give their result at
 * once, while delayed calls and animations need the clock or frames to be advanced. The last test
 * runs a real event loop of its own, because it checks that frames start again after a pause.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <QRegularExpression>
#include <QTemporaryDir>

#include "KitRun.h"
#include "kit/animator/Animator.h"
#include "kit/utils/BitmapTools.h"
#include "kit/utils/ColorUtils.h"
#include "kit/utils/GUID.h"
#include "kit/utils/GeometricTools.h"
#include "kit/utils/ShapeFactory.h"
#include "kit/utils/TimerUtils.h"

using namespace kit::utils;
using kit::animator::Animator;
using platform::callback;
using platform::make;
using platform::Pixels;

using ToolsTest = KitRun;

TEST_F(ToolsTest, SnapshotsHaveTheirMarginsAndSizes) {
  const auto shape = make<platform::Container>();
  shape->graphics().fill(0xff0000);
  // The drawing reaches to the left of and above its origin, so the snapshot must shift it. With
  // margins of 2 the width is 20 + 2 + 2 = 24.
  shape->graphics().rect(-10, -10, 20, 20);
  const auto padded = BitmapTools::createBitmapData(*shape, 2, 2);
  EXPECT_EQ(padded->width(), 24);
  EXPECT_EQ(padded->visibleBox(), QRect(2, 2, 20, 20));
  // A height of 50 * 0.333 = 16.65 is cut to 16.
  EXPECT_EQ(BitmapTools::CreateScaledBitmap(*box(100, 50), 0.333)->pixels()->height(), 16);
  // An empty object gives a white dot.
  const auto dot = BitmapTools::createBitmapData(*make<platform::Container>());
  EXPECT_EQ(dot->width(), 1);
  EXPECT_EQ(dot->pixel(0, 0), 0xffffffff);
}

TEST_F(ToolsTest, PicturesAreTrimmedMirroredAndCutRound) {
  const auto image = make<Pixels>(100, 60, true, 0);
  image->fillRect({10, 20, 20, 30}, 0xff00ff00);
  EXPECT_EQ(BitmapTools::trim(image)->pixels()->width(), 20);
  // A negative factor mirrors the picture within its own width: the left edge moves from 10 to 100
  // - 10 - 20 = 70.
  EXPECT_EQ(BitmapTools::ScaleBitmapData(image, -1, 1)->pixels()->visibleBox(),
            QRect(70, 20, 20, 30));
  image->fillRect({0, 0, 100, 60}, 0xff00ff00);
  const auto round = BitmapTools::RoundCutImage(*make<platform::Bitmap>(image))->pixels();
  EXPECT_EQ(round->pixel(50, 30), 0xff00ff00);
  // The circle has its centre at (50, 30) and a radius of 30, half of the shorter side. This point
  // is 35 pixels away and the next one about 35.4, so both become transparent.
  EXPECT_EQ(round->pixel(15, 30), 0u);
  EXPECT_EQ(round->pixel(25, 5), 0u);
}

TEST_F(ToolsTest, ScalesObjectsToFitOrCoverABox) {
  const auto wide = box(200, 100);
  EXPECT_EQ(Constrainer::constrainDisplayObj(*wide, 100, 100), 0.5);
  // The smaller ratio counts: 400 / 200 = 2 and 100 / 100 = 1 give 1.
  EXPECT_EQ(Constrainer::constrainDisplayObj(*wide, 400, 100), 1);
  // A side of 0 sets no limit. At least one limit is needed, so the call without any throws.
  EXPECT_EQ(Constrainer::constrainDisplayObj(*wide, 0, 50), 0.5);
  // Cropping uses the larger ratio, here 0.5, so the picture fills the box at 100 by 50 before its
  // height is cut.
  EXPECT_EQ(Constrainer::cropBitmap(*wide, 100, 20)->width(), 100);
  EXPECT_THROW(Constrainer::constrainDisplayObj(*wide), platform::Error);
}

TEST_F(ToolsTest, ConvertsStageCoordinates) {
  const auto outer = box(1, 1);
  const auto inner = box(1, 1);
  outer->setX(100);
  outer->setScaleX(2);
  inner->setX(10);
  stage.addChild(outer);
  outer->addChild(inner);
  // The parent's scale applies to the child's position: 100 + 2 * 10 = 120.
  EXPECT_EQ(GeometricTools::getStageX(*inner), 120);
  EXPECT_EQ(GeometricTools::getObjX(120, *inner), -80);
}

TEST_F(ToolsTest, CalculatesWithColours) {
  // Each channel is lowered separately and stops at 0: 0x20 and 0x30 reach 0, and 0x40 becomes
  // 0x10.
  EXPECT_EQ(ColorUtils::darken(0x203040, 0x30), 0x000010u);
  EXPECT_EQ(ColorUtils::getBetweenColourByPercent(0.5, 0xffffff, 0), 0x7f7f7fu);
  // The red channel stops at 255 and does not run over into its neighbours.
  EXPECT_EQ(ColorUtils::SetIntencity(0x010000, 441.7), 0xff0000u);
  // The input uses a scale up to 100, while the result of rgbToHsl goes up to 1, so the two cannot
  // be chained directly. The third value acts as brightness: at its maximum the colour is pure
  // green, not white.
  EXPECT_THAT(ColorUtils::hslToRgb(120, 100, 100), testing::ElementsAre(0, 255, 0));
  EXPECT_THAT(ColorUtils::rgbToHsl(255, 0, 0), testing::ElementsAre(0, 1, 1));
}

TEST_F(ToolsTest, DelayedCallsAreCancelledByTheirNumber) {
  QStringList calls;
  const auto note = callback([&](const QString& text) { calls += text; });
  const std::uint32_t first = TimerUtils::setTimeOut(note, 10, {"first"});
  // Numbers are given out in sequence. Even a delay of 0 waits for the next time step, so nothing
  // has been called yet.
  EXPECT_EQ(TimerUtils::setTimeOut(note, 0, {"second"}), first + 1);
  EXPECT_TRUE(calls.isEmpty());
  TimerUtils::clearTimeOut(first);
  run.step(50);
  // Clearing a call that has already run does no harm.
  TimerUtils::clearTimeOut(first + 1);
  EXPECT_EQ(calls, QStringList{"second"});
}

TEST_F(ToolsTest, GuidsAreValidAndUnique) {
  static const QRegularExpression form("^[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}$");
  const QString id = GUID::create();
  EXPECT_TRUE(form.match(id).hasMatch()) << qPrintable(id);
  EXPECT_NE(id, GUID::create());
}

TEST_F(ToolsTest, TheAnimatorAdvancesEachObjectOncePerFrame) {
  class Spinner : public platform::EventDispatcher, public kit::animator::ITimeManageable {
   public:
    // Returns true as long as the object wants more frames. The small threshold absorbs rounding,
    // since three thirtieths need not add up to exactly 0.1.
    bool advanceTime(double seconds) override { return (left -= seconds) > 0.001; }
    bool autoHandleAnimator() const override { return true; }
    double left = 0.1;
  };
  const auto spinner = make<Spinner>();
  int removals = 0;
  spinner->addEventListener(kit::animator::AnimatorEvent::REMOVED_FROM_ANIMATOR,
                            callback([&] { ++removals; }));
  Animator::submitAnimation(spinner.get());
  // A second submission of the same object adds nothing, so time is not counted twice.
  Animator::submitAnimation(spinner.get());
  run.frame();
  run.frame();
  EXPECT_NEAR(spinner->left, 0.1 - 2 / 30.0, 1e-9);
  EXPECT_EQ(Animator::countKeys(), 1);
  run.frame();
  EXPECT_EQ(Animator::countKeys(), 0);
  // The object left by itself in the third frame. It is told so once, and removing it again
  // returns false.
  EXPECT_EQ(removals, 1);
  EXPECT_FALSE(Animator::removeAnimation(spinner.get()));
}

// In a window, no frames are sent while the animator has nothing visible.
TEST(AnimatorTest, ANewAnimationResumesPausedFrames) {
  class Turning : public platform::Object, public kit::animator::IAdvanceable {
   public:
    explicit Turning(bool isSeen) : isSeen_(isSeen) {}
    bool advance() override {
      // Needs a second step, so one single frame is not enough to end the run.
      if (++steps_ > 1) platform::Runtime::current().exit();
      return true;
    }
    bool rests() const override { return !isSeen_; }

   private:
    const bool isSeen_;
    int steps_ = 0;
  };
  // Declared before the runtime, so the folder is deleted only after the runtime that stores data
  // in it is gone.
  const QTemporaryDir folder;
  platform::Runtime::Options options;
  options.storage = folder.path();
  options.speed = 20;
  platform::Runtime run(options);
  // The only Ref is a temporary, so the animator must keep the object alive.
  Animator::submitAnimation(make<Turning>(false).get());
  platform::after(2000, callback([] { Animator::submitAnimation(make<Turning>(true).get()); }));
  // Ends the run with 1 if frames never start again, so the test fails instead of hanging.
  platform::after(600'000, callback([&] { run.exit(1); }));
  EXPECT_EQ(run.run(), 0);
}
