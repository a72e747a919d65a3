#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "KitRun.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/data/LocalDataManager.h"
#include "kit/guiModule/streamingData/ImageDownloader.h"

using kit::animationUtils::TweenFactory;
using platform::callback;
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
  EXPECT_NEAR(moved->x(), 50, 10);
  run.step(600);
  EXPECT_EQ(moved->x(), 100);
  EXPECT_THAT(calls, testing::ElementsAre("done"));
  EXPECT_TRUE(TweenFactory::noTweensLeft());
}

TEST_F(TweenTest, LoopsAsOftenAsTheRecordSays) {
  const auto moved = box(10, 10);
  const Value vars =
      Value::object({{"x", 100}, {"loop", TweenFactory::OSCILLATE}, {"numLoops", 2}});
  TweenFactory::tweenTo(moved, 0.2, vars);
  run.step(1500);
  EXPECT_TRUE(TweenFactory::noTweensLeft());
  EXPECT_LE(vars["numLoops"].toInt(), 0);
}

TEST_F(TweenTest, RemovingCanJumpToTheEnd) {
  const auto moved = box(10, 10);
  for (const bool completes : {false, true}) {
    TweenFactory::tweenTo(moved, 1, Value::object({{"x", 100}}));
    run.step(300);
    TweenFactory::removeTweensOf(moved.get(), completes);
    run.step(1000);
    EXPECT_EQ(moved->x() == 100, completes);
  }
}

// Each end frees its place, also a failed one and one whose callback throws.
TEST_F(TweenTest, DownloadsGoOnAfterFailures) {
  using kit::guiModule::streamingData::ImageDownloader;
  int pictures = 0;
  const auto count = callback([&] {
    if (++pictures == 1) throw platform::Error("a faulty receiver");
  });
  for (const char* file :
       {"missing.png", "settings.xml", "atlases/LoadingScreen_Atlas.png", "missing.png",
        "atlases/LoadingScreen_Atlas.png", "atlases/LoadingScreen_Atlas.png"}) {
    ImageDownloader(count, file);
  }
  EXPECT_TRUE(run.stepUntil([&] { return pictures == 3; }));
  run.step(500);
  EXPECT_EQ(pictures, 3);
}

TEST_F(TweenTest, LocalDataLastsUntilItIsPurged) {
  const kit::data::LocalDataManager store("options");
  store.saveOrUpdate("volume", 3);
  EXPECT_EQ(kit::data::LocalDataManager("options").load("volume").toInt(), 3);
  store.purge();
  EXPECT_TRUE(store.load("volume").isAbsent());
}
