/*
 * Pins down what a session sends at login, when its dialogs run, what it stores for a player, and
 * how value objects read the server's JSON. The login tests set launch variables first and then
 * ask a new session for its parameters. The record tests need no session: they build a value
 * object from JSON and read back its fields and derived values.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "CoreRun.h"
#include "client/common/PlayerVO.h"
#include "client/common/RewardVO.h"
#include "devlibs/devlib/actions/SimpleActions.h"

using der2::common::LaunchVars;
using der2::common::PlayerVO;
using platform::callback;
using platform::make;
using platform::Value;

namespace {
class SessionTest : public CoreRun {};
}  // namespace

TEST_F(SessionTest, GuestsLogInWithTheirDeviceId) {
  LaunchVars::setNewValue("locale", "en_GB");
  const Value sent = addSession()->getLoginParameters();
  EXPECT_GE(sent["guestId"].toText().size(), 32);
  EXPECT_EQ(sent["hardwareId"], sent["guestId"]);
  // A second session must send the same id, so the id has to outlive the session object that first
  // sent it.
  EXPECT_EQ(addSession()->getLoginParameters()["guestId"], sent["guestId"]);
  EXPECT_EQ(sent["platform"].toText(), "Android");
  EXPECT_EQ(sent["locale"].toText(), "en_GB");
  EXPECT_EQ(sent["campaign"].toText(), "No_Campaign_User_Clicked");
  // These keys have to be absent, not just empty, because has() asks for the key itself.
  for (const char* key : {"email", "sni", "bonusKey", "hazCreditCard"}) {
    EXPECT_FALSE(sent.has(QString(key))) << key;
  }
}

TEST_F(SessionTest, SocialPlayersLogInWithTheirAccountId) {
  LaunchVars::setNewValue("campaign", "poster");
  LaunchVars::setNewValue("bonusKey", "b1");
  LaunchVars::setNewValue("isEligiblePromo", 1);
  const Value sent = addSession(false)->getLoginParameters();
  EXPECT_EQ(sent["fbId"].toText() + sent["sni"].toText() + sent["snt"].toText(), "fb7fb7FB");
  EXPECT_EQ(sent["email"].toText(), "ann@x.y");
  EXPECT_EQ(sent["like"], Value(false));
  EXPECT_EQ(sent["hazCreditCard"], Value(false));
  EXPECT_EQ(sent["campaign"].toText(), "poster");
  EXPECT_EQ(sent["bonusKey"].toText(), "b1");
  EXPECT_FALSE(sent.has(QString("guestId")));
  // Searching the whole dump covers keys and values at any depth.
  EXPECT_FALSE(sent.dump().contains("token"));
}

TEST_F(SessionTest, DialogsWaitForTheEndOfTheStart) {
  const auto session = addSession();
  QStringList shown;
  const auto push = [&](const char* name) {
    // The action runs after push has returned, so it holds name by value; shown lives as long as
    // the test.
    session->popupsQueue()->pushAction(
        make<devlib::actions::CallFunctionAction>(callback([&shown, name] { shown += name; })));
  };
  push("dropped");
  // DROP discards the waiting action, so "dropped" never shows up in the final list.
  session->resetPopupsQueue(true, der2::common::Session::Waiting::DROP);
  push("first");
  // Without DROP the waiting "first" survives the reset, but it stays locked until the unlock
  // below.
  session->resetPopupsQueue();
  run.step(100);
  EXPECT_TRUE(shown.isEmpty());
  session->unlockStartupWindowsActionsQueue();
  run.step(100);
  // After a reset with false, "second" runs without another unlock.
  session->resetPopupsQueue(false);
  push("second");
  run.step(100);
  EXPECT_EQ(shown, QStringList({"first", "second"}));
}

TEST_F(SessionTest, StorageIsPerPlayerAndLanguagesAreSanitized) {
  const auto session = addSession();
  EXPECT_FALSE(session->playerStorage());
  session->setUserId("7");
  session->playerStorage()->setProperty("main", 1);
  session->setUserId("8");
  EXPECT_TRUE(session->playerStorage()->getProperty("main").isAbsent());
  session->setUserId("7");
  EXPECT_EQ(session->playerStorage()->getProperty("main").toInt(), 1);
  session->setLanguage("../../chinese_traditional");
  EXPECT_EQ(session->language(), "chinese_traditional");
}

TEST_F(SessionTest, APlayerRecordReadsTheServersFields) {
  // An empty nick falls back to name, coins may come as text, and chips exceed 32 bits.
  PlayerVO player(
      json("{'nick': '', 'name': 'Ann', 'chips': 5000000000, 'coins': '12',"
           " 'experience': 150, 'levelExpStop': 100, 'playerStats': {'games': 3},"
           " 'avatarURL': '{static}/avatars/7.png', 'socials': {'fbId': 'f'}}"));
  // Coins come first, then chips: 12 + 1 = 13 and 5000000000 + 4000000000 = 9000000000.
  player.addResources(1, 4000000000);
  EXPECT_EQ(player.chips, 9000000000);
  EXPECT_EQ(player.coins, 13);
  EXPECT_EQ(player.nick, "Ann");
  EXPECT_EQ(player.avatarUrl(), "static/avatars/7.png");
  EXPECT_EQ(player.social()->id, "f");
  EXPECT_EQ(player.stats->games, 3);
  EXPECT_FALSE(player.bAllowGift);
  // Progress is clamped: 150 of 100 gives 1, and -5 gives 0.
  EXPECT_EQ(player.levelProgress(), 1);
  player.experience = -5;
  EXPECT_EQ(player.levelProgress(), 0);
  const PlayerVO nobody;
  EXPECT_EQ(nobody.levelProgress(), 0);
  // Gifts are allowed by default, but a server record without the field turns them off.
  EXPECT_TRUE(nobody.bAllowGift);
  EXPECT_FALSE(nobody.social() || nobody.stats);
}

TEST_F(SessionTest, TheDailyBonusIsAnUnsharedReward) {
  const der2::common::DailyBonusVO bonus(
      json("{'bonusReward': {'chips': 3000000000, 'ticket': 't'}, 'bonusLink': 'l',"
           " 'lastMultiplierStats': {'gamesTotal': 5}, 'gamesLastDay': 5}"));
  // The chips come from the nested bonusReward.
  EXPECT_EQ(bonus.chips, 3000000000);
  EXPECT_EQ(bonus.rewardObj->ticket, "t");
  EXPECT_EQ(bonus.bonusKey->id, "dailyBonusKey");
  EXPECT_FALSE(bonus.isSharedBonus());
  EXPECT_TRUE(bonus.isGamesPlayedMultiplier);
  EXPECT_TRUE(der2::common::RewardVO().isSharedBonus());
}
