#include <gmock/gmock.h>

#include "localserver/Tables.h"
#include "localserver/room/ComputerPlayers.h"
#include "localserver/room/Payout.h"
#include "tests/localserver/Helpers.h"

namespace localserver::test {
namespace {

class Table {
 public:
  explicit Table(const QString& entry = "{'cubeId':'2','tableId':1}") {
    player = &house.enter();
    join(ear, entry);
  }

  void join(Ear& line, const QString& entry) {
    const Value room = house.result("enterCube", entry);
    const Value parameters = room["grs_params"].copy();
    parameters.set("roomId", room["roomId"]);
    tell(line, "JOINROOM", platform::json::write(parameters));
  }
  void tell(Ear& line, const char* name, const QString& fields = "{}") {
    const Value message = json(fields);
    message.set("template", name);
    message.set("userId", house.user);
    message.set("sessionId", house.session);
    house.rooms.hear(line, message);
  }
  void tell(const char* name, const QString& fields = "{}") { tell(ear, name, fields); }

  bool isMyTurn() const { return ear.last("turn")["player"] == Value(player->id); }
  void waitForMyTurn() {
    for (int i = 0; i < 1000 && !isMyTurn(); ++i) house.clock.step(100);
    ASSERT_TRUE(isMyTurn());
  }
  // Plays the weakest set on offer, or passes.
  void act() {
    const Value turn = ear.last("turn");
    const Value& offers = turn["combinations"];
    const Value action = Value::object({{"action", "pass"}, {"turn", turn["turn"]}});
    if (offers.size() > 0) {
      action.set("action", "play");
      action.set("cards", offers[offers.keys().first()].at(0).toText());
    }
    tell("MakeAction", platform::json::write(action));
  }
  void playToTheEnd() {
    const int games = ear.count("scores");
    for (int i = 0; i < 10000 && ear.count("scores") == games; ++i) {
      house.clock.step(100);
      if (isMyTurn()) act();
    }
    ASSERT_EQ(ear.count("scores"), games + 1);
  }

  House house;
  Account* player;
  Ear ear;
};

QStringList namesOf(const QList<Value>& messages) {
  QStringList names;
  for (const Value& message : messages) names.append(message["template"].toText());
  return names;
}

TEST(Room, AGameStartsStepByStep) {
  Table table;
  EXPECT_EQ(namesOf(table.ear.heard),
            QStringList({"definitions", "players", "onPlayerChipsChange"}));
  EXPECT_TRUE(has(table.ear.last("definitions")["combinations"].at(5),
                  json("{'id':'fullHouse','name':'Full house'}")));
  EXPECT_TRUE(has(table.ear.last("definitions"),
                  json("{'tableDefinition':{'unit':10,'ante':50,'colorIndex':1},"
                       "'autoPassDuration':3}")));
  EXPECT_EQ(table.ear.last("definitions")["cards"].at(51).toText(), "s2");
  table.ear.heard.clear();
  table.house.clock.step(1999);
  EXPECT_TRUE(table.ear.heard.isEmpty());
  table.house.clock.step(1);
  EXPECT_TRUE(has(table.ear.last("players"),
                  json("{'total':4,'players':[{'id':'1001','chips':2000},{'id':'b1','bot':true},"
                       "{'id':'b2'},{'id':'b3'}]}")));
  EXPECT_GE(table.ear.last("players")["players"].at(1)["chips"].toInt(), 1000);
  EXPECT_TRUE(has(table.ear.last("countdownStart"), json("{'duration':5}")));
  table.ear.heard.clear();
  table.house.clock.step(5000);
  EXPECT_EQ(namesOf(table.ear.heard),
            QStringList({"chatroom", "gameStart", "cards", "onPlayerChipsChange", "players",
                         "boosts", "onPlayerCoinsChange", "doubleResults"}));
  EXPECT_EQ(table.ear.last("cards")["cards"].size(), 13);
  EXPECT_EQ(table.ear.last("onPlayerChipsChange")["newValue"].toInt(), 1950);
  table.house.clock.step(1499);
  EXPECT_EQ(table.ear.count("turn"), 0) << "the cards are still on their way";
  table.house.clock.step(1);
  EXPECT_TRUE(has(table.ear.last("turn"), json("{'turn':1,'duration':15,'canPass':false}")));
}

TEST(Room, AWholeGameAndTheNextOne) {
  Table table;
  table.playToTheEnd();
  EXPECT_EQ(table.player->games, 1);
  EXPECT_EQ(table.player->staked, 0);
  const QStringList names = namesOf(table.ear.heard);
  EXPECT_LT(names.indexOf("playerWins"), names.indexOf("scores"));
  EXPECT_EQ(table.ear.last("onPlayerChipsChange")["newValue"].toInt(), table.player->chips);
  int sum = 0;
  for (const Value& score : table.ear.last("scores")["scores"].items())
    sum += score["chips"].toInt();
  EXPECT_EQ(sum, 4 * 50) << "what all have won and lost is what lay on the table";
  EXPECT_EQ(table.ear.count("phaseEnd"), 0);
  table.house.clock.step(8000);
  EXPECT_TRUE(has(table.ear.last("phaseEnd"), json("{'phase':'score'}")));
  table.playToTheEnd();
  EXPECT_EQ(table.ear.count("definitions"), 1);
}

TEST(Room, TheWinningCardsStayForAMoment) {
  Table table;
  const auto isOver = [&] { return table.player->games == 1; };
  for (int i = 0; i < 10000 && !isOver(); ++i) {
    table.house.clock.step(100);
    if (table.isMyTurn()) table.act();
  }
  ASSERT_TRUE(isOver());
  EXPECT_EQ(table.ear.last("play")["onhand"].toInt(), 0);
  const qint64 chips = table.player->chips;
  table.house.clock.step(1000);
  EXPECT_EQ(table.ear.count("playerWins") + table.ear.count("scores"), 0);
  table.house.clock.step(200);
  EXPECT_EQ(table.ear.count("scores"), 1);
  EXPECT_EQ(table.player->chips, chips) << "booked at once";
}

TEST(Room, RefusesWhatIsNotAllowed) {
  Table table;
  table.waitForMyTurn();
  const int turn = table.ear.last("turn")["turn"].toInt();
  const QString cards = table.ear.last("cards")["cards"].toText();
  const std::pair<QString, const char*> cases[] = {
      {QString("{'action':'play','cards':'c3','turn':%1}").arg(turn + 1), "NotYourTurn"},
      {QString("{'action':'play','cards':'x9','turn':%1}").arg(turn), "IllegalCards"},
      {QString("{'action':'play','turn':%1}").arg(turn), "IllegalCards"},
      {QString("{'action':'play','cards':'%2','turn':%1}").arg(turn).arg(cards), "IllegalCards"},
  };
  for (const auto& [action, error] : cases) {
    table.tell("MakeAction", action);
    EXPECT_EQ(table.ear.last("MakeAction")["errors"].toText(), error) << action.toStdString();
  }
  EXPECT_EQ(table.ear.last("turn")["turn"].toInt(), turn);
}

TEST(Room, ActsForWhoLetsHisTimeRunOut) {
  Table table;
  table.house.enter("c3d4");
  Ear other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  table.waitForMyTurn();
  const int turn = table.ear.last("turn")["turn"].toInt();
  table.house.clock.step(15900);
  EXPECT_EQ(table.ear.last("turn")["turn"].toInt(), turn);
  table.house.clock.step(100);
  EXPECT_EQ(table.ear.last("turn")["turn"].toInt(), turn + 1);
  EXPECT_TRUE(has(table.ear.last("afk"), json("{'player':'1001','afk':true}")));
  table.waitForMyTurn();
  EXPECT_EQ(table.ear.last("turn")["duration"].toInt(), 3) << "nobody waits long for him again";
  table.house.clock.step(4000);
  EXPECT_FALSE(table.isMyTurn());
  table.waitForMyTurn();
  table.tell("ping");
  EXPECT_TRUE(has(table.ear.last("afk"), json("{'player':'1001','afk':false}")));
  EXPECT_EQ(table.ear.last("turn")["duration"].toInt(), 15);
  table.house.clock.step(15900);
  EXPECT_TRUE(table.isMyTurn());
  table.house.rooms.lost(other);
  table.house.clock.step(100);
  table.waitForMyTurn();
  EXPECT_EQ(table.ear.last("turn")["duration"].toInt(), 15) << "computer players can wait";
}

TEST(Room, NobodyWaitsForWhoHasLeft) {
  Table table;
  table.house.enter("c3d4");
  Ear other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  table.waitForMyTurn();
  table.house.rooms.lost(table.ear);
  const int turn = other.last("turn")["turn"].toInt();
  table.house.clock.step(2000);
  EXPECT_EQ(other.last("turn")["turn"].toInt(), turn + 1);
}

TEST(Room, PassesAtOnceForWhoCannotPlay) {
  Table table;
  table.player->options.set("autoPass", true);
  const auto mustPass = [&] {
    const Value turn = table.ear.last("turn");
    return table.isMyTurn() && turn["canPass"].toFlag() && turn["combinations"].size() == 0;
  };
  for (int i = 0; i < 10000 && !mustPass(); ++i) {
    table.house.clock.step(100);
    if (table.isMyTurn() && !mustPass()) table.act();
  }
  ASSERT_TRUE(mustPass());
  table.house.clock.step(3000);
  EXPECT_FALSE(table.isMyTurn());
  EXPECT_EQ(table.ear.count("afk"), 0);
}

TEST(Room, SendsAwayWhoCannotPayTheNextGame) {
  Table table;
  Account& rich = table.house.enter("c3d4");
  Ear other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  table.house.clock.step(2000);
  table.player->chips = 439;
  rich.chips = 440;
  table.house.clock.step(5000);
  EXPECT_EQ(table.ear.count("gameStart"), 0);
  EXPECT_FALSE(table.ear.last("kicked")["message"].isAbsent());
  EXPECT_EQ(table.player->chips, 439);
  EXPECT_EQ(other.count("gameStart"), 1) << "he has enough, and waits for nobody";
  EXPECT_EQ(other.last("cards")["hands"].size(), 4);
  EXPECT_EQ(other.count("countdownCancel"), 0);
}

TEST(Room, AnExplodedCardSavesItsPointsUnlessItIsTheLast) {
  House house;
  Seat seat;
  seat.player = &house.enter();
  seat.boostsUsed = {"CardExplosion"};
  const Value table = tableById(house.world, 1);
  for (const auto& [cards, price] : {std::pair(1, 10), {2, 10}, {10, 90}, {13, 240}}) {
    const Game game(deal(4, cards, house.world.generator()));
    EXPECT_EQ(debtOf(seat, game, 0, table), price) << cards;
  }
}

TEST(Room, WhoIsAwayForAWholeGameIsNotDealtInAgain) {
  Table table;
  table.house.clock.step(600'000);
  EXPECT_EQ(table.ear.count("gameStart"), 1);
  EXPECT_FALSE(table.ear.last("kicked")["message"].isAbsent());
}

TEST(Room, LeavingAGameHasItsPrice) {
  Table table;
  table.waitForMyTurn();
  const int cards = table.ear.last("cards")["cards"].size();
  const int price = 10 * pointsFor(cards);
  const qint64 chips = table.player->chips;
  table.tell("leaveRoom", "{'acceptConditions':false}");
  EXPECT_TRUE(has(table.ear.last("leaveRoom"), json("{'success':false,'errors':[]}")));
  EXPECT_EQ(table.ear.last("leaveRoom")["chipsCredit"].toInt(), price);
  EXPECT_EQ(table.player->chips, chips);
  table.tell("leaveRoom", "{'acceptConditions':true}");
  EXPECT_TRUE(table.ear.last("leaveRoom")["success"].toFlag());
  EXPECT_EQ(table.player->chips, chips - price);
  table.house.clock.step(600'000);
  EXPECT_EQ(table.player->chips, chips - price) << "the result is the house's";
  EXPECT_EQ(table.player->staked, 0);
}

TEST(Room, ClosingTheGameCostsWhatLeavingDoes) {
  Table table;
  table.waitForMyTurn();
  const qint64 chips = table.player->chips;
  const int price = 10 * pointsFor(table.ear.last("cards")["cards"].size());
  table.house.rooms.closed(table.ear);
  EXPECT_EQ(table.player->chips, chips - price);
  EXPECT_EQ(table.player->staked, 0);
}

TEST(Room, WhoLosesTheConnectionKeepsHisResult) {
  Table table;
  table.waitForMyTurn();
  table.house.rooms.lost(table.ear);
  // Meanwhile the player can play elsewhere.
  Ear again;
  table.join(again, "{'cubeId':'9'}");
  table.house.clock.step(7000);
  EXPECT_EQ(again.count("gameStart"), 1);
  table.house.rooms.lost(again);
  table.house.clock.step(600'000);
  EXPECT_EQ(table.player->games, 2);
  EXPECT_EQ(table.player->staked, 0);
  EXPECT_NE(table.player->chips, 1950);
}

TEST(Room, WhoSitsDownElsewhereIsPlayedOnForIfHeCanPayForBothGames) {
  Table table("{'cubeId':'2','tableId':2}");
  table.house.clock.step(7000);
  const char* const lower = "{'cubeId':'2','tableId':1}";
  table.player->chips = 39 * 20 + 439;
  Ear refused;
  table.join(refused, lower);
  EXPECT_EQ(namesOf(refused.heard), QStringList("kicked"));
  EXPECT_EQ(table.ear.count("kicked"), 0) << "he keeps his seat";
  EXPECT_EQ(table.player->staked, 100);
  const qint64 chips = ++table.player->chips;
  Ear next;
  table.join(next, lower);
  EXPECT_EQ(table.ear.last("kicked")["message"].toText(), "You are playing on another device now.");
  EXPECT_EQ(next.last("onPlayerChipsChange")["newValue"].toInt(), chips);
  table.house.clock.step(7000);
  EXPECT_EQ(next.count("gameStart"), 1);
  EXPECT_EQ(table.player->staked, 100 + 50);
}

TEST(Room, TellsOfALevelThatAnotherGameHasBroughtMeanwhile) {
  Table table;
  table.waitForMyTurn();
  const auto isLocked = [&] { return table.ear.last("boosts")["boosts"].at(2)["locked"].toFlag(); };
  EXPECT_TRUE(isLocked());
  table.player->experience = 1600;
  table.act();
  EXPECT_FALSE(isLocked());
  table.playToTheEnd();
  EXPECT_EQ(table.ear.count("onPlayerLevelUp"), 1);
  table.player->experience = 3200;
  table.playToTheEnd();
  EXPECT_EQ(table.ear.count("onPlayerLevelUp"), 2);
  table.playToTheEnd();
  EXPECT_EQ(table.ear.count("onPlayerLevelUp"), 2);
}

TEST(Room, WhoIsCutOffIsPlayedOnFor) {
  Table table;
  table.waitForMyTurn();
  table.house.rooms.lost(table.ear);
  table.house.clock.step(600'000);
  EXPECT_GT(table.player->chips, 2000 - 440) << "he has not kept all his cards";
}

TEST(Room, WhoseLineStandsStillKeepsHisSeatUntilTheGameIsOver) {
  Table table;
  table.waitForMyTurn();
  table.ear.standsStill = true;
  const int turns = table.ear.count("turn");
  table.house.clock.step(40'000);
  EXPECT_GT(table.ear.count("turn"), turns) << "he can play on";
  table.house.clock.step(600'000);
  EXPECT_EQ(table.ear.count("scores"), 1);
  EXPECT_EQ(table.ear.count("kicked"), 1);
  EXPECT_GT(table.player->chips, 2000 - 440) << "he has not kept all his cards";
}

TEST(Room, WhoReadsAMessageBetweenTwoGamesKeepsHisSeat) {
  Table table;
  table.playToTheEnd();
  table.ear.standsStill = table.ear.comesBack = true;
  table.house.clock.step(30'000);
  EXPECT_EQ(table.ear.count("gameStart"), 2);
  EXPECT_EQ(table.ear.count("kicked"), 0);
}

TEST(Room, GuestsShareATableThatWaits) {
  Table table;
  const QString first = table.house.user;
  table.house.enter("c3d4");
  Ear other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  EXPECT_EQ(table.ear.last("players")["players"].size(), 2);
  table.tell(other, "chatroom", "{'message':' Hello '}");
  EXPECT_TRUE(has(table.ear.last("chatroom"), json("{'player':'1002','message':'Hello'}")));
  table.house.clock.step(3000);
  table.house.rooms.lost(other);
  EXPECT_EQ(table.ear.count("countdownCancel"), 1);
  table.house.clock.step(7000);
  EXPECT_EQ(table.ear.last("players")["players"].size(), 4);
  EXPECT_EQ(table.ear.count("gameStart"), 1);
}

TEST(Room, WhoChangesTheDeviceWhileATableWaitsPlaysOn) {
  Table table;
  const QString user = table.house.user;
  const QString session = table.house.session;
  table.house.enter("c3d4");
  Ear leaving;
  table.join(leaving, "{'cubeId':'2','tableId':1}");
  table.house.clock.step(2000);
  table.house.rooms.lost(leaving);
  table.house.user = user;
  table.house.session = session;
  Ear again;
  table.join(again, "{'cubeId':'2','tableId':1}");
  table.house.clock.step(7000);
  EXPECT_EQ(again.count("gameStart"), 1);
}

TEST(Room, ComputerPlayersSayWhatFitsToEachInHisLanguage) {
  House house;
  std::array<Account, 2> guests;
  std::array<Ear, 2> ears;
  guests[0].speaks = "en_US";
  guests[1].speaks = "pl_PL";
  std::vector<Seat> seats(3);
  for (const std::size_t i : {0, 1}) {
    seats[i].player = &guests[i];
    seats[i].line = &ears[i];
  }
  seats[2].computer = std::make_unique<Account>();
  seats[2].player = seats[2].computer.get();
  using Cards = std::optional<int>;
  const std::tuple<Cards, Cards, const char*> cases[] = {
      {std::nullopt, std::nullopt, "greeting"},
      {std::nullopt, 5, "greeting"},
      {0, 9, "praise"},
      {10, 9, "comfort"},
      {13, 0, "won"},
      {0, 10, "lostBadly"},
  };
  for (const auto& [guestsCards, computersCards, subject] : cases) {
    seats[0].cardsLeft = guestsCards;
    seats[1].cardsLeft = 3;
    seats[2].cardsLeft = computersCards;
    const Value texts = house.world.data("players")["smallTalk"][subject];
    QList<Value> said;
    for (Ear& ear : ears) ear.heard.clear();
    while (said.size() < texts.size()) makeSmallTalk(house.world, seats, said);
    for (const std::size_t i : {0, 1}) {
      QList<Value> heard;
      for (const Value& message : ears[i].heard) heard += message["message"];
      EXPECT_THAT(heard,
                  testing::UnorderedElementsAreArray(house.world.spoken(texts, guests[i]).items()))
          << subject;
    }
  }
}

TEST(Room, NoComputerPlayerHasTheFaceOfAnother) {
  Table table;
  table.house.enter("c3d4");
  Ear leaving;
  table.join(leaving, "{'cubeId':'2','tableId':1}");
  for (int visitor = 0; visitor < 10; ++visitor) {
    table.house.clock.step(2000);
    table.house.rooms.lost(leaving);
    table.house.enter(qPrintable(QString("visitor-%1").arg(visitor)));
    table.join(leaving, "{'cubeId':'2','tableId':1}");
    table.house.clock.step(2000);
    QStringList faces;
    for (const Value& player : table.ear.last("players")["players"].items()) {
      faces += player["avatarURL"].toText();
    }
    EXPECT_EQ(faces.size(), 4);
    EXPECT_EQ(faces.removeDuplicates(), 0) << faces.join(' ').toStdString();
  }
}

TEST(Room, TurnsAwayWhoMustNotPlay) {
  Table table;
  const char* cases[] = {
      "{'tableId':3,'unit':50}",                        // locked
      "{'tableId':77}",                                 // no such table
      "{'tableId':1,'sessionId':'made up','roomId':1}"  // no such session
  };
  for (const char* entry : cases) {
    Ear ear;
    Value message = json(entry);
    message.set("template", "JOINROOM");
    message.set("userId", table.house.user);
    if (!message.has(u"sessionId")) message.set("sessionId", table.house.session);
    table.house.rooms.hear(ear, message);
    EXPECT_EQ(namesOf(ear.heard), QStringList("kicked")) << entry;
  }
}

TEST(Room, MovesOnAfterTheGame) {
  Table table;
  table.waitForMyTurn();
  table.tell("setLeaveTableOnGameEnd", "{'value':true}");
  table.playToTheEnd();
  table.house.clock.step(8000);
  EXPECT_EQ(table.ear.count("phaseEnd"), 0);
  EXPECT_TRUE(table.ear.last("kicked")["message"].isAbsent());
}

TEST(Room, AWinOpensTheWayToHigherStakes) {
  Table table;
  for (int i = 0; i < 50 && table.ear.count("newAvailableTableDefinition") == 0; ++i) {
    table.ear.heard.clear();
    table.player->chips = 5990;
    table.playToTheEnd();
  }
  const Value next = table.ear.last("newAvailableTableDefinition")["newAvailableTableDefinition"];
  EXPECT_TRUE(has(next, json("{'id':2,'tableId':2,'cubeId':'2','unit':20}")));
  const int ended = table.ear.count("phaseEnd");
  table.house.clock.step(7000);
  EXPECT_EQ(table.ear.count("phaseEnd"), ended) << "he has time to answer";
}

TEST(Room, ANewLevelOpensATableWhoseBonusIsKept) {
  Table table("{'cubeId':'2','tableId':2}");
  const auto reachLevel = [&](int level) {
    table.player->experience = experienceAt(level) - 1;
    table.player->chips = 100 * 20 + 9900;
    table.playToTheEnd();
  };
  reachLevel(3);
  EXPECT_TRUE(has(table.ear.last("showWindows")["showWindows"],
                  json("[{'name':'UNLOCKED_BOOST'},{'name':'UNLOCKED_BOOST'},"
                       "{'name':'UNLOCKED_TABLE'}]")))
      << "all that two levels bring, but one offer of a table at a time";
  const int before = table.ear.last("onPlayerChipsChange")["newValue"].toInt();
  table.house.clock.step(5000);
  EXPECT_EQ(table.ear.last("onPlayerChipsChange")["newValue"].toInt(), before + 300)
      << "the level's own chips";
  EXPECT_EQ(table.house.result("enterLobby")["showWindows"].size(), 0) << "he knows of the table";

  // A player who misses his windows sees the next one in the lobby, and all at the next login.
  table.house.clock.step(4000);
  table.player->experience = experienceAt(5) - 1;
  table.waitForMyTurn();
  table.house.rooms.lost(table.ear);
  table.house.clock.step(600'000);
  EXPECT_TRUE(has(table.house.result("enterLobby")["showWindows"],
                  json("[{'name':'UNLOCKED_TABLE',"
                       "'params':{'newAvailableTableDefinition':{'id':4}}}]")));
  const Value windows = table.house.result("loginPlayer", "{'guestId':'a1b2'}")["showWindows"];
  ASSERT_EQ(windows.size(), 3) << "the daily bonus and both tables";
  const qint64 chips = table.player->chips;
  for (const Value& window : windows.items()) {
    const QString ticket = window["params"]["ticket"].toText(QString());
    table.house.result("commitTicket", "{'ticket':'" + ticket + "'}");
  }
  EXPECT_EQ(table.player->chips, chips + 500 + 1000);
}

TEST(Room, BoostsWorkOnceAGame) {
  Table table;
  table.player->experience = experienceAt(3);
  table.player->coins = 45;
  const auto usable = [&] { return table.ear.last("boosts")["boosts"].at(1)["active"].toFlag(); };
  const auto holdsTheTwo = [&] {
    return table.ear.last("cards")["cards"].items().contains(Value("s2"));
  };
  bool hadIt = false;
  for (int i = 0; i < 50 && !(hadIt && usable()); ++i) {
    if (i > 0) table.playToTheEnd();
    table.house.clock.step(15'000);
    hadIt = hadIt || holdsTheTwo();
    EXPECT_EQ(usable(), !holdsTheTwo()) << "who holds it need not look for it";
  }
  table.player->coins = 45;
  table.waitForMyTurn();
  table.tell("UseBoost", "{'boostId':'Show2Spade'}");
  EXPECT_TRUE(has(table.ear.last("boostEffect"), json("{'boostId':'Show2Spade'}")));
  EXPECT_FALSE(table.ear.last("boostEffect")["player"].isNone());
  table.tell("UseBoost", "{'boostId':'Show2Spade'}");
  EXPECT_EQ(table.ear.last("onPlayerCoinsChange")["newValue"].toInt(), 35);
  table.tell("UseBoost", "{'boostId':'CardExplosion'}");
  EXPECT_TRUE(has(table.ear.last("players")["players"].at(0),
                  json("{'activeBoosts':{'CardExplosion':true}}")));
  EXPECT_EQ(table.player->coins, 5);
  table.tell("UseBoost", "{'boostId':'XPmultiplier'}");
  EXPECT_EQ(table.ear.count("boostEffect"), 2) << "too few coins";
  EXPECT_TRUE(has(table.ear.last("boosts")["boosts"],
                  json("[{'id':'XPmultiplier','active':true,'locked':false,'timeLeft':0},"
                       "{'id':'Show2Spade','active':false},{'id':'CardExplosion'}]")));
}

TEST(Room, NobodyPaysForSmallerLossesInPractice) {
  for (const auto& [entry, useful] :
       {std::pair("{'cubeId':'9'}", false), {"{'cubeId':'3'}", true}}) {
    Table table(entry);
    table.player->experience = experienceAt(3);
    table.waitForMyTurn();
    table.tell("UseBoost", "{'boostId':'CardExplosion'}");
    EXPECT_EQ(table.player->coins, useful ? 20 : 50) << entry;
  }
}

}  // namespace
}  // namespace localserver::test
