/*
 * Follows a login from the first request to the localisations. The set-up registers session and
 * configuration and then runs the command that sends loginPlayer, so each test starts with that
 * request waiting. A test answers or fails it and checks three things: the session, the messages
 * on the loading screen, and the request that comes next.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "client/core/CoreNotifications.h"
#include "client/core/StartupCommands.h"
#include "client/rest/LobbyServerResponse.h"

using der2::common::LaunchVars;
using platform::callback;
using testing::ElementsAre;

namespace {

// Each test begins after the server has sent the configuration.
class LoginTest : public CoreRun {
 protected:
  void SetUp() override {
    // Set before the login starts, because the registration request takes its locale from here.
    LaunchVars::setNewValue("fbLocale", "pl_PL");
    session = addSession();
    configuration = addConfiguration();
    core->executeCommand<der2::core::InitPlayerCommand>();
  }

  platform::Ref<der2::common::Session> session;
  platform::Ref<der2::core::Configuration> configuration;
};

}  // namespace

TEST_F(LoginTest, AnUnknownPlayerIsRegisteredInHisOwnLanguage) {
  // This error is not shown to the player; it leads to a registration instead.
  fail("loginPlayer", "NOT_REGISTERED");
  ASSERT_THAT(waiting(), ElementsAre("registerPlayerNew"));
  EXPECT_EQ(requests[0]->params()["locale"].toText(), "pl_PL");
  answer("registerPlayerNew",
         "{'player': {'nick': 'Ann', 'avatarURL': 'x'}, 'userId': '7', 'sessionId': 's',"
         " 'locale': 'pl_PL', 'showVideoAds': true}");
  EXPECT_THAT(loadingScreen.told, ElementsAre());
  EXPECT_THAT(waiting(), ElementsAre("getLocalisations"));
  EXPECT_TRUE(session->isNoob);
  // The server allowed video ads, but a new player gets none.
  EXPECT_FALSE(session->showVideoAds || session->showInterstitialsAds);
  EXPECT_EQ(session->player->avatarUrl(), "");
  // The locale pl_PL is looked up in the configuration, whose entry has the lang "polish".
  EXPECT_EQ(session->language(), "polish");
  EXPECT_EQ(LaunchVars::get("language").toText(), "polish");
}

TEST_F(LoginTest, AnExperiencedPlayerSeesAds) {
  // One game played is enough to count as experienced, and null for the interstitials does not
  // switch them off.
  answer("loginPlayer",
         "{'player': {'playerStats': {'games': 1}}, 'userId': '7', 'sessionId': 's',"
         " 'locale': 'en_GB', 'showVideoAds': true, 'showInterstitialsAds': null}");
  EXPECT_TRUE(session->ftueCompleted);
  EXPECT_TRUE(session->showVideoAds && session->showInterstitialsAds);
}

TEST_F(LoginTest, AFailedLoginIsReported) {
  const std::pair<const char*, QString> cases[] = {
      {"ioError", der2::core::StartupErrors::NO_ANSWER},
      {"Busy", "An error occurred, try again later (#3 Busy)"}};
  for (const auto& [error, told] : cases) {
    loadingScreen.told.clear();
    fail("loginPlayer", error);
    EXPECT_THAT(loadingScreen.told, ElementsAre(told));
    EXPECT_THAT(waiting(), ElementsAre());
    // Sends a new loginPlayer request for the next round, as the failed one has been taken.
    core->executeCommand<der2::core::LoginPlayerCommand>();
  }
}

TEST_F(LoginTest, UnknownLanguagesFallBackToTheRequestedOne) {
  LaunchVars::setNewValue("locale", "pl_PL");
  // The configuration has no xx_XX, so the locale from the launch variables is used.
  answer("loginPlayer", "{'player': {}, 'userId': '7', 'sessionId': 's', 'locale': 'xx_XX'}");
  EXPECT_EQ(take("getLocalisations")->params()["locale"].toText(), "pl_PL");
}

TEST_F(LoginTest, AnIncompleteAnswerIsAnError) {
  answer("loginPlayer", "{'player': {}}");
  EXPECT_THAT(loadingScreen.told, ElementsAre("An error occurred, try again later (#3)"));
  EXPECT_FALSE(session->player);
  // Skips the login itself, to get to the localisations with an answer that has none.
  core->sendNotification("playerLoggedIn", json("{'player': {}, 'userId': '7', 'sessionId': 's'}"));
  answer("getLocalisations", "{}");
  EXPECT_THAT(loadingScreen.told,
              ElementsAre(testing::_, "An error occurred, try again later (#8)"));
}

TEST_F(LoginTest, ABlockedPlayerCannotLogIn) {
  int mode = 0;
  // The accessor returns a reference, so the handler is replaced by assignment.
  der2::rest::LobbyServerResponse::MAINTENANCE_MODE_HANDLER() =
      callback([&](int told) { mode = told; });
  answer("loginPlayer", "{'player': {'blocked': true}, 'userId': '7'}");
  EXPECT_EQ(mode, 3);
  EXPECT_FALSE(session->player);
  EXPECT_THAT(waiting(), ElementsAre());
}
