/*
 * Checks that tweens move properties on time, that they can be stopped for one object or a whole
 * branch, and that delayed calls can be cancelled. Tweens are given in seconds, while the tests
 * move the stepped clock in milliseconds, so the values at a given moment can be predicted.
 */
#include <gtest/gtest.h>

#include "TestRun.h"
#include "platform/Tween.h"

using namespace platform;

namespace {

using TweenTest = TestRun;

// Stops its tweens when it is destroyed, as many views do.
class Panel : public Container {
 public:
  ~Panel() override { tween::stopTweensOf(this); }
  void done() { finished = true; }
  bool finished = false;
};

}  // namespace

TEST_F(TweenTest, MovesNumbersToTheirTargetsOnTime) {
  const Ref<Panel> panel = make<Panel>();
  panel->setX(100);
  tween::to(panel, 1, {{"x", 200}, {"alpha", 0}},
            {.delay = 0.5, .onComplete = callback(panel.get(), &Panel::done)});
  // The delay lasts 500 ms and the move 1000. After 450 nothing has moved, at 1000 half the way is
  // done, and at 1550 the end has been passed, so x must be exactly 200.
  run.step(450);
  EXPECT_EQ(panel->x(), 100);
  run.step(550);
  EXPECT_NEAR(panel->x(), 150, 4);
  run.step(550);
  EXPECT_EQ(panel->x(), 200);
  EXPECT_EQ(panel->alpha(), 0);
  EXPECT_TRUE(panel->finished);
}

TEST_F(TweenTest, StoppingKeepsTheValueAndSkipsTheCallback) {
  const Ref<Container> outer = make<Container>();
  const Ref<Panel> inner = make<Panel>();
  outer->addChild(inner);
  const auto start = [&] {
    inner->setX(0);
    tween::to(inner, 1, {{"x", 100}}, {.onComplete = callback(inner.get(), &Panel::done)});
    run.step(500);
  };
  start();
  tween::stopTweensBelow(outer.get());
  // Far more time than the tween had left, so a tween still running would reach 100 and call back.
  run.step(2000);
  EXPECT_NEAR(inner->x(), 50, 4);
  start();
  tween::stopTweensOf(inner.get());
  run.step(2000);
  EXPECT_NEAR(inner->x(), 50, 4);
  EXPECT_FALSE(inner->finished);
}

// A tween may be the last owner of the object that waits for it. That object's destructor stops
// other tweens.
TEST_F(TweenTest, StoppingATweenMayDestroyItsReceiver) {
  const Ref<Container> moved = make<Container>();
  for (int i = 0; i < 3; ++i) {
    // The reference ends with each round, so only the tweens can keep the panel alive. Stopping
    // one may run its destructor, which stops tweens while others are still being stopped.
    const Ref<Panel> waiting = make<Panel>();
    tween::to(moved, 1, {{"x", i}}, {.onComplete = callback(waiting.get(), &Panel::done)});
    tween::to(waiting, 1, {{"x", i}});
  }
  tween::stopTweensOf(moved.get());
  run.step(2000);
  EXPECT_EQ(moved->x(), 0);
}

TEST_F(TweenTest, DelayedCallsAreCancelledByTheirCallback) {
  const Ref<Panel> panel = make<Panel>();
  tween::call(1, callback(panel.get(), &Panel::done));
  // A callback built anew from the same object and method counts as equal to the one that was
  // scheduled.
  tween::cancelCalls(callback(panel.get(), &Panel::done));
  run.step(2000);
  EXPECT_FALSE(panel->finished);
}
