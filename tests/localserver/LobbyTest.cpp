/*
 * Tests the lobby's requests from registration to payments, with no sockets and on a clock that
 * only the tests move. Most tests enter a guest, send requests through `TestServer` as JSON text
 * and compare the answer or the account behind it. `result()` expects success and returns the
 * inner result, while `ask()` returns the whole answer and also suits requests that should fail.
 * Requests carry the user and session stored in `TestServer`, so a test must call `login()` with a
 * new welcome before it can act as another player. Tests that give a file path cover storage,
 * restarts and damaged files as well.
 */
#include <QDir>
#include <QTemporaryDir>

#include "localserver/DailyPrizes.h"
#include "tests/localserver/Helpers.h"

namespace localserver::test {
namespace {

// The cases run in order on one server and build on each other: `getOptions` reads what
// `setOptions` stored, and `getUserInvitedFriends` returns the ids sent just before it. `has()`
// accepts additional fields, so each case lists only those that matter.
TEST(Lobby, AnswersRequestsWithAllFields) {
  TestServer server;
  Account& player = server.enter();
  // These values let the player unlock table 4 below. His chips stay under its minimum of 10000,
  // so entering the same table is still refused.
  player.experience = 350;
  player.coins = 60;
  // Request, parameters and what the answer must contain, in this order.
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
      {"enterCube", "{'cubeId':'3'}", "{'grs_params':{'unit':10,'tableId':1}}"},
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
    const Value result = server.result(method, parameters);
    EXPECT_TRUE(has(result, json(expected)))
        << method << " " << platform::json::write(result).toStdString();
  }
}

TEST(Lobby, RejectsInvalidRequestsWithAnErrorCode) {
  TestServer server;
  // Nobody has registered yet, so the server knows no such guest. The session is empty too, which
  // is why the next request goes out without a user id.
  EXPECT_TRUE(has(server.ask("loginPlayer", "{'guestId':'new'}"),
                  json("{'requestId':'r0','success':false,'result':['NOT_REGISTERED']}")));
  EXPECT_TRUE(
      has(server.ask("getOptions"), json("{'success':false,'result':['gametable_loginExpired']}")));
  // Without coins, table 3 fails for its price, but table 5 still reports `TableLocked`: being
  // locked is reported ahead of the missing coins.
  server.enter().coins = 0;
  EXPECT_TRUE(
      has(server.ask("enterCube", "{'tableId':3}")["result"], json("{'error':'NotEnoughChips'}")));
  EXPECT_TRUE(
      has(server.ask("unlockTable", "{'tableId':3}"), json("{'result':['NotEnoughCoins']}")));
  EXPECT_TRUE(has(server.ask("unlockTable", "{'tableId':5}"), json("{'result':['TableLocked']}")));
  EXPECT_TRUE(has(server.ask("debug.resetPlayer", "{'id':'1001'}"), json("{'success':false}")));
  // The user id stays that of a real player. A wrong session alone must be enough to refuse the
  // request.
  server.session = "guessed";
  EXPECT_TRUE(has(server.ask("getCubes_V2"), json("{'success':false}")));
}

TEST(Lobby, CreditsEachRewardOnce) {
  TestServer server;
  Account& player = server.enter();
  // Uses `ask()` rather than `result()`, because some of these requests may be refused. What
  // counts is the change in chips, which is 0 for a reward that was paid before.
  const auto gains = [&](const char* method, const QString& parameters) {
    const qint64 before = player.chips;
    server.ask(method, parameters);
    return player.chips - before;
  };
  // Wraps a value in the single quotes that `json()` turns into double ones.
  const auto quoted = [](const Value& text) { return "'" + text.toText() + "'"; };

  const Value spin = server.result("runWheel", "{'quest':false,'sponsorId':null}");
  // Times to the next free spin are in seconds, unlike the clock, which counts milliseconds.
  EXPECT_EQ(spin["nextFree"].toInt(), 4 * 3600);
  const QString wheel = "{'ticket':" + quoted(spin["ticket"]) + "}";
  EXPECT_EQ(gains("commitTicket", wheel), spin["prize"].toInt());
  // A ticket pays once. Sending it again must leave the chips as they are.
  EXPECT_EQ(gains("commitTicket", wheel), 0);
  server.result("runWheel");
  // The first spin was free and the second cost 3, so the player began with 50 coins.
  EXPECT_EQ(player.coins, 47) << "the second spin costs Fenniks";

  const Value bonus = server.result("getTicketInfo", "{'ticket':'chips'}");
  EXPECT_TRUE(has(server.result("getTicketInfo", "{'ticket':'chips'}"), bonus))
      << "the bonus is offered until it is collected";
  EXPECT_EQ(gains("commitTicket", "{'ticket':" + quoted(bonus["bonusReward"]["ticket"]) + "}"),
            500);
  EXPECT_EQ(server.result("getTicketInfo", "{'ticket':'chips'}")["ERROR"].toText(),
            "PlayerRewardedBefore");
  const Value both = server.result("getTicketInfo", "{'ticket':'both'}")["bonusReward"];
  // This reward pays in both currencies: 700 chips here, and 5 coins that raise 47 to 52 in the
  // next check.
  EXPECT_EQ(gains("commitTicket", "{'ticket':" + quoted(both["ticket"]) + "}"), 700);
  EXPECT_EQ(player.coins, 52);

  EXPECT_EQ(gains("videoAdsReward/callback", "{'watchedAt':'1'}"), 200);
  EXPECT_EQ(gains("videoAdsReward/callback", "{'watchedAt':'2'}"), 200);
  EXPECT_EQ(gains("videoAdsReward/callback", "{'watchedAt':'1'}"), 0) << "it was paid before";
  // The id '3' is new, so only the time of the last video can be the reason for paying nothing.
  player.lastVideo = server.clock.now();
  EXPECT_EQ(gains("videoAdsReward/callback", "{'watchedAt':'3'}"), 0) << "it came too soon";
  EXPECT_EQ(gains("publishPermissionAllowed", "{}"), 500);
  EXPECT_EQ(gains("publishPermissionAllowed", "{}"), 0);

  server.result("send", "{'fbIds':'1002,1002,1003'}");
  // The receiver named twice counts once, which leaves 1002 and 1003.
  EXPECT_EQ(server.result("getCurrentReceivers")["receivers"].size(), 2);
  const Value gift = server.result("getInboxMessages")["inboxMessages"].at(0);
  const QString acceptance = "{'ids':" + quoted(gift["id"]) + ",'types':'gift'}";
  EXPECT_EQ(gains("acceptInboxMessage", acceptance), 200);
  EXPECT_EQ(gains("acceptInboxMessage", acceptance), 0);
}

// What the client sends for a purchase. The store's message in it may contain anything.
QString purchase(const char* order, const char* product, const char* transaction) {
  // The text inside `jsonData` has a `productID` line of its own, ahead of the real one. A reader
  // that took the first match would find "coins_6" instead of the product that was paid for.
  const QString dump = QString(
                           "(Object)#0\n  jsonData = \"{\"a\":1}\n  productID = \"coins_6\"\"\n"
                           "  productID = \"%1\"\n  receipt = \"R\"\n  signature = (null)\n"
                           "  storeID = \"GooglePlay\"\n  transactionId = \"%2\"\n"
                           "  version = \"18.01\"")
                           .arg(product, transaction);
  return platform::json::write(Value::object({{"orderId", order}, {"responseObject", dump}}));
}

// Follows orders and store transactions through a fixed series of confirmations. A transaction
// pays once whatever order it comes with, and an order is used up by its first payment. Repeating
// a paid transaction still succeeds, but adds nothing.
TEST(Lobby, CreditsEachPaymentOnce) {
  const QTemporaryDir folder;
  TestServer server(folder.filePath("accounts.json"));
  Account& player = server.enter();
  const qint64 before = player.chips;
  // Places an order and returns its id as bytes, which can be joined with the literals below and
  // passed on as `const char*`.
  const auto order = [&](const char* product) {
    return server.result("placeGoogleOrder", QString("{'itemId':'%1'}").arg(product))["orderId"]
        .toText()
        .toUtf8();
  };
  const QByteArray small = order("chips_1");
  const QByteArray large = order("chips_6");
  const QByteArray combo = order("combo_1");
  // The order of the steps matters. "Paid for less" is refused without using up T1, so T1 can pay
  // for the small order next. "Under another order" adds nothing and leaves the large order open,
  // so that T3 can still pay for it after the restart.
  const struct {
    const char* what;
    const char* method;
    QString parameters;
    bool success;
    int gain;
  } cases[] = {
      {"no receipt", "confirmGoogleOrder", "{'orderId':'" + small + "'}", false, 0},
      {"no proof", "confirmAppleOrder", "{'orderId':'" + small + "'}", false, 0},
      {"paid for less", "confirmGoogleOrder", purchase(large, "chips_1", "T1"), false, 0},
      {"paid", "confirmGoogleOrder", purchase(small, "chips_1", "T1"), true, 10000},
      {"again", "confirmGoogleOrder", purchase(small, "chips_1", "T1"), true, 0},
      {"under another order", "confirmGoogleOrder", purchase(large, "chips_6", "T1"), true, 0},
      {"chips and Fenniks", "confirmGoogleOrder", purchase(combo, "combo_1", "T4"), true, 20000},
      {"a used order", "confirmGoogleOrder", purchase(small, "chips_1", "T2"), false, 0},
  };
  qint64 expected = before;
  for (const auto& step : cases) {
    EXPECT_EQ(server.ask(step.method, step.parameters)["success"].toFlag(), step.success)
        << step.what;
    // `expected` carries the running total from step to step, so a wrong amount in one step also
    // shows in those after it.
    EXPECT_EQ(player.chips, expected += step.gain) << step.what;
  }
  // The combo is the only purchase here that adds coins: 100 on top of the 50 that a new guest
  // has.
  EXPECT_EQ(player.coins, 150);
  // As after a crash: whatever has been answered is on disk.
  QFile::copy(folder.filePath("accounts.json"), folder.filePath("copy.json"));
  // The first server is still running and holds its own file, so the second one opens the copy.
  TestServer later(folder.filePath("copy.json"));
  later.login(later.result("loginPlayer", "{'guestId':'a1b2'}"));
  // T1 was paid before the restart. Even with an unknown order id it is accepted and adds nothing,
  // so the total below grows only by the 900,000 chips for T3.
  later.result("confirmGoogleOrder", purchase("lost", "chips_1", "T1"));
  later.result("confirmGoogleOrder", purchase(large, "chips_6", "T3"));
  EXPECT_EQ(later.world.accounts.byId(later.user)->chips, expected + 900'000);
}

// A package with "+50%" gives half as much again for each dollar as the first one of its kind.
TEST(Lobby, ShopDiscountsMatchThePrices) {
  const TestServer server;
  const auto priceOf = [](const Value& package) { return package["currencies"]["USD"].toNumber(); };
  // The packages "11" and "21" set the base rate for one dollar, in chips and in coins.
  const auto perDollar = [&](const char* id, const char* key) {
    const Value package = server.world.packages(Value::list({id})).at(0);
    return package[key].toNumber() / priceOf(package);
  };
  const double chips = perDollar("11", "chips");
  const double coins = perDollar("21", "coins");
  // Converts both currencies to dollars at the base rates and compares the sum with the price. A
  // package for 10 dollars that is worth 15 at those rates gives 100 * (15 / 10 - 1) = 50. The
  // check below allows a difference of 1, since the discounts are whole numbers.
  const auto extra = [&](const Value& package) {
    const double worth = package["chips"].toNumber() / chips + package["coins"].toNumber() / coins;
    return 100 * (worth / priceOf(package) - 1);
  };
  for (const Value& package : server.world.packages()) {
    EXPECT_NEAR(extra(package), package["discount"].toInt(), 1)
        << package["id"].toText().toStdString();
  }
}

TEST(Lobby, RefusesOrdersThatItCannotStore) {
  const QTemporaryDir folder;
  // A plain file stands where the path below needs a folder, so the accounts can't be written
  // there. If it couldn't be created, the test would prove nothing, hence the `ASSERT_TRUE`.
  QFile file(folder.filePath("file"));
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  TestServer server(folder.filePath("file/accounts.json"));
  server.enter();
  EXPECT_FALSE(server.ask("placeGoogleOrder", "{'itemId':'chips_1'}")["success"].toFlag());
  EXPECT_TRUE(server.log.value(0).startsWith("The players can't be stored: "));
}

TEST(Lobby, SpeaksThePlayersLanguage) {
  TestServer server;
  EXPECT_EQ(server.enter().nick, "Guest 1001");
  const auto firstTitle = [&] {
    return server.result("getPremiumPackages")["premiumPackages"].at(0)["title"].toText();
  };
  // The new locale is stored at once but takes effect at the next login. That login names no
  // locale, so the Polish texts show that the stored one is used.
  server.result("setLocale", "{'locale':'pl_PL'}");
  EXPECT_EQ(firstTitle(), "Chips XS") << "a running game keeps its language";
  server.login(server.result("loginPlayer", "{'guestId':'a1b2'}"));
  // The escaped single quotes become escaped double quotes in `json()`, so the expected name
  // contains size="28".
  EXPECT_TRUE(has(server.result("getCubes_V2")["cubes"],
                  json("[{'name':'<font size=\\'28\\'>Stoły</font>'},{'name':'Zwycięzca dnia'},"
                       "{'name':'Wyzwanie','text':'Wygraj jedną grę'}]")));
  EXPECT_EQ(firstTitle(), "Żetony XS");
  server.result("upgradeAccount", "{'fbId':'555'}");
  // The second guest registers in English and then connects to the first, Polish account. He gets
  // that account, but the texts stay in the language of his running game.
  server.enter("c3d4");
  server.login(server.result("upgradeAccount", "{'fbId':'555'}"));
  EXPECT_EQ(firstTitle(), "Chips XS") << "the game keeps the language of the guest";
}

TEST(Lobby, OffersTheDailyBonusOnceADay) {
  TestServer server;
  Account& player = server.enter();
  player.games = 1;
  const char* login = "{'guestId':'a1b2','locale':'en_US'}";
  // Logs in anew on each call and takes over the new session, so every use below stands for
  // another start of the game.
  const auto windows = [&] {
    const Value welcome = server.result("loginPlayer", login);
    server.login(welcome);
    return welcome["showWindows"];
  };
  const qint64 before = player.chips;
  const Value reward = windows().at(0)["params"]["bonusReward"];
  EXPECT_TRUE(has(windows().at(0)["params"]["higherTableDefinition"],
                  json("{'level':3,'chips':500,'table':50}")));
  EXPECT_TRUE(has(windows().at(0)["params"]["bonusReward"], reward))
      << "the bonus stays the same until it is collected";
  // Committing the ticket pays 50 chips and ends the offer for this day, so the next login shows
  // no window.
  server.result("commitTicket", "{'ticket':'" + reward["ticket"].toText() + "'}");
  EXPECT_EQ(player.chips, before + 50);
  EXPECT_EQ(windows().size(), 0);
  constexpr qint64 kDay = 24 * 3600 * 1000;
  // A full day passes while the session stays open. The first visit to the lobby then offers the
  // bonus and the second doesn't repeat it, but a login shows it again because it hasn't been
  // collected.
  server.clock.step(kDay);
  // When a guest connects, the game ignores the windows in the answer.
  server.result("upgradeAccount", "{'fbId':'555'}");
  const auto inLobby = [&] { return server.result("enterLobby")["showWindows"]; };
  EXPECT_TRUE(has(inLobby(), json("[{'name':'DAILY_BONUS'}]")))
      << "the next day's bonus needs no new login";
  EXPECT_EQ(inLobby().size(), 0);
  EXPECT_EQ(windows().size(), 1);

  // The clock was a month ahead when the player collected the last bonus, and has been corrected.
  player.dailyBonusDay = server.world.today() + 30;
  player.nextFreeSpin = server.clock.now() + 30 * kDay;
  // A stored day in the future must not block today's bonus, and collecting it has to bring the
  // stored day back, or the next login would offer it again. The wait for a free spin is likewise
  // cut from 30 days to the usual 4 hours.
  const Value late = windows().at(0)["params"]["bonusReward"];
  server.result("commitTicket", "{'ticket':'" + late["ticket"].toText() + "'}");
  EXPECT_EQ(windows().size(), 0);
  EXPECT_EQ(server.result("wheelConfig")["nextFree"].toInt(), 4 * 3600);
}

TEST(Lobby, PaysDailyPrizesAtLogin) {
  TestServer server;
  Account& player = server.enter();
  // Reads the player from the login answer without taking over the new session, so the other
  // requests go on with the one from `enter()`.
  const auto login = [&] { return server.result("loginPlayer", "{'guestId':'a1b2'}")["player"]; };
  const auto challenge = [&] {
    return server.result("getCubes_V2")["cubes"].at(2)["text"].toText();
  };
  const qint64 before = player.chips;
  EXPECT_EQ(challenge(), "Win a game");
  // One game with 20,000 meets the daily challenge, worth 1000 chips at the next login. It also
  // makes the player the day's winner, which pays another 50,000 once the day is over: 1000 +
  // 50,000 = 51,000. The last login shows that neither prize is paid twice.
  countGameOfDay(server.world, player, 20'000);
  EXPECT_EQ(challenge(), "Won for today!");
  EXPECT_EQ(login()["chips"].toInt(), before + 1000);
  server.clock.step(24 * 3600 * 1000);
  EXPECT_EQ(login()["chips"].toInt(), before + 51'000) << "the daily winner gets his prize";
  EXPECT_EQ(login()["chips"].toInt(), before + 51'000);
}

TEST(Lobby, TheFirstSpinIsFreeUntilAGameWasPlayed) {
  TestServer server;
  Account& player = server.enter();
  // Reads the waiting time before it spins, so each call returns what the spin of the previous
  // call left behind.
  const auto secondsToNext = [&] {
    server.login(server.result("loginPlayer", "{'guestId':'a1b2'}"));
    const int seconds = server.result("wheelConfig")["nextFree"].toInt();
    server.result("runWheel");
    return seconds;
  };
  EXPECT_EQ(secondsToNext(), 0);
  EXPECT_EQ(secondsToNext(), 0) << "the tour starts again, with another free spin";
  player.games = 1;
  player.coins = 3;
  // The clock hasn't moved since the last spin, so the full 4 hours remain. With a game played,
  // the login no longer resets them, and the spin inside the lambda uses the last 3 coins.
  EXPECT_EQ(secondsToNext(), 4 * 3600);
  EXPECT_EQ(player.coins, 0) << "a spin costs 3 Fenniks";
  EXPECT_FALSE(server.ask("runWheel")["success"].toFlag());
}

TEST(Lobby, ConnectingFacebookKeepsTheOlderAccount) {
  TestServer server;
  const QString guest = server.enter("a1b2").id;
  const char* ann = "{'fbId':'555','name':'Ann L'}";
  // Connecting a guest to a social id that no account has yet keeps his user id and session, so
  // the running game can go on.
  const Value tied = server.result("upgradeAccount", ann);
  EXPECT_TRUE(has(tied, json("{'player':{'nick':'Ann L','chips':4000,'socials':{'fbId':'555'}}}")));
  EXPECT_EQ(tied["userId"].toText(), guest);
  EXPECT_EQ(tied["sessionId"].toText(), server.session);
  // Asks for the guest's profile as whoever is logged in at that moment: first the guest himself,
  // later a stranger.
  const auto isTold = [&] {
    const QString member = "{'id':'" + guest + "'}";
    return server.result("getFullPlayer", member)["player"].has(u"socials");
  };
  EXPECT_TRUE(isTold());
  EXPECT_EQ(server.result("loginPlayer", "{'guestId':'a1b2'}")["userId"].toText(), guest)
      << "the device may not have stored the new login yet";
  for (const auto& [method, parameters] :
       {std::pair{"setFacebookFriendsCount", "{'count':2}"}, std::pair{"loginPlayer", ann}}) {
    // The guest id is put back before each round, as either request alone must remove it. The
    // first is sent in the running session and the second logs in with the social id.
    server.world.accounts.byId(guest)->guestId = "a1b2";
    server.result(method, parameters);
    EXPECT_FALSE(server.ask("loginPlayer", "{'guestId':'a1b2'}")["success"].toFlag())
        << "the new login is stored, so the guest's id must not work any more";
  }
  // A second guest connects with a social id that is already tied. He is given the older account,
  // so the answer has the first guest's user id.
  server.enter("c3d4");
  EXPECT_FALSE(isTold()) << "a member's social id is enough to log in as him";
  EXPECT_EQ(server.result("upgradeAccount", ann)["userId"].toText(), guest);
}

TEST(Lobby, APlayerMayHaveSeveralDevices) {
  TestServer server;
  server.enter();
  const QString first = server.session;
  // Twenty further logins must not push out the first session, which is tried again at the end.
  for (int start = 0; start < 20; ++start) {
    server.login(server.result("loginPlayer", "{'guestId':'a1b2'}"));
  }
  EXPECT_TRUE(server.ask("getOptions")["success"].toFlag());
  server.session = first;
  EXPECT_TRUE(server.ask("getOptions")["success"].toFlag());
}

// Each device reports the total that it knows.
TEST(Lobby, InvitationsFromTwoDevicesAddUp) {
  TestServer server;
  const Account& ann = server.enter();
  const qint64 before = ann.chips;
  // Each device reports a total of 2 and then names two different friends. All four count at 100
  // chips each, so the second report of 2 must not be taken for a repetition of the first.
  for (const char* friends : {"{'fbIds':'1,2'}", "{'fbIds':'3,4'}"}) {
    server.result("setNumInvitationsSent", "{'number':2}");
    server.result("userSentInviteToFriend", friends);
  }
  EXPECT_EQ(ann.chips, before + 400);
}

TEST(Lobby, FriendsExchangeGiftsAndInvitationRewards) {
  TestServer server;
  const auto inbox = [&] { return server.result("getInboxMessages")["inboxMessages"]; };
  const Account& ann = server.enter();
  // "555" comes first in the list, so it is among the 50 ids that are kept, and Bob's registration
  // with it earns the reward below.
  QStringList invited{"555"};
  for (int id = 1000; id < 3000; ++id) invited += QString::number(id);
  server.result("userSentInviteToFriend", "{'fbIds':'" + invited.join(',') + "'}");
  const QString known = server.result("getUserInvitedFriends")["userInvitedFriends"].toText();
  EXPECT_EQ(known.split(',').size(), 50) << "the limit is \"maxInvitations\"";
  // The welcome is only stored here. Until `login(bob)`, requests still come from the first
  // player, whose inbox is the one checked.
  const Value bob = server.result("registerPlayerNew", "{'fbId':'555','name':'Bob'}");
  EXPECT_TRUE(has(inbox(), json("[{'type':'invitationReward','chips':100,'accepted':false,"
                                "'user':{'nick':'Bob','socials':{'fbId':'555'}}}]")));
  // The first player needs a social id, because Bob addresses his gift to one.
  server.result("upgradeAccount", "{'fbId':'777'}");
  const QString annsSession = server.session;
  server.login(bob);
  server.result("send", "{'fbIds':'777'}");
  server.login(Value::object({{"userId", ann.id}, {"sessionId", annsSession}}));
  const Value gifts = inbox();
  // The inbox now holds the invitation reward and Bob's gift. The code below reads the second
  // entry, so the test has to stop if it is absent.
  ASSERT_EQ(gifts.size(), 2);
  server.result("acceptInboxMessage", "{'ids':'" + gifts.at(1)["id"].toText() + "'}");
  QStringList everybody{"555"};
  for (int id = 1; id < 100; ++id) everybody += QString::number(id);
  server.result("send", "{'fbIds':'" + everybody.join(',') + "'}");
  EXPECT_EQ(server.result("getCurrentReceivers")["receivers"].size(), 10)
      << "the limit is \"maxGifts\"";
  // Only the message with the given id may be settled. The reward, still open, must be first in
  // the inbox.
  for (const Value& message : inbox().items()) EXPECT_FALSE(message["accepted"].toFlag());
  EXPECT_TRUE(has(inbox().at(0), json("{'type':'invitationReward'}")));
}

TEST(Lobby, KnowsItsPlayersAfterARestart) {
  const QTemporaryDir folder;
  const QString file = folder.filePath("accounts.json");
  {
    TestServer server(file);
    Account& player = server.enter();
    player.chips = 700;
    // The 50 staked chips stand for a game that never ended. On loading they are added to the 700,
    // which gives 750.
    player.staked = 50;
    server.result("setLocale", "{'locale':'th_TH'}");
  }
  {
    TestServer server(file);
    const Value welcome = server.result("loginPlayer", "{'guestId':'a1b2'}");
    EXPECT_TRUE(has(welcome, json("{'userId':'1001','locale':'th_TH','player':{'chips':750}}")))
        << "the ante of an interrupted game comes back";
  }
  // Qt reports owner and user flags separately. With the owner flags masked out, the rest must be
  // exactly read and write for the user, so the group and others have no access.
  EXPECT_EQ(QFileInfo(file).permissions() & ~QFile::Permissions(0x7000),
            QFile::ReadUser | QFile::WriteUser);
}

TEST(Lobby, DoesNotOverwriteAnotherServersPlayers) {
  const QTemporaryDir folder;
  const QString file = folder.filePath("accounts.json");
  // Held by pointer so that the first server can end while the second still runs. The second ends
  // last, and a write from it at that point would remove the first server's guest.
  auto server = std::make_unique<TestServer>(file);
  server->enter();
  {
    TestServer other(file);
    other.enter("c3d4");
    server.reset();
  }
  EXPECT_TRUE(TestServer(file).ask("loginPlayer", "{'guestId':'a1b2'}")["success"].toFlag());
}

TEST(Lobby, SetsBrokenAccountFilesAside) {
  const QTemporaryDir folder;
  // The file closes when the lambda returns, so its text is on disk before a server opens it.
  const auto write = [&](const char* name, const char* text) {
    QFile file(folder.filePath(name));
    EXPECT_TRUE(file.open(QIODevice::WriteOnly));
    file.write(text);
  };
  // The first text is cut off and can't be parsed. The second can, but it has no list of players
  // and is treated as broken too. In both cases the server starts empty, so the first guest gets
  // the id 1001.
  for (const char* damaged : {"{'players':[", "{}"}) {
    write("accounts.json", damaged);
    TestServer server(folder.filePath("accounts.json"));
    EXPECT_EQ(server.enter().id, "1001");
    EXPECT_TRUE(server.log.value(0).contains("broken"));
  }
  // The second damaged file gets a number and doesn't replace the first. The lock file remains
  // after the servers have ended.
  EXPECT_EQ(QDir(folder.path()).entryList(QDir::Files),
            QStringList({"accounts.json", "accounts.json.broken", "accounts.json.broken-2",
                         "accounts.json.lock"}));
  EXPECT_THROW(TestServer(folder.path()), platform::Error)
      << "a folder is not moved aside like a broken file";
}

TEST(Lobby, StoresAccountsDespiteConstantRequests) {
  const QTemporaryDir folder;
  TestServer server(folder.filePath("accounts.json"));
  server.enter();
  // The requests are only 100 ms apart. If each one put off the pending write anew, there would be
  // no file yet when the test looks for it, with the server still running.
  for (int i = 0; i < 5; ++i) {
    server.result("getOptions");
    server.clock.step(100);
  }
  EXPECT_TRUE(QFile::exists(folder.filePath("accounts.json")));
}

TEST(Lobby, ClampsExtremeAccountValues) {
  const Account rich = Account::fromValue(
      json("{'chips':9.3e18,'coins':-5,'experience':2147483647,'biggestWin':3000000000}"));
  // 9.3e18 is more than a signed 64-bit number holds. The limit has to be low enough that twice
  // the amount still fits, or this sum would overflow.
  EXPECT_GT(rich.chips + rich.chips, 0);
  EXPECT_EQ(rich.coins, 0);
  EXPECT_EQ(rich.biggestWin, 2147483647);
  EXPECT_EQ(rich.level(), 6554);
  // Tries both ends of a level: its first point of experience and the last one before the next
  // level. The largest 32-bit experience is still level 6554, so level 6555 starts above it, and
  // `experienceAt` needs a wider type than that.
  for (const int level : {1, 2, 3, 100, 6554}) {
    EXPECT_EQ(levelOf(experienceAt(level)), level);
    EXPECT_EQ(levelOf(experienceAt(level + 1) - 1), level);
  }
}

}  // namespace
}  // namespace localserver::test
