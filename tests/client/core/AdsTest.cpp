/*
 * Plays ads from a scripted network on a stepped clock and checks which callbacks AdsManager
 * makes, in what order and when. The callbacks from note() append a word to a shared list, and
 * after() moves the clock and empties that list, so an expectation sees only what came since the
 * last one. The network's outcome can be changed between steps to alter how later loads or shows
 * end.
 */
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "app/simulated/ScriptedAds.h"
#include "client/tools/AdsManager.h"

using der2::tools::AdsManager;
using platform::callback;

namespace {

class AdsTest : public CoreRun {
 protected:
  AdsTest() { run.services().ads = network; }
  platform::Callback note(const char* what) {
    return callback([this, what] { heard += what; });
  }
  QStringList after(double milliseconds) {
    run.step(milliseconds);
    return std::exchange(heard, {});
  }

  const platform::Ref<simulated::ScriptedAds> network = platform::make<simulated::ScriptedAds>();
  const platform::Ref<der2::common::Session> session = addSession();
  AdsManager& ads = AdsManager::getInstance();
  QStringList heard;
};

}  // namespace

// The list is read without moving the clock, so both callbacks must come within the calls
// themselves: one before init(), one after a load that found nothing.
TEST_F(AdsTest, AMissingAdCallsBackAtOnce) {
  ads.showFullAdd(note("no network"));
  network->outcome = "none";
  ads.init("placement");
  ads.showInterstitialAdd(note("nothing loaded"));
  EXPECT_EQ(heard, QStringList({"no network", "nothing loaded"}));
  EXPECT_TRUE(network->shown.isEmpty());
}

TEST_F(AdsTest, OnlyACompletedVideoIsRewarded) {
  ads.init("placement");
  run.step(100);
  // The video ends between 1900 and 2100 ms, and the reward must come before the closing callback.
  ads.showRewardedAdd("7", note("over"), note("reward"));
  EXPECT_EQ(after(1900), QStringList());
  EXPECT_EQ(after(200), QStringList({"reward", "over"}));
  // The next video has been loaded meanwhile.
  network->outcome = "skipped";
  ads.showRewardedAdd("7", note("over"), note("reward"));
  EXPECT_EQ(after(2100), QStringList("over"));
}

// The two outcomes have different limits: "silent" is given up between 3900 and 4100 ms, "absent"
// between 4900 and 5100 ms.
TEST_F(AdsTest, AnAdThatReportsNoEndTimesOut) {
  ads.init("placement");
  run.step(100);
  network->outcome = "silent";
  ads.showRewardedAdd("7", note("over"), note("reward"));
  EXPECT_EQ(after(3900), QStringList());
  EXPECT_EQ(after(200), QStringList("over"));
  network->outcome = "absent";
  ads.showFullAdd(note("never came"));
  EXPECT_EQ(after(4900), QStringList());
  EXPECT_EQ(after(200), QStringList("never came"));
}

TEST_F(AdsTest, ASecondAdEndsWaitingForTheFirst) {
  ads.init("placement");
  run.step(100);
  ads.showFullAdd(note("first"));
  ads.showInterstitialAdd(note("second"));
  // The list is only looked at here, not emptied, so "first" appears again in the next
  // expectation.
  EXPECT_EQ(heard, QStringList("first"));
  EXPECT_EQ(after(2100), QStringList({"first", "second"}));
}

TEST_F(AdsTest, NoAdCoversAGameOrAVideo) {
  ads.init("placement");
  run.step(100);
  session->isEntering = true;
  ads.showInterstitialAdd(note("back in the lobby"));
  ads.showRewardedAdd("7", note("free chips"));
  session->isSeated = true;
  ads.showFullAdd(note("a better table"));
  session->isEntering = session->isSeated = false;
  const auto message = platform::make<platform::Object>();
  session->alert = message;
  ads.showInterstitialAdd(note("message"));
  EXPECT_EQ(std::exchange(heard, {}),
            QStringList({"back in the lobby", "free chips", "a better table", "message"}));
  EXPECT_TRUE(network->shown.isEmpty());
  session->alert = nullptr;
  ads.showRewardedAdd("7", note("over"), note("reward"));
  // Asked for during the video, this ad is not shown, but its callback waits for the video to end.
  ads.showFullAdd(note("table"));
  EXPECT_EQ(after(1900), QStringList());
  EXPECT_EQ(after(200), QStringList({"reward", "over", "table"}));
}

TEST_F(AdsTest, FailedLoadsDoNotEndTheShownAd) {
  ads.init("placement");
  run.step(100);
  // The first ad's end asks for a full ad, whose own end is what gets noted. Nothing may be heard
  // at 2500 ms, when the first is over, but "over" must come by 4500 ms.
  ads.showRewardedAdd("7", callback([this] { ads.showFullAdd(note("over")); }), {});
  network->outcome = "none";
  EXPECT_EQ(after(2500), QStringList());
  EXPECT_EQ(after(2000), QStringList("over"));
}

TEST_F(AdsTest, AnAdOnScreenIsNotLoadedAgain) {
  ads.init("placement");
  run.step(100);
  ads.showInterstitialAdd();
  run.step(2100);
  // Finds no ad, so it loads one and then the next video.
  ads.showInterstitialAdd();
  ads.showRewardedAdd("7", note("over"), note("reward"));
  // Set after the video was asked for, so that a load from here on fails without costing the
  // player the reward.
  network->outcome = "none";
  EXPECT_EQ(after(2100), QStringList({"reward", "over"}));
}
