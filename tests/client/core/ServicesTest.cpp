#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "app/simulated/RecordingAnalytics.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/common/GoogleAnalyticsProxy.h"
#include "client/common/StartupMonitor.h"
#include "client/setting/BackKey.h"
#include "client/setting/GameSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "localserver/Server.h"
#include "tests/kit/KitRun.h"

using der2::common::LaunchVars;
using der2::common::StartupMonitor;
using der2::setting::BackKey;
using der2::setting::GameSettings;
using platform::callback;
using platform::make;
using platform::Value;
using testing::ElementsAre;

namespace {

// Reports that push works, and lets a test send events as the platform would.
struct WorkingPush : platform::PushNotifications {
  bool isSupported() const override { return true; }
  bool isAvailable() const override { return true; }
  void tell(const char* type, const Value& data) {
    dispatchEvent(make<platform::PushEvent>(type, data));
  }
};

class ServicesTest : public CoreRun {
 protected:
  void SetUp() override {
    // The services have to be replaced first, because the settings attach to whatever is there
    // when they are initialised.
    run.services().push = push;
    run.services().webAnalytics = analytics;
    GameSettings::init(make<platform::Container>());
  }

  platform::Ref<WorkingPush> push = make<WorkingPush>();
  platform::Ref<simulated::RecordingAnalytics> analytics = make<simulated::RecordingAnalytics>();
};

}  // namespace

TEST_F(ServicesTest, ABonusKeyIsClaimedAfterTheStart) {
  // A local class cannot use the local variables of its function unless they are static.
  static QStringList claimed;
  struct Claim : platform::Command {
    void execute(const platform::Notification&) override {
      claimed += LaunchVars::get("bonusKey").toText();
      // Clearing the key marks it as used, so that it is not claimed again.
      LaunchVars::setNewValue("bonusKey", Value());
    }
  };
  push->tell("tokenRegistered", "device-token");
  EXPECT_TRUE(GameSettings::EasyPushHandler()->gotNewToken);

  const auto session = addSession();
  session->isPlayerLoggedIn = true;
  push->tell("foregroundNotification", json("{'source': '', 'bonusKey': 'early'}"));
  EXPECT_EQ(LaunchVars::get("bonusKey").toText(), "early");
  EXPECT_EQ(LaunchVars::get("campaign").toText(), "");
  // The key is stored, but there is no claimBonus command yet that could take it.
  EXPECT_TRUE(claimed.isEmpty());

  platform::Facade::getInstance("Main/Main0")->registerCommand<Claim>("claimBonus");
  push->tell("resumedFromNotification", json("{'source': 'push', 'bonusKey': 'late'}"));
  // The later key has replaced "early", so only one is claimed.
  EXPECT_THAT(claimed, ElementsAre("late"));
  EXPECT_TRUE(LaunchVars::get("bonusKey").isNone());
  EXPECT_EQ(LaunchVars::get("campaign").toText(), "push");
  // A link that was opened while the game runs.
  run.services().native->dispatchEvent(make<platform::InvokeEvent>(json("{'bonusKey': 'link'}")));
  EXPECT_THAT(claimed, ElementsAre("late", "link"));
}

TEST_F(ServicesTest, AnalyticsAreThrottledAndForNewPlayersOnly) {
  const auto session = addSession();
  run.step(1000);
  EXPECT_THAT(analytics->reports, ElementsAre("AND_21012016/App_Init/0"));
  analytics->reports.clear();
  const auto proxy = GameSettings::googleAnalyticsProxy();
  session->isNoob = true;
  proxy->trackEvent("AND_Chat", "opened");
  // Events are not sent at once; they go out as time passes.
  EXPECT_TRUE(analytics->reports.isEmpty());
  run.step(1000);
  EXPECT_EQ(analytics->reports.size(), 1);
  session->isNoob = false;
  // The list was not cleared, so its first entry below is still the event from before. None of
  // these three is sent: a note that the analytics have stopped and the check take their place.
  for (int i = 0; i < 3; ++i) proxy->trackEvent("AND_Chat", "opened");
  run.step(5000);
  EXPECT_THAT(analytics->reports,
              ElementsAre("AND_Chat/opened/0", "AND_Chat/NotNoob_AnalyticsStopped/0",
                          "AND_NoobCheck/not noob sent/0"));
}

TEST_F(ServicesTest, TheBackKeyGoesToTheHighestPriority) {
  QStringList pressed;
  const auto note = [&](const char* who) { return callback([&pressed, who] { pressed += who; }); };
  // Kept in variables, because release() needs the same callback that was taken.
  const platform::Callback dialog = note("dialog");
  const platform::Callback dialogAbove = note("dialog above");
  BackKey::take(BackKey::EXIT, note("exit"));
  BackKey::take(BackKey::DIALOG, dialog);
  BackKey::take(BackKey::TABLE, note("table"));
  BackKey::take(BackKey::DIALOG, dialogAbove);
  // Of two callbacks with the same priority, the later one gets the key. The table was taken after
  // the first dialog but has to wait until both dialogs are released.
  BackKey::press();
  BackKey::release(dialogAbove);
  BackKey::press();
  BackKey::release(dialog);
  BackKey::press();
  // Reaches the exit callback directly, although the table still holds the key.
  BackKey::askToExit();
  EXPECT_THAT(pressed, ElementsAre("dialog above", "dialog", "table", "exit"));
}

TEST_F(ServicesTest, TheLoginIsKeptUntilItIsCleared) {
  EXPECT_FALSE(GameSettings::hasGuestUserData());
  // Even an empty object counts as saved data.
  GameSettings::saveGuestUserData(Value::object());
  GameSettings::saveFBUserData(json("{'locale': 'en_GB'}"));
  EXPECT_TRUE(GameSettings::hasGuestUserData() && GameSettings::hasFBUserData());
  // Null clears the data instead of saving it.
  GameSettings::saveFBUserData(nullptr);
  EXPECT_FALSE(GameSettings::hasFBUserData());
}

namespace {

class MonitorTest : public TestRun {
 protected:
  localserver::Server::Options logging() {
    localserver::Server::Options options;
    options.log = [this](const QString& line) {
      if (line.contains("flash_logs")) posts += line;
    };
    return options;
  }

  // Declared before the server, whose log function writes to it: it exists before the server
  // starts and outlives it.
  QStringList posts;
  localserver::Server server{logging()};
};

}  // namespace

TEST_F(MonitorTest, AFatalErrorSendsOnlyNewLogLines) {
  // Set before the monitor starts, so that its posts go to the local server, and removed once both
  // have arrived.
  qputenv("DER2_SERVER", server.address().toUtf8());
  StartupMonitor& monitor = StartupMonitor::getInstance();
  monitor.init("MobileUser_1");
  monitor.info("one");
  monitor.warning("two");
  monitor.fatal("three");
  // The first two lines cause no post of their own; they are sent along with the fatal one.
  ASSERT_TRUE(run.stepUntil([&] { return posts.size() == 1; }));
  monitor.fatal("four", true);
  ASSERT_TRUE(run.stepUntil([&] { return posts.size() == 2; }));
  qunsetenv("DER2_SERVER");
  // The last part is an escaped line break and the closing quote, so "three" has to be the end of
  // the log.
  for (const char* part : {"session_id", "[INFO] one", "[WARNING] two", "[FATAL] three\\n\""}) {
    EXPECT_TRUE(posts[0].contains(part)) << posts[0].toStdString();
  }
  EXPECT_TRUE(posts[1].contains("test_connection") && posts[1].contains("[FATAL] four"));
  // Lines that were sent once are not sent again.
  EXPECT_FALSE(posts[1].contains("three"));
}

using AssetsTest = KitRun;

TEST_F(AssetsTest, EveryAtlasIsThere) {
  using der2::assets::EmbeddedAssets;
  using kit::guiModule::textures::AssetsManager;
  der2::assets::EmbeddedAssets::init();
  EXPECT_TRUE(AssetsManager::getBitmapAtlas(EmbeddedAssets::DAILY_BONUS_ASSETS_ATLAS));
  // An atlas that is not among the embedded ones gives null.
  EXPECT_FALSE(AssetsManager::getBitmapAtlas("TableScreen_Assets1_Atlas"));
  EXPECT_GT(AssetsManager::getImg("btn1", EmbeddedAssets::LOADING_SCREEN_ATLAS)->width(), 10);
}
