#include <QTemporaryDir>

#include "tests/localserver/Helpers.h"

namespace localserver::test {
namespace {

TEST(Lobby, GivesTheWholeResult) {
  House house;
  Account& player = house.enter();
  player.experience = 350;
  player.coins = 60;
  // In this order; each answer must hold what is written.
  const char* cases[][3] = {
      {"getFlashConfig_V2", "{'antiCache':1453375800123}",
       "{'v':'1','defaultLocaleCode':'en_US','maintenanceMode':false}"},
      {"unheardOf", "{}", "{'maintenanceMode':false}"},
      {"setOptions", "{'autoPass':true,'sound':true,'music':false,'quickPlay':false}",
       "{'options':{'autoPass':true,'sound':true,'music':false,'sendingGifts':false}}"},
      {"getOptions", "{}", "{'options':{'autoPass':true,'music':false}}"},
      {"unlockTable", "{'tableId':4}",
       "{'table':{'id':4,'title':'Table_4_Title','unit':100,'ante':500,'minChips':10000,"
       "'locked':false,'colorIndex':2,'cubeId':'2','tableId':4}}"},
      {"enterCube", "{'cubeId':'2','tableId':4}", "{'error':'NotEnoughChips'}"},
      {"enterCube", "{'cubeId':'2','id':1,'unit':10}",
       "{'name':'Table 1','tableDefinition':{'unit':10,'ante':50},'chatAvailable':true,"
       "'grs_params':{'unit':10,'tableId':1}}"},
      {"enterCube", "{'cubeId':'3'}", "{'grs_params':{'unit':20,'tableId':2}}"},
      {"enterCube", "{'cubeId':'9'}", "{'chatAvailable':false,'grs_params':{'unit':0}}"},
      {"setQuest", "{'tutorialStage1':true,'invite':true}",
       "{'quest':{'quests':{'like':false,'invite':true,'share':false,'buy':false}}}"},
      {"setNumInvitationsSent", "{'number':10}", "{'numInvitationsSent':10,'chips':1000}"},
      {"userSentInviteToFriend", "{'fbIds':'1005,1006'}", "{}"},
      {"getUserInvitedFriends", "{}", "{'userInvitedFriends':'1005,1006'}"},
      {"deleteInboxMessage", "{'ids':'','types':''}", "{'inboxMessages':[]}"},
      {"placeGoogleOrder", "{'itemId':'chips_1','hash':null,'ssl':false}", "{}"},
  };
  for (const auto& [method, parameters, expected] : cases) {
    const Value result = house.result(method, parameters);
    EXPECT_TRUE(has(result, json(expected)))
        << method << " " << platform::json::write(result).toStdString();
  }
}

TEST(Lobby, RefusesWithACode) {
  House house;
  EXPECT_TRUE(has(house.ask("loginPlayer", "{'guestId':'new'}"),
                  json("{'requestId':'r0','success':false,'result':['NOT_REGISTERED']}")));
  EXPECT_TRUE(has(house.ask("getOptions"), json("{'success':false,'result':['BadRequest']}")));
  house.enter().coins = 0;
  EXPECT_TRUE(
      has(house.ask("enterCube", "{'tableId':3}")["result"], json("{'error':'NotEnoughChips'}")));
  EXPECT_TRUE(
      has(house.ask("unlockTable", "{'tableId':3}"), json("{'result':['NotEnoughCoins']}")));
  EXPECT_TRUE(has(house.ask("unlockTable", "{'tableId':5}"), json("{'result':['TableLocked']}")));
  EXPECT_TRUE(has(house.ask("debug.resetPlayer", "{'id':'1001'}"), json("{'success':false}")));
  house.session = "guessed";
  EXPECT_TRUE(has(house.ask("getCubes_V2"), json("{'success':false}")));
}

TEST(Lobby, BooksEachRewardOnce) {
  House house;
  Account& player = house.enter();
  const auto gains = [&](const char* method, const QString& parameters) {
    const int before = player.chips;
    house.ask(method, parameters);
    return player.chips - before;
  };
  const auto quoted = [](const Value& text) { return "'" + text.toText() + "'"; };

  const Value spin = house.result("runWheel", "{'quest':false,'sponsorId':null}");
  EXPECT_EQ(spin["nextFree"].toInt(), 4 * 3600);
  const QString wheel = "{'ticket':" + quoted(spin["ticket"]) + "}";
  EXPECT_EQ(gains("commitTicket", wheel), spin["prize"].toInt());
  EXPECT_EQ(gains("commitTicket", wheel), 0);
  house.result("runWheel");
  EXPECT_EQ(player.coins, 47) << "the second spin is paid";

  const Value bonus = house.result("getTicketInfo", "{'ticket':'chips'}");
  EXPECT_EQ(gains("commitTicket", "{'ticket':" + quoted(bonus["bonusReward"]["ticket"]) + "}"),
            500);
  EXPECT_EQ(house.result("getTicketInfo", "{'ticket':'chips'}")["ERROR"].toText(),
            "PlayerRewardedBefore");

  const Value order = house.result("placeGoogleOrder", "{'itemId':'chips_1'}");
  const QString confirmation = "{'orderId':" + quoted(order["orderId"]) + "}";
  EXPECT_EQ(gains("confirmGoogleOrder", confirmation), 10000);
  EXPECT_EQ(gains("confirmGoogleOrder", confirmation), 0);

  EXPECT_EQ(gains("videoAdsReward/callback", "{}"), 200);
  EXPECT_EQ(gains("videoAdsReward/callback", "{}"), 0);
  EXPECT_EQ(gains("publishPermissionAllowed", "{}"), 500);
  EXPECT_EQ(gains("publishPermissionAllowed", "{}"), 0);

  house.result("send", "{'fbIds':'1002,1002,1003'}");
  EXPECT_EQ(house.result("getCurrentReceivers")["receivers"].size(), 2);
  const Value gift = house.result("getInboxMessages")["inboxMessages"].at(0);
  const QString acceptance = "{'ids':" + quoted(gift["id"]) + ",'types':'gift'}";
  EXPECT_EQ(gains("acceptInboxMessage", acceptance), 200);
  EXPECT_EQ(gains("acceptInboxMessage", acceptance), 0);
}

TEST(Lobby, OffersTheDailyBonusOnceADay) {
  House house;
  Account& player = house.enter();
  player.games = 1;
  const char* login = "{'guestId':'a1b2','locale':'en_US'}";
  const auto windows = [&] {
    const Value welcome = house.result("loginPlayer", login);
    house.login(welcome);
    return welcome["showWindows"];
  };
  const int before = player.chips;
  const Value reward = windows().at(0)["params"]["bonusReward"];
  EXPECT_TRUE(has(windows().at(0)["params"]["bonusReward"], reward)) << "the same until collected";
  house.result("commitTicket", "{'ticket':'" + reward["ticket"].toText() + "'}");
  EXPECT_EQ(player.chips, before + 50);
  EXPECT_EQ(windows().size(), 0);
  house.clock.step(24 * 3600 * 1000);
  EXPECT_EQ(windows().size(), 1);
}

TEST(Lobby, ConnectingFacebookKeepsThePlayerOrSwitchesToTheOlderOne) {
  House house;
  const QString guest = house.enter("a1b2").id;
  const char* ann = "{'fbId':'555','name':'Ann L'}";
  const Value tied = house.result("upgradeAccount", ann);
  EXPECT_TRUE(has(tied, json("{'player':{'nick':'Ann L','chips':4000,'socials':{'fbId':'555'}}}")));
  EXPECT_EQ(tied["userId"].toText(), guest);
  EXPECT_EQ(tied["sessionId"].toText(), house.session);
  house.enter("c3d4");
  EXPECT_EQ(house.result("upgradeAccount", ann)["userId"].toText(), guest);
}

TEST(Lobby, KnowsItsPlayersAfterARestart) {
  const QTemporaryDir folder;
  const QString file = folder.filePath("accounts.json");
  {
    House house(file);
    Account& player = house.enter();
    player.chips = 700;
    player.staked = 50;
    house.result("setLocale", "{'locale':'th_TH'}");
  }
  {
    House house(file);
    const Value welcome = house.result("loginPlayer", "{'guestId':'a1b2'}");
    EXPECT_TRUE(has(welcome, json("{'userId':'1001','locale':'th_TH','player':{'chips':750}}")))
        << "the ante of a game that was cut off comes back";
  }
  QFile broken(file);
  ASSERT_TRUE(broken.open(QIODevice::WriteOnly));
  broken.write("{\"players\":[");
  broken.close();
  House house(file);
  EXPECT_EQ(house.enter().id, "1001");
  EXPECT_TRUE(QFile::exists(file + ".broken"));
}

}  // namespace
}  // namespace localserver::test
