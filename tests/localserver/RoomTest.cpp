/*
 * Plays whole card games against the local server's rooms and checks the messages a guest receives
 * and the chips, coins and levels in the account. A test builds a Table, which enters the server,
 * finds a room and joins it over a TestClient. Time passes when a test steps the server's clock,
 * so delays can be checked to the millisecond. Requests go in through rooms.hear, and the answers
 * and events collect in the client's received list, where tests look up the last message of a name
 * or count them. Two tests call the payout and small talk functions directly on seats built by
 * hand.
 */
#include <gmock/gmock.h>

#include "localserver/Tables.h"
#include "localserver/room/ComputerPlayers.h"
#include "localserver/room/Payout.h"
#include "tests/localserver/Helpers.h"

namespace localserver::test {
namespace {

// Seats one guest at a table and offers the moves the tests need. The default entry is the table
// with unit 10 and ante 50, on which most sums below are based.
class Table {
 public:
  explicit Table(const QString& entry = "{'cubeId':'2','tableId':1}") {
    player = &server.enter();
    join(client, entry);
  }

  // Joining takes two requests: enterCube answers with a room id and connection parameters, and
  // JOINROOM sends both back over the given line. To seat a second guest, a test first calls
  // server.enter and then join with another TestClient.
  void join(TestClient& line, const QString& entry) {
    const Value room = server.result("enterCube", entry);
    const Value parameters = room["grs_params"].copy();
    parameters.set("roomId", room["roomId"]);
    tell(line, "JOINROOM", platform::json::write(parameters));
  }
  // The message carries the server's current user and session at the time of the call. Entering
  // another guest switches them, so a test that goes back to the first guest has to restore both.
  void tell(TestClient& line, const char* name, const QString& fields = "{}") {
    const Value message = json(fields);
    message.set("template", name);
    message.set("userId", server.user);
    message.set("sessionId", server.session);
    server.rooms.hear(line, message);
  }
  void tell(const char* name, const QString& fields = "{}") { tell(client, name, fields); }

  // Goes by the newest turn message and not by the room's own state, so the answer stays the same
  // until the next one arrives.
  bool isMyTurn() const { return client.last("turn")["player"] == Value(player->id); }
  // Waits at most 100 simulated seconds, 1000 steps of 100 ms, and leaves the clock alone if it is
  // the player's turn already. A failed assertion ends only this helper, not the test that called
  // it.
  void waitForMyTurn() {
    for (int i = 0; i < 1000 && !isMyTurn(); ++i) server.clock.step(100);
    ASSERT_TRUE(isMyTurn());
  }
  // Plays the weakest set on offer, or passes.
  void act() {
    // The offers are grouped by kind of set, and the first entry of the first kind is taken.
    // Without offers the action stays a pass. The turn number is sent back because the room
    // refuses a move that names another turn.
    const Value turn = client.last("turn");
    const Value& offers = turn["combinations"];
    const Value action = Value::object({{"action", "pass"}, {"turn", turn["turn"]}});
    if (offers.size() > 0) {
      action.set("action", "play");
      action.set("cards", offers[offers.keys().first()].at(0).toText());
    }
    tell("MakeAction", platform::json::write(action));
  }
  void playToTheEnd() {
    // Counted before the loop, so that the scores of earlier games do not end it. One game gets up
    // to 1000 simulated seconds.
    const int games = client.count("scores");
    for (int i = 0; i < 10000 && client.count("scores") == games; ++i) {
      server.clock.step(100);
      if (isMyTurn()) act();
    }
    ASSERT_EQ(client.count("scores"), games + 1);
  }

  TestServer server;
  // Belongs to the server. Tests write chips, coins and experience straight into the account to
  // set up a case without playing for them.
  Account* player;
  TestClient client;
};

QStringList namesOf(const QList<Value>& messages) {
  QStringList names;
  for (const Value& message : messages) names.append(message["template"].toText());
  return names;
}

// Joining brings the first three messages, computer players fill the empty seats after 2 seconds,
// the countdown takes 5 more, and the first turn comes 1.5 seconds after the deal. Stepping 1999
// and then 1, and later 1499 and then 1, pins down both delays exactly.
TEST(Room, AGameStartsWithAllMessagesInOrder) {
  Table table;
  EXPECT_EQ(namesOf(table.client.received),
            QStringList({"definitions", "players", "onPlayerChipsChange"}));
  EXPECT_TRUE(has(table.client.last("definitions")["combinations"].at(5),
                  json("{'id':'fullHouse','name':'Full house'}")));
  EXPECT_TRUE(has(table.client.last("definitions"),
                  json("{'tableDefinition':{'unit':10,'ante':50,'colorIndex':1},"
                       "'autoPassDuration':3}")));
  EXPECT_EQ(table.client.last("definitions")["cards"].at(51).toText(), "s2");
  table.client.received.clear();
  table.server.clock.step(1999);
  EXPECT_TRUE(table.client.received.isEmpty());
  table.server.clock.step(1);
  EXPECT_TRUE(has(table.client.last("players"),
                  json("{'total':4,'players':[{'id':'1001','chips':2000},{'id':'b1','bot':true},"
                       "{'id':'b2'},{'id':'b3'}]}")));
  EXPECT_GE(table.client.last("players")["players"].at(1)["chips"].toInt(), 1000);
  EXPECT_TRUE(has(table.client.last("countdownStart"), json("{'duration':5}")));
  table.client.received.clear();
  table.server.clock.step(5000);
  EXPECT_EQ(namesOf(table.client.received),
            QStringList({"chatroom", "gameStart", "cards", "onPlayerChipsChange", "players",
                         "boosts", "onPlayerCoinsChange", "doubleResults"}));
  EXPECT_EQ(table.client.last("cards")["cards"].size(), 13);
  // The ante is taken as the game starts: 2000 - 50 = 1950.
  EXPECT_EQ(table.client.last("onPlayerChipsChange")["newValue"].toInt(), 1950);
  table.server.clock.step(1499);
  EXPECT_EQ(table.client.count("turn"), 0) << "nobody has a turn while the cards are dealt";
  table.server.clock.step(1);
  EXPECT_TRUE(has(table.client.last("turn"), json("{'turn':1,'duration':15,'canPass':false}")));
}

TEST(Room, PlaysAGameAndStartsTheNext) {
  Table table;
  table.playToTheEnd();
  EXPECT_EQ(table.player->games, 1);
  EXPECT_EQ(table.player->staked, 0);
  const QStringList names = namesOf(table.client.received);
  EXPECT_LT(names.indexOf("playerWins"), names.indexOf("scores"));
  EXPECT_EQ(table.client.last("onPlayerChipsChange")["newValue"].toInt(), table.player->chips);
  // The points won and lost cancel each other out, so only the pot remains in the sum: the antes
  // left the accounts at the start and come back with the result.
  int sum = 0;
  for (const Value& score : table.client.last("scores")["scores"].items())
    sum += score["chips"].toInt();
  EXPECT_EQ(sum, 4 * 50) << "all results together are the four antes";
  EXPECT_EQ(table.client.count("phaseEnd"), 0);
  table.server.clock.step(8000);
  EXPECT_TRUE(has(table.client.last("phaseEnd"), json("{'phase':'score'}")));
  table.playToTheEnd();
  // The definitions belong to joining, so a second game at the same table must not send them
  // again.
  EXPECT_EQ(table.client.count("definitions"), 1);
}

TEST(Room, ShowsTheLastCardsBeforeTheResult) {
  Table table;
  // Asks the account and not the client, because the game is booked with the last play while the
  // messages about the result are still held back. The loop has to stop in between.
  const auto isOver = [&] { return table.player->games == 1; };
  for (int i = 0; i < 10000 && !isOver(); ++i) {
    table.server.clock.step(100);
    if (table.isMyTurn()) table.act();
  }
  ASSERT_TRUE(isOver());
  EXPECT_EQ(table.client.last("play")["onhand"].toInt(), 0);
  const qint64 chips = table.player->chips;
  // The last play may fall inside a 100 ms step, so its exact time is unknown. The test therefore
  // brackets the delay: nothing after 1000 ms, the scores after 200 more.
  table.server.clock.step(1000);
  EXPECT_EQ(table.client.count("playerWins") + table.client.count("scores"), 0);
  table.server.clock.step(200);
  EXPECT_EQ(table.client.count("scores"), 1);
  EXPECT_EQ(table.player->chips, chips) << "the result was booked at the last play";
}

TEST(Room, RejectsIllegalMoves) {
  Table table;
  table.waitForMyTurn();
  const int turn = table.client.last("turn")["turn"].toInt();
  const QString cards = table.client.last("cards")["cards"].toText();
  // The first case names the wrong turn and expects NotYourTurn whether or not the player holds
  // c3, so the turn is checked before the cards. The others are an unknown card, no cards at all,
  // and the whole hand, which is not a set. In the last one, arg fills the lowest marker first, so
  // the turn goes to %1 and the cards to %2.
  const std::pair<QString, const char*> cases[] = {
      {QString("{'action':'play','cards':'c3','turn':%1}").arg(turn + 1), "NotYourTurn"},
      {QString("{'action':'play','cards':'x9','turn':%1}").arg(turn), "IllegalCards"},
      {QString("{'action':'play','turn':%1}").arg(turn), "IllegalCards"},
      {QString("{'action':'play','cards':'%2','turn':%1}").arg(turn).arg(cards), "IllegalCards"},
  };
  for (const auto& [action, error] : cases) {
    table.tell("MakeAction", action);
    EXPECT_EQ(table.client.last("MakeAction")["errors"].toText(), error) << action.toStdString();
  }
  // A refused move must not use up the turn.
  EXPECT_EQ(table.client.last("turn")["turn"].toInt(), turn);
}

TEST(Room, PlaysForAPlayerWhoseTimeIsUp) {
  Table table;
  table.server.enter("c3d4");
  // The second guest matters here: turns are cut short only while another guest has to wait, as
  // the end of the test shows.
  TestClient other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  table.waitForMyTurn();
  const int turn = table.client.last("turn")["turn"].toInt();
  // A turn of 15 seconds is played by the room after 16, so a late answer has one second of grace.
  // The short turn of 3 seconds likewise ends within 4.
  table.server.clock.step(15900);
  EXPECT_EQ(table.client.last("turn")["turn"].toInt(), turn);
  table.server.clock.step(100);
  EXPECT_EQ(table.client.last("turn")["turn"].toInt(), turn + 1);
  EXPECT_TRUE(has(table.client.last("afk"), json("{'player':'1001','afk':true}")));
  table.waitForMyTurn();
  EXPECT_EQ(table.client.last("turn")["duration"].toInt(), 3)
      << "the turn after a missed one is short";
  table.server.clock.step(4000);
  EXPECT_FALSE(table.isMyTurn());
  table.waitForMyTurn();
  // Any sign of life ends the absence. The turn in progress is announced again with the full 15
  // seconds, and the clock starts afresh: 15.9 seconds later it is still the player's turn.
  table.tell("ping");
  EXPECT_TRUE(has(table.client.last("afk"), json("{'player':'1001','afk':false}")));
  EXPECT_EQ(table.client.last("turn")["duration"].toInt(), 15);
  table.server.clock.step(15900);
  EXPECT_TRUE(table.isMyTurn());
  // The next 100 ms complete the 16 seconds, so the player misses this turn too. With the other
  // guest gone, the following turn is long all the same.
  table.server.rooms.lost(other);
  table.server.clock.step(100);
  table.waitForMyTurn();
  EXPECT_EQ(table.client.last("turn")["duration"].toInt(), 15)
      << "turns stay long if no other guest waits";
}

TEST(Room, DoesNotWaitForADisconnectedPlayer) {
  Table table;
  table.server.enter("c3d4");
  TestClient other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  table.waitForMyTurn();
  table.server.rooms.lost(table.client);
  // Read from the other guest's messages, since the first line is cut. Two seconds are enough for
  // the room to move for the absent player, and too few for the next one to move as well.
  const int turn = other.last("turn")["turn"].toInt();
  table.server.clock.step(2000);
  EXPECT_EQ(other.last("turn")["turn"].toInt(), turn + 1);
}

TEST(Room, AutoPassesForAPlayerWhoCannotPlay) {
  Table table;
  table.player->options.set("autoPass", true);
  // True if the player may pass and has nothing to play. The loop acts on other turns but leaves
  // such a turn alone, so that the room has to pass.
  const auto mustPass = [&] {
    const Value turn = table.client.last("turn");
    return table.isMyTurn() && turn["canPass"].toFlag() && turn["combinations"].size() == 0;
  };
  for (int i = 0; i < 10000 && !mustPass(); ++i) {
    table.server.clock.step(100);
    if (table.isMyTurn() && !mustPass()) table.act();
  }
  ASSERT_TRUE(mustPass());
  // These are the 3 seconds of autoPassDuration. Such a pass does not count as a missed turn,
  // hence no afk message.
  table.server.clock.step(3000);
  EXPECT_FALSE(table.isMyTurn());
  EXPECT_EQ(table.client.count("afk"), 0);
}

TEST(Room, RemovesAPlayerWhoCannotPay) {
  Table table;
  Account& rich = table.server.enter("c3d4");
  TestClient other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  table.server.clock.step(2000);
  // The check comes when the countdown ends, so the chips are changed after it has begun. A player
  // needs the ante and the largest possible loss, 50 + 39 * 10 = 440, and 439 is one too few. No
  // ante is taken from the player who is removed.
  table.player->chips = 439;
  rich.chips = 440;
  table.server.clock.step(5000);
  EXPECT_EQ(table.client.count("gameStart"), 0);
  EXPECT_FALSE(table.client.last("kicked")["message"].isAbsent());
  EXPECT_EQ(table.player->chips, 439);
  EXPECT_EQ(other.count("gameStart"), 1) << "the guest who has enough chips can play at once";
  // The free seat is filled at once, so the game still has four hands and the countdown does not
  // start over.
  EXPECT_EQ(other.last("cards")["hands"].size(), 4);
  EXPECT_EQ(other.count("countdownCancel"), 0);
}

// The boost takes one card off the count before the points are worked out, but never the last one.
// With unit 10, a hand of 13 counts as 12 cards, 24 points and 240 chips instead of 390, while a
// hand of 1 still costs 10.
TEST(Room, CardExplosionSavesOneCardExceptTheLast) {
  TestServer server;
  Seat seat;
  seat.player = &server.enter();
  seat.boostsUsed = {"CardExplosion"};
  const Value table = tableById(server.world, 1);
  // The first pair is spelled out because the compiler takes the element type from it; the bare
  // braces that follow give it none.
  for (const auto& [cards, price] : {std::pair(1, 10), {2, 10}, {10, 90}, {13, 240}}) {
    const Game game(deal(4, cards, server.world.generator()));
    EXPECT_EQ(debtOf(seat, game, 0, table), price) << cards;
  }
}

TEST(Room, RemovesAPlayerWhoMissedAWholeGame) {
  Table table;
  // Ten simulated minutes without a move: the room plays the first game to its end, then removes
  // the player and gives a reason, so no second game starts with him.
  table.server.clock.step(600'000);
  EXPECT_EQ(table.client.count("gameStart"), 1);
  EXPECT_FALSE(table.client.last("kicked")["message"].isAbsent());
}

TEST(Room, LeavingDuringAGameCostsChips) {
  Table table;
  table.waitForMyTurn();
  const int cards = table.client.last("cards")["cards"].size();
  // It is the player's first turn, so all 13 cards are still in the hand: 10 * 39 = 390 chips on
  // top of the ante already paid.
  const int price = 10 * pointsFor(cards);
  const qint64 chips = table.player->chips;
  // Without consent the request only names the price. No chips move until it is repeated with
  // acceptConditions set to true.
  table.tell("leaveRoom", "{'acceptConditions':false}");
  EXPECT_TRUE(has(table.client.last("leaveRoom"), json("{'success':false,'errors':[]}")));
  EXPECT_EQ(table.client.last("leaveRoom")["chipsCredit"].toInt(), price);
  EXPECT_EQ(table.player->chips, chips);
  table.tell("leaveRoom", "{'acceptConditions':true}");
  EXPECT_TRUE(table.client.last("leaveRoom")["success"].toFlag());
  EXPECT_EQ(table.player->chips, chips - price);
  table.server.clock.step(600'000);
  EXPECT_EQ(table.player->chips, chips - price)
      << "a player who has left has no part in the result";
  EXPECT_EQ(table.player->staked, 0);
}

TEST(Room, ClosingTheGameCostsAsMuchAsLeaving) {
  Table table;
  table.waitForMyTurn();
  const qint64 chips = table.player->chips;
  const int price = 10 * pointsFor(table.client.last("cards")["cards"].size());
  // Closing gives no chance to ask, so the price is charged at once. A call to lost, by contrast,
  // keeps the seat and lets the room play on.
  table.server.rooms.closed(table.client);
  EXPECT_EQ(table.player->chips, chips - price);
  EXPECT_EQ(table.player->staked, 0);
}

TEST(Room, ADisconnectedPlayerStillGetsTheResult) {
  Table table;
  table.waitForMyTurn();
  table.server.rooms.lost(table.client);
  // Meanwhile the player can play elsewhere.
  TestClient again;
  table.join(again, "{'cubeId':'9'}");
  // Covers the 2 seconds until the seats are filled and the countdown of 5, so the second game
  // runs while the first is still going on.
  table.server.clock.step(7000);
  EXPECT_EQ(again.count("gameStart"), 1);
  table.server.rooms.lost(again);
  table.server.clock.step(600'000);
  EXPECT_EQ(table.player->games, 2);
  EXPECT_EQ(table.player->staked, 0);
  // 1950 is what the first ante left, so a different amount shows that a result has been booked.
  EXPECT_NE(table.player->chips, 1950);
}

TEST(Room, JoiningASecondTableRequiresChipsForBoth) {
  Table table("{'cubeId':'2','tableId':2}");
  table.server.clock.step(7000);
  const char* const lower = "{'cubeId':'2','tableId':1}";
  // The running game at unit 20 may still cost 39 * 20 = 780 chips, and the lower table asks for
  // 440, which makes 1220. The player gets 1219 and is refused. One chip more, added below, is
  // enough.
  table.player->chips = 39 * 20 + 439;
  TestClient refused;
  table.join(refused, lower);
  EXPECT_EQ(namesOf(refused.received), QStringList("kicked"));
  EXPECT_EQ(table.client.count("kicked"), 0) << "the player keeps his first seat";
  EXPECT_EQ(table.player->staked, 100);
  const qint64 chips = ++table.player->chips;
  TestClient next;
  table.join(next, lower);
  // Only a successful join drops the old line. The first game still goes on without it, so the
  // antes of both tables are staked at the end.
  EXPECT_EQ(table.client.last("kicked")["message"].toText(),
            "You are playing on another device now.");
  EXPECT_EQ(next.last("onPlayerChipsChange")["newValue"].toInt(), chips);
  table.server.clock.step(7000);
  EXPECT_EQ(next.count("gameStart"), 1);
  EXPECT_EQ(table.player->staked, 100 + 50);
}

TEST(Room, ReportsLevelsGainedInAnotherGame) {
  Table table;
  table.waitForMyTurn();
  const auto isLocked = [&] {
    return table.client.last("boosts")["boosts"].at(2)["locked"].toFlag();
  };
  EXPECT_TRUE(isLocked());
  // Stands in for experience won at another table. The room notices it at the player's next move
  // and sends the boosts again, unlocked.
  table.player->experience = 1600;
  table.act();
  EXPECT_FALSE(isLocked());
  table.playToTheEnd();
  EXPECT_EQ(table.client.count("onPlayerLevelUp"), 1);
  table.player->experience = 3200;
  table.playToTheEnd();
  EXPECT_EQ(table.client.count("onPlayerLevelUp"), 2);
  // A game without a new level must not repeat the announcement.
  table.playToTheEnd();
  EXPECT_EQ(table.client.count("onPlayerLevelUp"), 2);
}

TEST(Room, PlaysForADisconnectedPlayer) {
  Table table;
  table.waitForMyTurn();
  table.server.rooms.lost(table.client);
  table.server.clock.step(600'000);
  // 440 is the ante plus the price of a full hand of 13 cards. Any smaller loss means that cards
  // have been played.
  EXPECT_GT(table.player->chips, 2000 - 440) << "the room has played some of the player's cards";
}

TEST(Room, RemovesAnUnresponsivePlayerOnlyAfterTheGame) {
  Table table;
  table.waitForMyTurn();
  table.client.isSilent = true;
  const int turns = table.client.count("turn");
  // Long enough for the silence to be noticed, yet the turns must keep coming. The single kicked
  // message is expected only once the game has its scores.
  table.server.clock.step(40'000);
  EXPECT_GT(table.client.count("turn"), turns) << "the game goes on, and the player is told";
  table.server.clock.step(600'000);
  EXPECT_EQ(table.client.count("scores"), 1);
  EXPECT_EQ(table.client.count("kicked"), 1);
  EXPECT_GT(table.player->chips, 2000 - 440) << "the room has played some of the player's cards";
}

TEST(Room, ABriefSilenceBetweenGamesKeepsTheSeat) {
  Table table;
  table.playToTheEnd();
  table.client.isSilent = table.client.returnsSoon = true;
  // Covers the rest of the result phase and the start of the next game, which must find the player
  // still seated.
  table.server.clock.step(30'000);
  EXPECT_EQ(table.client.count("gameStart"), 2);
  EXPECT_EQ(table.client.count("kicked"), 0);
}

TEST(Room, GuestsShareAWaitingTable) {
  Table table;
  const QString first = table.server.user;
  table.server.enter("c3d4");
  TestClient other;
  table.join(other, "{'cubeId':'2','tableId':1}");
  // Both guests sit alone at first, because computer players join only after 2 seconds.
  EXPECT_EQ(table.client.last("players")["players"].size(), 2);
  table.tell(other, "chatroom", "{'message':' Hello '}");
  EXPECT_TRUE(has(table.client.last("chatroom"), json("{'player':'1002','message':'Hello'}")));
  // By now the seats are full and the countdown has run for a second. Losing a guest cancels it,
  // and 7 seconds are enough to fill the seat and count down again.
  table.server.clock.step(3000);
  table.server.rooms.lost(other);
  EXPECT_EQ(table.client.count("countdownCancel"), 1);
  table.server.clock.step(7000);
  EXPECT_EQ(table.client.last("players")["players"].size(), 4);
  EXPECT_EQ(table.client.count("gameStart"), 1);
}

TEST(Room, ChangingDevicesBeforeTheStartKeepsTheSeat) {
  Table table;
  const QString user = table.server.user;
  const QString session = table.server.session;
  table.server.enter("c3d4");
  TestClient leaving;
  table.join(leaving, "{'cubeId':'2','tableId':1}");
  table.server.clock.step(2000);
  table.server.rooms.lost(leaving);
  // Entering the second guest replaced the current user and session. Putting them back lets the
  // next join come from the first player over a new line.
  table.server.user = user;
  table.server.session = session;
  TestClient again;
  table.join(again, "{'cubeId':'2','tableId':1}");
  table.server.clock.step(7000);
  EXPECT_EQ(again.count("gameStart"), 1);
}

TEST(Room, ComputerPlayersChatInEachGuestsLanguage) {
  TestServer server;
  std::array<Account, 2> guests;
  std::array<TestClient, 2> clients;
  guests[0].speaks = "en_US";
  guests[1].speaks = "pl_PL";
  // Two guests and one computer player. That seat owns its account through computer, and player
  // points to the same account, as it does for the guests.
  std::vector<Seat> seats(3);
  for (const std::size_t i : {0, 1}) {
    seats[i].player = &guests[i];
    seats[i].line = &clients[i];
  }
  seats[2].computer = std::make_unique<Account>();
  seats[2].player = seats[2].computer.get();
  using Cards = std::optional<int>;
  // The cards left of the first guest and of the computer player decide the subject; the second
  // guest keeps 3 throughout. No count means no finished game, hence a greeting. When the guest
  // has won, a computer player with 9 cards gives praise, while one with 10 talks of its own bad
  // defeat.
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
    const Value texts = server.world.data("players")["smallTalk"][subject];
    // Remembers what has been said, so that no text is used twice. The loop goes on until the
    // subject has run out of texts, and each guest must then have heard the full list in his own
    // language, in any order.
    QList<Value> said;
    for (TestClient& client : clients) client.received.clear();
    while (said.size() < texts.size()) makeSmallTalk(server.world, seats, said);
    for (const std::size_t i : {0, 1}) {
      QList<Value> heard;
      for (const Value& message : clients[i].received) heard += message["message"];
      EXPECT_THAT(heard,
                  testing::UnorderedElementsAreArray(server.world.spoken(texts, guests[i]).items()))
          << subject;
    }
  }
}

TEST(Room, AllPlayersHaveDifferentAvatars) {
  Table table;
  table.server.enter("c3d4");
  TestClient leaving;
  table.join(leaving, "{'cubeId':'2','tableId':1}");
  // Each visitor stays 4 seconds at most, less than the wait and the countdown together, so no
  // game starts and the seats are filled again and again. The first player stays and sees each new
  // set of faces.
  for (int visitor = 0; visitor < 10; ++visitor) {
    table.server.clock.step(2000);
    table.server.rooms.lost(leaving);
    table.server.enter(qPrintable(QString("visitor-%1").arg(visitor)));
    table.join(leaving, "{'cubeId':'2','tableId':1}");
    table.server.clock.step(2000);
    QStringList faces;
    for (const Value& player : table.client.last("players")["players"].items()) {
      faces += player["avatarURL"].toText();
    }
    EXPECT_EQ(faces.size(), 4);
    EXPECT_EQ(faces.removeDuplicates(), 0) << faces.join(' ').toStdString();
  }
}

TEST(Room, RejectsInvalidJoinRequests) {
  Table table;
  const char* cases[] = {
      "{'tableId':3,'unit':50}",                        // locked
      "{'tableId':77}",                                 // no such table
      "{'tableId':1,'sessionId':'made up','roomId':1}"  // no such session
  };
  for (const char* entry : cases) {
    TestClient client;
    Value message = json(entry);
    message.set("template", "JOINROOM");
    // Built by hand because tell would overwrite the made-up session of the last case.
    message.set("userId", table.server.user);
    if (!message.has(u"sessionId")) message.set("sessionId", table.server.session);
    table.server.rooms.hear(client, message);
    EXPECT_EQ(namesOf(client.received), QStringList("kicked")) << entry;
  }
}

TEST(Room, APlayerMayAskToLeaveAfterTheGame) {
  Table table;
  table.waitForMyTurn();
  table.tell("setLeaveTableOnGameEnd", "{'value':true}");
  table.playToTheEnd();
  table.server.clock.step(8000);
  EXPECT_EQ(table.client.count("phaseEnd"), 0);
  // The player asked for this himself, so unlike the other removals it comes without a message.
  EXPECT_TRUE(table.client.last("kicked")["message"].isAbsent());
}

TEST(Room, OffersAHigherTableAfterAWin) {
  Table table;
  // The offer needs a win, which the simple play of act cannot promise, so up to 50 games are
  // tried. The chips are reset before each one, so that earlier results do not add up.
  for (int i = 0; i < 50 && table.client.count("newAvailableTableDefinition") == 0; ++i) {
    table.client.received.clear();
    table.player->chips = 5990;
    table.playToTheEnd();
  }
  const Value next =
      table.client.last("newAvailableTableDefinition")["newAvailableTableDefinition"];
  EXPECT_TRUE(has(next, json("{'id':2,'tableId':2,'cubeId':'2','unit':20}")));
  // The list was cleared before the last game, so it may already hold the phaseEnd that led into
  // that game. Only a further one would be wrong.
  const int ended = table.client.count("phaseEnd");
  table.server.clock.step(7000);
  EXPECT_EQ(table.client.count("phaseEnd"), ended)
      << "the next game waits for an answer to the offer";
}

TEST(Room, ANewLevelUnlocksATableAndItsBonus) {
  Table table("{'cubeId':'2','tableId':2}");
  // One point short of the level, so that the experience from a single game is enough to reach it.
  const auto reachLevel = [&](int level) {
    table.player->experience = experienceAt(level) - 1;
    table.player->chips = 100 * 20 + 9900;
    table.playToTheEnd();
  };
  reachLevel(3);
  EXPECT_TRUE(has(table.client.last("showWindows")["showWindows"],
                  json("[{'name':'UNLOCKED_BOOST'},{'name':'UNLOCKED_BOOST'},"
                       "{'name':'UNLOCKED_TABLE'}]")))
      << "two levels bring two boosts and a table; no other table is offered";
  const int before = table.client.last("onPlayerChipsChange")["newValue"].toInt();
  table.server.clock.step(5000);
  EXPECT_EQ(table.client.last("onPlayerChipsChange")["newValue"].toInt(), before + 300)
      << "the chips for the new level come later";
  const auto inLobby = [&] { return table.server.result("enterLobby")["showWindows"]; };
  EXPECT_TRUE(has(inLobby(), json("[{'name':'UNLOCKED_TABLE'}]")))
      << "the room's message may have been lost";

  // A player who was cut off sees his windows in the lobby and at the next login.
  table.server.clock.step(4000);
  table.player->experience = experienceAt(5) - 1;
  table.waitForMyTurn();
  table.server.rooms.lost(table.client);
  table.server.clock.step(600'000);
  // The window for the first table is still there beside the new one, because its ticket has not
  // been committed. Committing the tickets below pays the chips and empties the list.
  EXPECT_EQ(inLobby().size(), 2);
  const Value windows = table.server.result("loginPlayer", "{'guestId':'a1b2'}")["showWindows"];
  ASSERT_EQ(windows.size(), 3) << "the daily bonus and both tables";
  const qint64 chips = table.player->chips;
  for (const Value& window : windows.items()) {
    const QString ticket = window["params"]["ticket"].toText(QString());
    table.server.result("commitTicket", "{'ticket':'" + ticket + "'}");
  }
  EXPECT_EQ(table.player->chips, chips + 500 + 1000);
  EXPECT_EQ(inLobby().size(), 0);
}

TEST(Room, BoostsWorkOnceAGame) {
  Table table;
  table.player->experience = experienceAt(3);
  table.player->coins = 45;
  const auto usable = [&] {
    return table.client.last("boosts")["boosts"].at(1)["active"].toFlag();
  };
  const auto holdsTheTwo = [&] {
    return table.client.last("cards")["cards"].items().contains(Value("s2"));
  };
  bool hadIt = false;
  // Plays on until the player has held the two of spades at least once and now has a hand without
  // it, so both answers of usable are checked. The 15 seconds lead into the next deal.
  for (int i = 0; i < 50 && !(hadIt && usable()); ++i) {
    if (i > 0) table.playToTheEnd();
    table.server.clock.step(15'000);
    hadIt = hadIt || holdsTheTwo();
    EXPECT_EQ(usable(), !holdsTheTwo())
        << "the boost is useless to the player who has the two of spades";
  }
  // Set again because the games before may have changed the coins. Show2Spade costs 10 and leaves
  // 35, using it twice costs nothing more, and CardExplosion costs 30 and leaves 5.
  table.player->coins = 45;
  table.waitForMyTurn();
  table.tell("UseBoost", "{'boostId':'Show2Spade'}");
  EXPECT_TRUE(has(table.client.last("boostEffect"), json("{'boostId':'Show2Spade'}")));
  EXPECT_FALSE(table.client.last("boostEffect")["player"].isNone());
  table.tell("UseBoost", "{'boostId':'Show2Spade'}");
  EXPECT_EQ(table.client.last("onPlayerCoinsChange")["newValue"].toInt(), 35);
  table.tell("UseBoost", "{'boostId':'CardExplosion'}");
  EXPECT_TRUE(has(table.client.last("players")["players"].at(0),
                  json("{'activeBoosts':{'CardExplosion':true}}")));
  EXPECT_EQ(table.player->coins, 5);
  table.tell("UseBoost", "{'boostId':'XPmultiplier'}");
  EXPECT_EQ(table.client.count("boostEffect"), 2)
      << "the player has too few Fenniks for a third boost";
  // A used boost is no longer active, but one the player merely cannot afford still is.
  EXPECT_TRUE(has(table.client.last("boosts")["boosts"],
                  json("[{'id':'XPmultiplier','active':true,'locked':false,'timeLeft':0},"
                       "{'id':'Show2Spade','active':false},{'id':'CardExplosion'}]")));
}

TEST(Room, PracticeTablesSellNoCardExplosion) {
  for (const auto& [entry, useful] :
       {std::pair("{'cubeId':'9'}", false), {"{'cubeId':'3'}", true}}) {
    Table table(entry);
    table.player->experience = experienceAt(3);
    table.waitForMyTurn();
    table.tell("UseBoost", "{'boostId':'CardExplosion'}");
    // The boost costs 30 of the 50 coins where a loss costs chips. At the practice table the
    // request is ignored and all 50 remain.
    EXPECT_EQ(table.player->coins, useful ? 20 : 50) << entry;
  }
}

}  // namespace
}  // namespace localserver::test
