/*
 * Checks the client's start from login onwards, at two levels. The login tests begin at the login
 * command and play the server themselves, by answering or failing a named request and looking at
 * what is then waiting. The chain tests add the whole core module to the stage, let it talk to a
 * local server, and judge the start by the notifications that the facade's watcher collects.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "client/der2/web/core/CoreModule.h"
#include "client/der2/web/core/Localization.h"
#include "client/der2/web/core/StartupCommands.h"
#include "client/der2/web/rest/LobbyServerResponse.h"
#include "localserver/Server.h"

using der2::common::IMVCActor;
using der2::common::LaunchVars;
using platform::callback;
using platform::make;
using platform::Value;
using testing::Contains;
using testing::ElementsAre;

namespace {

// From the configuration's answer on.
class LoginTest : public CoreRun {
 protected:
  void SetUp() override {
    // Has to be set before the login command runs, since registration sends this locale.
    LaunchVars::setNewValue("fbLocale", "de_DE");
    session = addSession();
    configuration = addConfiguration();
    core->executeCommand<der2::core::InitPlayerCommand>();
  }

  platform::Ref<der2::common::Session> session;
  platform::Ref<der2::core::Configuration> configuration;
};

}  // namespace

TEST_F(LoginTest, AnUnknownPlayerIsRegisteredInHisOwnLanguage) {
  // This error is an expected answer: it leads to a registration instead of an alert.
  fail("loginPlayer", "NOT_REGISTERED");
  ASSERT_THAT(waiting(), ElementsAre("registerPlayerNew"));
  EXPECT_EQ(requests[0]->params()["locale"].toText(), "de_DE");
  answer("registerPlayerNew",
         "{'player': {'nick': 'Ann', 'avatarURL': 'x'}, 'userId': '7', 'sessionId': 's',"
         " 'locale': 'de_DE', 'showVideoAds': true}");
  EXPECT_THAT(alerts, ElementsAre());
  EXPECT_THAT(waiting(), ElementsAre("getLocalisations"));
  EXPECT_TRUE(session->isNoob);
  // The server allowed video ads, but a newly registered player gets none.
  EXPECT_FALSE(session->showVideoAds || session->showInterstitialsAds);
  EXPECT_EQ(session->player->avatarUrl(), "");
  // The locale de_DE becomes the language name "german", which is also written back to the launch
  // variables.
  EXPECT_EQ(session->language(), "german");
  EXPECT_EQ(LaunchVars::get("language").toText(), "german");
}

TEST_F(LoginTest, APlayerWhoKnowsTheGameSeesTheServersAds) {
  // One played game is enough to count the introduction as completed. A null for
  // showInterstitialsAds reads as true.
  answer("loginPlayer",
         "{'player': {'playerStats': {'games': 1}}, 'userId': '7', 'locale': 'en_GB',"
         " 'showVideoAds': true, 'showInterstitialsAds': null}");
  EXPECT_TRUE(session->ftueCompleted);
  EXPECT_TRUE(session->showVideoAds && session->showInterstitialsAds);
}

TEST_F(LoginTest, AFailedLoginTellsThePlayer) {
  // Unlike NOT_REGISTERED, this error ends the start: the player sees an alert and no request
  // follows.
  fail("loginPlayer", "ioError");
  EXPECT_THAT(alerts, ElementsAre("An error occured, try again later (#3)"));
  EXPECT_THAT(waiting(), ElementsAre());
}

TEST_F(LoginTest, ABlockedPlayerGetsNoFurther) {
  int mode = 0;
  der2::rest::LobbyServerResponse::MAINTENANCE_MODE_HANDLER() =
      callback([&](int told) { mode = told; });
  // The blocked flag is handled before the player is stored, so the session still has none
  // afterwards.
  answer("loginPlayer", "{'player': {'blocked': true}, 'userId': '7'}");
  EXPECT_EQ(mode, 3);
  EXPECT_FALSE(session->player);
  EXPECT_THAT(waiting(), ElementsAre());
}

namespace {

// The whole chain against a server.
class ChainTest : public TestRun {
 protected:
  ChainTest() {
    // The server is a member, so it exists before this body runs. The variable must be set before
    // a test creates the core module.
    qputenv("DER2_SERVER", server.address().toUtf8());
    platform::Facade::setWatcher(
        [this](const QString&, const QString& notification) { heard += notification; });
  }
  ~ChainTest() override {
    // The watcher captures this and writes to heard, so it must go before the members are
    // destroyed.
    platform::Facade::setWatcher(nullptr);
    qunsetenv("DER2_SERVER");
  }

  // Returns false if the notification has not come within 30 seconds.
  bool startUntil(const QString& notification) {
    stage.addChild(make<der2::core::CoreModule>(make<platform::Router>()));
    return run.stepUntil([&] { return heard.contains(notification); }, 30000);
  }

  localserver::Server server;
  QStringList heard;
};

}  // namespace

TEST_F(ChainTest, AGuestGetsToTheEnd) {
  LaunchVars::setNewValue("guest", "true");
  ASSERT_TRUE(startUntil("coreInitComplete"));
  const der2::common::Session& session = *IMVCActor::session();
  EXPECT_TRUE(session.isNoob && session.isPlayerLoggedIn);
  EXPECT_TRUE(IMVCActor::localization()->hasText("Mobile_ExitAppPressed"));
  EXPECT_TRUE(der2::core::Localization::styleSheet()->has("fat"));
  EXPECT_FALSE(heard.contains("showAlert"));
  EXPECT_EQ(heard.count("coreInitComplete"), 1);
}

TEST_F(ChainTest, AServerThatHangsUpEndsTheStartWithAWord) {
  LaunchVars::setNewValue("guest", "true");
  // Cuts the connection at the login request, so the start must end in an alert rather than wait.
  server.faults().add("lobby:loginPlayer=cut");
  EXPECT_TRUE(startUntil("showAlert"));
  EXPECT_FALSE(heard.contains("playerLoggedIn"));
}

TEST_F(ChainTest, WithoutALoginThereIsNoSession) {
  // Without the guest variable there is nobody to log in, so no session is created.
  EXPECT_TRUE(startUntil("showAlert"));
  EXPECT_FALSE(IMVCActor::session());
  EXPECT_THAT(heard, testing::Not(Contains("versionAvailable")));
}
