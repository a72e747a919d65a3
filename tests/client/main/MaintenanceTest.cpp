/*
 * Checks when the maintenance screen covers the stage, when it leaves, and what it holds up
 * meanwhile. Reports enter through two handlers of LobbyServerResponse, one for the mode and one
 * for the interface version. The results are read from the top of the stage, the session's
 * maintenanceMode, the notifications in sent and run.isExiting().
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "MainRun.h"
#include "client/common/actions/GameActions.h"
#include "client/main/MaintenanceScreen.h"
#include "client/rest/LobbyServerResponse.h"
#include "client/setting/BackKey.h"

using der2::main::BrisloMaintenanceScreenAsset;
using der2::main::MaintenanceScreen;
using der2::rest::LobbyServerResponse;

namespace {

class MaintenanceTest : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    screen->init(platform::Ref<platform::Container>(&stage));
    main->registerMediator(screen);
    // A plain mediator under this name stands for a finished start. Tests that remove it expect
    // the game to exit after a lasting interruption.
    main->registerMediator(platform::make<platform::Mediator>("MainView"));
  }
  static void report(unsigned mode) { LobbyServerResponse::MAINTENANCE_MODE_HANDLER()(mode); }
  static void reportVersion(const char* version) {
    LobbyServerResponse::API_VERSION_HANDLER()(version);
  }
  // Whether the screen is there after the time that a fade takes.
  bool isShown() {
    run.step(300);
    // The last child lies on top, so a screen covered by something else does not count as shown.
    const auto last = stage.childAt(stage.childCount() - 1);
    return platform::as<BrisloMaintenanceScreenAsset>(last) != nullptr;
  }
  // A ping is a restRequest that reached the Core. The count runs from the start of the test, as
  // sent is not cleared in between.
  qsizetype pings() const { return sent.count("restRequest"); }

  const platform::Ref<MaintenanceScreen> screen = MaintenanceScreen::getInstance();
};

}  // namespace

TEST_F(MaintenanceTest, CoversTheGameAndPingsEverLessOften) {
  report(MaintenanceScreen::NO_INTERNET_CONNECTION);
  EXPECT_TRUE(sent.contains("maintenanceOn"));
  EXPECT_TRUE(session->maintenanceMode);
  EXPECT_EQ(pings(), 1);
  // Each wait is 1.5 times the one before, with the fraction dropped at each step, up to 60000. So
  // 16875 gives 25312 and not 25312.5, and 56952 would give 85428 but is held at the limit.
  const int waits[] = {7500, 11250, 16875, 25312, 37968, 56952, 60000, 60000};
  for (int i = 0; i < 8; ++i) {
    // Stopping one short of the wait pins down the moment: in the first round there is still one
    // ping at 7499, and the second comes at 7500.
    run.step(waits[i] - 1);
    EXPECT_EQ(pings(), i + 1);
    run.step(1);
    EXPECT_EQ(pings(), i + 2);
  }
  EXPECT_TRUE(isShown());
  report(MaintenanceScreen::OK);
  EXPECT_FALSE(isShown());
  EXPECT_FALSE(session->maintenanceMode);
  // Twice the longest wait passes without another ping; the 9 are the first one and the eight of
  // the loop.
  run.step(120000);
  EXPECT_EQ(pings(), 9);
}

TEST_F(MaintenanceTest, TheExitQuestionClosesWithTheScreen) {
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  // The count includes the screen. The back key adds the question, and the end of the maintenance
  // removes both, which leaves one less than counted here.
  const int count = stage.childCount();
  der2::setting::BackKey::press();
  EXPECT_EQ(stage.childCount(), count + 1);
  report(MaintenanceScreen::OK);
  run.step(300);
  EXPECT_EQ(stage.childCount(), count - 1);
  EXPECT_FALSE(run.isExiting());
}

TEST_F(MaintenanceTest, QueuedDialogsWaitUntilItEnds) {
  using der2::common::actions::SendNotificationAction;
  // The lock of the start is lifted first, so that only the maintenance can hold the dialog back.
  session->unlockStartupWindowsActionsQueue();
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  session->popupsQueue()->pushAction(platform::make<SendNotificationAction>("showRateUsDialog"));
  EXPECT_FALSE(sent.contains("showRateUsDialog"));
  report(MaintenanceScreen::OK);
  EXPECT_TRUE(sent.contains("showRateUsDialog"));
}

TEST_F(MaintenanceTest, AnInterruptedStartRestartsTheGame) {
  main->removeMediator("MainView");
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  // One ping interval passes, which makes this an interruption and not a false alarm that ends at
  // once.
  run.step(7500);
  EXPECT_FALSE(run.isExiting());
  report(MaintenanceScreen::OK);
  EXPECT_TRUE(run.isExiting());
}

TEST_F(MaintenanceTest, AFalseAlarmDoesNotRestartTheGame) {
  main->removeMediator("MainView");
  for (const unsigned mode :
       {MaintenanceScreen::SERVER_MAINTENANCE, MaintenanceScreen::NO_INTERNET_CONNECTION}) {
    report(mode);
    report(MaintenanceScreen::OK);
    EXPECT_FALSE(run.isExiting()) << mode;
    EXPECT_FALSE(isShown()) << mode;
  }
  // Now the outage lasts a whole ping interval, so the same OK leads to the exit.
  report(MaintenanceScreen::NO_INTERNET_CONNECTION);
  run.step(7500);
  report(MaintenanceScreen::OK);
  EXPECT_TRUE(run.isExiting());
}

TEST_F(MaintenanceTest, ABlockedPlayerStaysBlocked) {
  report(MaintenanceScreen::PLAYER_BLOCKED);
  // The OK that ends other modes leaves a block in place, and no ping asks whether it is over.
  report(MaintenanceScreen::OK);
  EXPECT_TRUE(isShown());
  EXPECT_TRUE(screen->isMaintenanceOn());
  EXPECT_EQ(pings(), 0);
}

TEST_F(MaintenanceTest, AGameInProgressIsNotCovered) {
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  // A game holds the lock. Three cases follow: maintenance that began before the lock returns at
  // unlock, one that ended under the lock does not, and one that began under it appears at unlock.
  screen->lock();
  EXPECT_FALSE(isShown());
  screen->unlock();
  EXPECT_TRUE(isShown());
  screen->lock();
  report(MaintenanceScreen::OK);
  screen->unlock();
  EXPECT_FALSE(isShown());
  screen->lock();
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  EXPECT_FALSE(isShown());
  screen->unlock();
  EXPECT_TRUE(isShown());
}

TEST_F(MaintenanceTest, ANewInterfaceVersionHidesIt) {
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  // The first version heard in this test is no change, and neither is a repeat or an empty one.
  // Only the 2 differs from what was known.
  reportVersion("1");
  reportVersion("1");
  reportVersion("");
  EXPECT_TRUE(isShown());
  reportVersion("2");
  EXPECT_FALSE(isShown());
  // The same maintenance stays ignored, so that refreshes and the lobby's connection go on.
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  EXPECT_FALSE(screen->isMaintenanceOn() || session->maintenanceMode);
  // OK ends the ignored maintenance, so the next report counts as a new one and shows again.
  report(MaintenanceScreen::OK);
  report(MaintenanceScreen::SERVER_MAINTENANCE);
  reportVersion("2");
  EXPECT_TRUE(isShown()) << "only a new version hides the screen";
}
