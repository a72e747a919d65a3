/*
 * Checks tweens, easing curves, picture downloads and stored data. A tween takes a target, a time
 * in seconds and a value object that mixes end values with options such as a delay, loops and a
 * callback. The clock is then stepped in milliseconds and the target's x is read. Several tests
 * remove tweens, some of them from within a callback, and ask at the end whether any are left.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/data/LocalDataManager.h"
#include "kit/guiModule/streamingData/ImageDownloader.h"

using kit::animationUtils::TweenFactory;
using platform::callback;
using platform::make;
using platform::Value;

using TweenTest = KitRun;

TEST_F(TweenTest, MovesNumbersAfterItsDelayAndThenCallsBack) {
  const auto moved = box(10, 10);
  stage.addChild(moved);
  QStringList calls;
  TweenFactory::tweenTo(
      moved, 1,
      Value::object({{"x", 100}, {"delay", 0.5}, {"noSuchNumber", 5}, {"onComplete", callback([&] {
                                                                         calls += "done";
                                                                       })}}));
  run.step(450);
  EXPECT_EQ(moved->x(), 0);
  run.step(600);
  // At 1050 ms the tween has run for 0.55 of its one second, since the delay comes first.
  EXPECT_NEAR(moved->x(), 50, 10);
  run.step(600);
  EXPECT_EQ(moved->x(), 100);
  EXPECT_THAT(calls, testing::ElementsAre("done"));
  EXPECT_TRUE(TweenFactory::noTweensLeft());
}

TEST_F(TweenTest, LoopsTheGivenNumberOfTimes) {
  const auto moved = box(10, 10);
  const Value vars =
      Value::object({{"x", 100}, {"loop", TweenFactory::OSCILLATE}, {"numLoops", 2}});
  TweenFactory::tweenTo(moved, 0.2, vars);
  run.step(1500);
  EXPECT_TRUE(TweenFactory::noTweensLeft());
  // The loops are counted down in the caller's own object, so the same object cannot be used for
  // another tween with two loops.
  EXPECT_LE(vars["numLoops"].toInt(), 0);
}

TEST_F(TweenTest, RemovingATweenCanCompleteIt) {
  const auto moved = box(10, 10);
  // The removal after 300 ms either leaves the object on its way or puts it at its end value. The
  // long step afterwards shows that nothing moves it any more.
  for (const bool completes : {false, true}) {
    TweenFactory::tweenTo(moved, 1, Value::object({{"x", 100}}));
    run.step(300);
    TweenFactory::removeTweensOf(moved.get(), completes);
    run.step(1000);
    EXPECT_EQ(moved->x() == 100, completes);
  }
}

TEST_F(TweenTest, ACallbackCanEndAnEndlessTween) {
  const auto moved = box(10, 10);
  int turns = 0;
  const auto onComplete = callback([&] {
    // Without numLoops the tween would go on for ever. The callback runs at the end of each turn
    // and removes the tween while it is being processed.
    if (++turns == 3) TweenFactory::removeTweensOf(moved.get());
  });
  TweenFactory::tweenTo(
      moved, 0.1,
      Value::object({{"x", 100}, {"loop", TweenFactory::OSCILLATE}, {"onComplete", onComplete}}));
  run.step(2000);
  EXPECT_EQ(turns, 3);
  EXPECT_TRUE(TweenFactory::noTweensLeft());
}

TEST_F(TweenTest, RemovingInTheCallbackKeepsTheNewPosition) {
  const auto moved = box(10, 10);
  const auto onComplete = callback([&] {
    moved->setX(7);
    TweenFactory::removeTweensOf(moved.get());
  });
  TweenFactory::tweenTo(moved, 0.1, Value::object({{"x", 100}, {"onComplete", onComplete}}));
  run.step(500);
  // The end value 100 was written before the callback. Removing the tween must not write it a
  // second time over the 7.
  EXPECT_EQ(moved->x(), 7);
}

TEST_F(TweenTest, TheLaterTweenWinsAndPausedOnesWait) {
  const auto moved = box(10, 10);
  const auto earlier = TweenFactory::tweenTo(moved, 1, Value::object({{"x", 1000}}));
  // Both tweens set x. While both run, the later one has the last word, so x goes below 0. After
  // its half second, the earlier one shows again at its own progress.
  TweenFactory::tweenTo(moved, 0.5, Value::object({{"x", -100}}));
  run.step(400);
  EXPECT_LT(moved->x(), 0);
  run.step(200);
  EXPECT_GT(moved->x(), 500);
  earlier->pause();
  const double before = moved->x();
  run.step(1000);
  EXPECT_EQ(moved->x(), before);
  earlier->resume();
  run.step(200);
  // The time spent in the pause does not count: the tween was at 0.6 s, is now at about 0.8 s and
  // ends after 0.2 s more.
  EXPECT_LT(moved->x(), 1000);
  run.step(400);
  EXPECT_EQ(moved->x(), 1000);
}

// An object that waits for the end of a tween may have no other owner.
TEST_F(TweenTest, KeepsItsReceiverAliveUntilTheEnd) {
  class Helper : public platform::Object {
   public:
    explicit Helper(int& calls) : calls_(calls) {}
    void done() { ++calls_; }

   private:
    int& calls_;
  };
  int calls = 0;
  const auto moved = box(10, 10);
  {
    const auto helper = make<Helper>(calls);
    TweenFactory::tweenTo(
        moved, 0.2,
        Value::object({{"x", 9}, {"onComplete", callback(helper.get(), &Helper::done)}}));
  }
  run.step(400);
  EXPECT_EQ(calls, 1);
}

// A tween may be the last owner of the object that waits for it. That object's destructor removes
// other tweens.
TEST_F(TweenTest, RemovingATweenMayDestroyItsReceiver) {
  struct Panel : platform::Container {
    ~Panel() override { TweenFactory::removeTweensOf(this); }
    void done() {}
  };
  const auto moved = box(10, 10);
  for (int i = 1; i < 4; ++i) {
    const auto waiting = make<Panel>();
    TweenFactory::tweenTo(
        moved, 1, Value::object({{"x", i}, {"onComplete", callback(waiting.get(), &Panel::done)}}));
    // Gives each panel a tween of its own, so that its destructor has something to remove.
    TweenFactory::tweenTo(waiting, 1, Value::object({{"x", i}}));
  }
  // Destroying a panel calls removeTweensOf again before this call has finished, so the list of
  // tweens may change underneath it.
  TweenFactory::removeTweensOf(moved.get(), false);
  run.step(2000);
  // No time has passed before the removal, so x was never changed.
  EXPECT_EQ(moved->x(), 0);
  EXPECT_TRUE(TweenFactory::noTweensLeft());
}

TEST_F(TweenTest, EasingsReachTheirStartAndEndValues) {
  using namespace kit::animationUtils;
  for (const platform::Callback& ease :
       {Back::easeIn,      Back::easeOut,      Back::easeInOut, Bounce::easeIn,   Bounce::easeOut,
        Bounce::easeInOut, Cubic::easeIn,      Cubic::easeOut,  Cubic::easeInOut, Elastic::easeIn,
        Elastic::easeOut,  Elastic::easeInOut, Quad::easeIn,    Quad::easeOut,    Quad::easeInOut,
        Sine::easeIn,      Sine::easeOut,      Sine::easeInOut, Strong::easeIn,   Strong::easeOut,
        Strong::easeInOut}) {
    // The arguments are time, start value, change and duration. Time 0 must give 5, and time 2
    // must give 5 + 10 = 15. The tolerance allows for curves that only come close to their ends.
    EXPECT_NEAR(ease(0, 5, 10, 2).toNumber(), 5, 0.01);
    EXPECT_NEAR(ease(2, 5, 10, 2).toNumber(), 15, 0.01);
  }
  // A quarter of the time is half of the first half: 0.5 cubed, divided by 2, is 0.0625. The
  // square in the next line gives 0.125 in the same way.
  EXPECT_NEAR(Cubic::easeInOut(0.5, 0, 1, 2).toNumber(), 0.0625, 1e-9);
  EXPECT_NEAR(Quad::easeInOut(0.5, 0, 1, 2).toNumber(), 0.125, 1e-9);
  EXPECT_NEAR(Sine::easeInOut(0.5, 0, 1, 2).toNumber(), 0.1464, 1e-4);
  // This curve runs past its end value before it settles, and the next one first goes below its
  // start.
  EXPECT_NEAR(Back::easeOut(1, 0, 1, 2).toNumber(), 1.0877, 1e-4);
  EXPECT_NEAR(Back::easeInOut(0.5, 0, 1, 2).toNumber(), -0.0997, 1e-4);
  EXPECT_NEAR(Bounce::easeOut(1, 0, 1, 2).toNumber(), 0.7656, 1e-4);
}

// Each download frees its place, also if it fails or its callback throws. A callback that takes no
// picture gets the event.
TEST_F(KitRun, DownloadsGoOnAfterFailures) {
  using kit::guiModule::streamingData::ImageDownloader;
  int pictures = 0;
  const auto count = callback([&] { ++pictures; });
  const auto fail = callback([&](const platform::Event&) {
    ++pictures;
    throw platform::Error("a faulty receiver");
  });
  // The downloader is a temporary and is gone after this line, but the download goes on without
  // it.
  ImageDownloader(fail, "embedded/SP.png");
  for (const char* file :
       {"missing.png", "settings.xml", "embedded/SP.png", "missing.png", "embedded/SP.png"}) {
    ImageDownloader(count, file);
  }
  // One picture reaches the throwing callback and two reach the counting one. The missing files
  // and the settings file are not pictures and are not counted.
  EXPECT_TRUE(run.stepUntil([&] { return pictures == 3; }));
  run.step(500);
  EXPECT_EQ(pictures, 3);
}

TEST_F(KitRun, LocalDataLastsUntilItIsPurged) {
  const kit::data::LocalDataManager store("options");
  store.saveOrUpdate("volume", 3);
  // A second manager with the same name sees the saved value, so the data belongs to the name and
  // not to the object.
  EXPECT_EQ(kit::data::LocalDataManager("options").load("volume").toInt(), 3);
  store.purge();
  EXPECT_TRUE(store.load("volume").isAbsent());
}
