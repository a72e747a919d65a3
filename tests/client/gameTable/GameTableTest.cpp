/*
 * Tests the game table's model in two ways. The online tests join a room on the local server, play
 * by themselves, and inject connection faults; the scripted tests feed the model fixed room
 * messages and read its state after each. Results are judged by the notifications heard, the log
 * lines, and the server's own account of the player. join() starts a new table and resets the
 * counts, so a count refers to what happened since the last join.
 */
#include <QDir>

#include "client/gameTable/BoostEffects.h"
#include "client/gameTable/GameTableModule.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/gameTable/LocalSockets.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "platform/Json.h"
#include "tests/client/OnlineRun.h"

namespace der2::test {
namespace {

using gameTable::GameRoomVO;
using gameTable::GameTableProxy;
using gameTable::PlayerState;

// The messages of a short game. Some tests send them to the model; another checks that a real room
// sends messages of the same form.
const char* const kGame[] = {
    R"({"template":"definitions","cards":["c3","s3","d4","c2","s2"],"tableDefinition":{"unit":10,
        "ante":50,"colorIndex":1,"backgroundPath":"felt.jpg","color":"#104020"},
        "autoPassDuration":3,"frozenChips":0,"combinations":[{"id":"single","name":"Single"}]})",
    R"({"template":"players","total":3,"players":[{"id":"b1","nick":"Bo","chips":900},
        {"id":"1001","nick":"Ann","chips":2000},{"id":"b2","nick":"Cy","chips":700}]})",
    R"({"template":"countdownStart","duration":5})",
    R"({"template":"gameStart"})",
    R"({"template":"cards","cards":["s2","c3"],"hands":[{"player":"1001","cards":2},
        {"player":"b1","cards":2},{"player":"b2","cards":1}]})",
    R"({"template":"boosts","boosts":[{"id":"B5","name":"","description":"","coins":1,
        "unlockCoins":2,"level":5,"active":false,"timeLeft":0,"locked":true,"assetName":"a.png"},
        {"id":"B1","level":1}]})",
    R"({"template":"turn","turn":1,"player":"1001","duration":15,"canPass":false,
        "combinations":{"single":[["c3"],["s2"]]}})",
    R"({"template":"play","player":"1001","cards":["c3"],"onhand":1,"autoPlay":false})",
    R"({"template":"pass","player":"b1"})",
    R"({"template":"clearTable"})",
    R"({"template":"playerWins","player":"1001"})",
    R"({"template":"scores","scores":[{"player":"b1","scores":-2,"chips":-20,"place":3},
        {"player":"1001","scores":3,"chips":180,"place":1},
        {"player":"b2","scores":-1,"chips":-10,"place":2}]})",
    R"({"template":"phaseEnd","phase":"score"})"};

// The client's messages, with their fields in any order.
const char* const kRequests[] = {
    R"({"template":"testConnection","userId":"1001","sessionId":"S1"})",
    R"({"template":"JOINROOM","unit":10,"tableId":1,"roomId":"room-1","userId":"1001","sessionId":"S1"})",
    R"({"template":"MakeAction","action":"play","cards":"c3","turn":1,"userId":"1001","sessionId":"S1"})",
    R"({"template":"MakeAction","action":"pass","turn":2,"userId":"1001","sessionId":"S1"})"};

// Whether the message has the form's fields with the same types. It may have more.
bool hasForm(const Value& message, const Value& form) {
  // An absent field has another kind than the one in the form, so it fails here as well.
  if (message.kind() != form.kind()) return false;
  if (form.isList()) {
    // The first element stands for the whole list. An empty list in the form accepts any list,
    // while a filled one needs at least one element: [2] fits [1], but [] does not.
    return form.size() == 0 || (message.size() > 0 && hasForm(message.at(0), form.at(0)));
  }
  for (const QString& key : form.keys()) {
    if (!hasForm(message[key], form[key])) return false;
  }
  return true;
}

class GameTable : public OnlineRun {
 protected:
  // The module must be on the stage first, since the facade's proxy is looked up right after it.
  GameTable() {
    stage.addChild(make<gameTable::GameTableModule>(router));
    table = platform::Facade::getInstance("GameTable/GameTable0")
                ->retrieveProxy<GameTableProxy>(GameTableProxy::NAME);
  }

  void join() {
    // The room sends away players with too few chips.
    account().chips = 2000;
    // Counts must start at zero for the new table, and its turn numbers may repeat those of the
    // last one, which would make act() skip a move.
    heard.clear();
    acted_ = 0;
    table->joinRoom(
        GameRoomVO::fromObject(ask("enterCube", Value::object({{"cubeId", "2"}, {"tableId", 1}}))));
  }
  localserver::Account& account() { return *server.world().accounts.byId(session->userId()); }
  // A failed assertion returns from this helper but not from the test that called it.
  void openLobby() {
    const Ref<platform::Facade> home = platform::Facade::getInstance("Lobby/Lobby0");
    const auto lobby = make<lobby::LobbyServiceProxy>();
    home->setRouter(router);
    home->registerProxy(lobby);
    lobby->getTiles();
    ASSERT_TRUE(run.stepUntil([&] { return lobby->playTile() != nullptr; }));
  }

  // Plays the first set on offer, or passes, until the notification has come that many times.
  bool playUntil(const char* notification, int times = 1) {
    // Acts before counting at each poll, so the game goes on while the test waits. Gives up after
    // 200 seconds.
    return run.stepUntil(
        [&] {
          act();
          return count(notification) >= times;
        },
        200'000);
  }
  void act() {
    const Ref<PlayerState> own = table->getPlayer(table->playerId());
    // The seat can still be waiting after a move, until the room has answered. Remembering the
    // turn keeps a second move from being sent for it.
    if (!own || own->status() != PlayerState::WAITING || acted_ == table->turn()) return;
    acted_ = table->turn();
    const auto& offers = table->gamePhase().combinations();
    // With nothing on offer a pass is the move left, and first() would have no element to return.
    if (offers.isEmpty())
      table->pass();
    else
      table->play(offers.first()->sets.first());
  }

  Ref<GameTableProxy> table;

 private:
  int acted_ = 0;
};

TEST_F(GameTable, PlaysTwoGamesInARow) {
  join();
  ASSERT_TRUE(playUntil("GameTable.gameResult"));
  // The seats include the player's own, which comes first.
  EXPECT_EQ(table->players().size(), 4);
  EXPECT_EQ(table->players().first()->player()->id, table->playerId());
  ASSERT_TRUE(playUntil("GameTable.gameResult", 2));
  EXPECT_EQ(account().games, 2);
  // The second game runs over the same connection.
  EXPECT_EQ(count("GameTable.connecting"), 1);
  EXPECT_EQ(count("GameTable.actionErrors"), 0);
  EXPECT_EQ(count("GameTable.disconnected"), 0);
  // The client's chips may lag behind the account, so the test waits for them to agree.
  EXPECT_TRUE(run.stepUntil([&] { return session->player->chips == account().chips; }));
}

TEST_F(GameTable, ClientAndRoomSendTheAgreedMessages) {
  join();
  // The second initStart comes after the first game's phaseEnd, so by then a full game has been
  // logged.
  ASSERT_TRUE(playUntil("GameTable.initStart", 2));
  const auto expect = [&](const char* frame, const QString& direction) {
    const Value form = platform::json::parse(QString(frame));
    const bool spoken = std::ranges::any_of(lines, [&](const QString& line) {
      if (!line.startsWith(direction)) return false;
      // What follows the direction in a logged line is the message itself.
      const Value message = platform::json::parse(line.mid(direction.size()));
      return message["template"] == form["template"] && hasForm(message, form);
    });
    EXPECT_TRUE(spoken) << frame;
  };
  for (const char* frame : kGame) expect(frame, "room < ");
  for (const char* frame : kRequests) expect(frame, "room > ");
}

// A table without a server, which gets its messages from the test.
class ScriptedTable : public GameTable {
 protected:
  ScriptedTable() {
    // Must be set before join(), which would otherwise connect to the real room.
    session->sessionStorage()->setProperty("grs_manual", "true");
    join();
    run.step(100);
  }

  void hear(const char* message) {
    table->gameServerConnector()->incommingMessage(platform::json::parse(QString(message)));
  }
  // Sends the short game's next messages, up to one of this kind.
  void hearUntil(const QString& last) {
    const auto isLast = [&](const char* message) {
      return platform::json::parse(QString(message))["template"].toText() == last;
    };
    // Continues where the last call stopped. After a call for "countdownStart", one for "turn"
    // begins with "gameStart". The wanted kind must still lie ahead, because nothing else ends the
    // loop.
    do hear(*next_);
    while (!isLast(*next_++));
  }
  Ref<PlayerState> seat(int index) const { return table->players().at(index); }

 private:
  const char* const* next_ = kGame;
};

TEST_F(ScriptedTable, FollowsAGame) {
  EXPECT_EQ(count("GameTable.initStart"), 1);
  hearUntil("countdownStart");
  // The room lists b1, 1001, b2. The list is rotated to start with the player: 1001, b2, b1.
  EXPECT_EQ(seat(0)->player()->nick, "Ann");
  EXPECT_EQ(seat(1)->player()->nick, "Cy") << "opponents keep their order around the table";
  EXPECT_EQ(table->room()->bodyGradientColor, "#104020");
  EXPECT_TRUE(table->playing());
  run.step(7000);
  EXPECT_EQ(count("GameTable.initCountdownUpdate"), 6) << "5, 4, 3, 2, 1, 0";

  hearUntil("turn");
  // The room dealt s2, c3. The model sorts the hand, and a three goes before a two.
  EXPECT_EQ(gameTable::idsOf(table->hand()), QStringList({"c3", "s2"}));
  // B5 came first in the message, so the model sorts boosts too.
  EXPECT_EQ(table->gamePhase().boosts().first()->id, "B1");
  EXPECT_TRUE(seat(0)->canPlay);
  EXPECT_FALSE(seat(0)->canPass);
  // The offers are the single sets c3 and s2. The hand without its first card is s2, which is on
  // offer; both cards together are not.
  EXPECT_TRUE(table->gamePhase().combinations().first()->contains(table->hand().mid(1)));
  EXPECT_FALSE(table->gamePhase().combinations().first()->contains(table->hand()));
  run.step(3000);
  // 15 seconds for the turn, less the 3 that have passed.
  EXPECT_EQ(seat(0)->timer(), 12);

  hearUntil("play");
  EXPECT_EQ(seat(0)->timer(), 0);
  EXPECT_EQ(seat(0)->handCardsNum(), 1);
  EXPECT_EQ(gameTable::idsOf(table->gamePhase().tableCards()), QStringList("c3"));
  hearUntil("scores");
  EXPECT_EQ(count("GameTable.gameResult"), 1);
  // The cards stay visible when the scores arrive and are cleared within the next second.
  EXPECT_FALSE(table->hand().isEmpty());
  run.step(1000);
  EXPECT_TRUE(table->hand().isEmpty());
  hearUntil("phaseEnd");
  EXPECT_EQ(count("GameTable.initStart"), 2);
  EXPECT_FALSE(table->playing()) << "offers need not wait";
}

// Stands in for the table's screen.
class Screen : public platform::Mediator, public gameTable::BoostStage {
 public:
  // Records the calls as text in a single list, so that a test can check their order as well.
  Screen() : Mediator("GameTableView") {}
  void showCardBlink(const QString& playerId, const QString& cardId) override {
    seen += playerId + " shows " + cardId;
  }
  bool explodeLastCard(PlayerState& seat) override {
    seen += seat.player()->id + " loses a card";
    return true;
  }

  QStringList seen;
};

TEST_F(ScriptedTable, BoostsReachTheScreen) {
  const auto screen = make<Screen>();
  platform::Facade::getInstance("GameTable/GameTable0")->registerMediator(screen);
  hearUntil("cards");
  // This list starts with the player, so seat 1 is now b1, unlike after the short game's own list.
  hear(R"({"template":"players","players":[{"id":"1001"},{"id":"b1","activeBoosts":
      {"CardExplosion":true,"XPmultiplier":true}},{"id":"b2"}]})");
  hear(R"({"template":"boostEffect","boostId":"Show2Spade","player":"b2"})");
  // An unknown boost must leave no trace in what the screen has seen.
  hear(R"({"template":"boostEffect","boostId":"Unknown","player":"b2"})");
  // Starts as true, so the check below also fails if the seat never announces a change.
  bool bombShown = true;
  seat(1)->addEventListener(PlayerState::CHANGE, callback(screen.get(), [&] {
                              bombShown = seat(1)->isBoostActive("CardExplosion");
                            }));
  hearUntil("scores");
  EXPECT_FALSE(bombShown);
  EXPECT_EQ(screen->seen, QStringList({"b2 shows s2", "b1 loses a card"}));
  // b1 was dealt two cards and only passes, so the lost card explains the one that is left.
  EXPECT_EQ(seat(1)->handCardsNum(), 1);
  EXPECT_EQ(seat(1)->activeBoosts(), QStringList("XPmultiplier"));
}

TEST_F(ScriptedTable, ABoostLosesOnlyTheSecondsSinceTheLastMessage) {
  hearUntil("gameStart");
  // Moves the message off the full second. A countdown with a beat of its own would tick 100 ms
  // after the message, and the first check would find 59.
  run.step(900);
  hear(R"({"template":"boosts","boosts":[{"id":"B1","timeLeft":60}]})");
  const auto left = [&] { return table->gamePhase().boosts().first()->timeLeft; };
  run.step(900);
  EXPECT_EQ(left(), 60);
  // 900 + 1100 = 2000 ms since the message, hence 60 - 2 = 58.
  run.step(1100);
  EXPECT_EQ(left(), 58);
}

TEST_F(ScriptedTable, TheRoomUpdatesChipsCoinsAndExperience) {
  common::PlayerVO& player = *session->player;
  player.level = 2;
  player.experience = 290;
  hear(R"({"template":"onPlayerExperienceGain","amount":15})");
  EXPECT_EQ(player.experience, 305);
  // A level without further fields leaves the experience at 290 + 15 = 305; the next message
  // brings its own values and replaces it.
  hear(R"({"template":"onPlayerLevelUp","level":3})");
  EXPECT_EQ(player.level, 3);
  EXPECT_EQ(player.experience, 305);
  hear(R"({"template":"onPlayerLevelUp","level":4,"experience":604,"levelExpStart":600,
      "levelExpStop":1000})");
  EXPECT_EQ(player.experience, 604);
  EXPECT_EQ(player.nextLevelExperience, 1000);
  hear(R"({"template":"onPlayerChipsChange","newValue":3000000000})");
  hear(R"({"template":"onPlayerCoinsChange","newValue":7})");
  EXPECT_EQ(player.chips, 3'000'000'000);
  EXPECT_EQ(player.coins, 7);
  // One update for each of the five messages.
  EXPECT_EQ(count("Main.updateResources"), 5);
}

TEST_F(ScriptedTable, ExperienceFromAGameIsCountedOnce) {
  session->player->experience = 290;
  hearUntil("play");
  // Stands for the account having been refreshed during the game. The gain is already in this
  // value, so the result stays 290 + 15 = 305 and does not become 320.
  session->player->experience = 305;
  hear(R"({"template":"onPlayerExperienceGain","amount":15})");
  EXPECT_EQ(session->player->experience, 305);
}

TEST_F(ScriptedTable, JoiningATableUpdatesThePlayersExperience) {
  hear(R"({"template":"players","players":[
      {"id":"1001","level":3,"experience":305,"playerStats":{"games":8}}]})");
  EXPECT_EQ(session->player->level, 3);
  hear(R"({"template":"players","players":[{"id":"1001","playerStats":{"games":8}}]})");
  EXPECT_EQ(session->player->experience, 305) << "a record without experience changes nothing";
  // Gets a game going, so that the next record arrives in the middle of it.
  hearUntil("turn");
  hear(R"({"template":"players","players":[
      {"id":"1001","level":3,"experience":320,"playerStats":{"games":9}}]})");
  EXPECT_EQ(session->player->experience, 305)
      << "the experience of this game comes in another message";
}

TEST_F(ScriptedTable, HandlesChatAndAReturningPlayer) {
  hearUntil("players");
  hear(R"({"template":"ChatRoom","player":"b1","message":"<b>Hi"})");
  // Nobody at the table has this id, so the message is not counted. The kind is recognised in
  // capitals or small letters: the first one was "ChatRoom".
  hear(R"({"template":"chatroom","player":"nobody","message":"Hi"})");
  EXPECT_EQ(count("GameTable.newChatMessage"), 1);
  // Markup from another player is escaped and shown as plain text.
  EXPECT_EQ(seat(2)->lastChatMessage(), "&#60;b&#62;Hi");
  run.step(4000);
  EXPECT_EQ(seat(2)->lastChatMessage(), "");

  const auto log = std::make_shared<LogLines>();
  logger::Logger::getInstance().addListener(log);
  stage.pointerMove({10, 10});
  hear(R"({"template":"afk","player":"1001","afk":true})");
  EXPECT_TRUE(seat(0)->afk());
  // Two moves, but one ping: the first has already told the room that the player is back.
  for (const double x : {20, 30}) stage.pointerMove({x, 10});
  EXPECT_EQ(log->lines.filter("\"ping\"").size(), 1);
  hear(R"({"template":"afk","player":"1001","afk":true})");
  stage.pointerDown({10, 10});
  EXPECT_EQ(log->lines.filter("\"ping\"").size(), 2) << "a tap without a move also counts";
}

// The rooms of the local server don't speak TLS, so nothing gets through to them.
TEST_F(GameTable, SendsNoSessionInClearTextWhereTheLobbyDoesNot) {
  common::LaunchVars::setNewValue("ssl", "1");
  join();
  run.step(1000);
  // The client's messages carry the session id, so without an encrypted connection none may be
  // sent.
  EXPECT_TRUE(lines.filter("room > ").isEmpty());
}

TEST_F(GameTable, ReportsALostConnectionAtEachStep) {
  // A fault names a message and what happens to it; 1* makes it happen once, so the join further
  // down runs undisturbed.
  const std::pair<const char*, const char*> cases[] = {
      {"room:connect=1*cut", "GameTable.disconnected"},
      {"room:testConnection=1*cut", "GameTable.disconnected"},
      {"room:testConnection=1*silence", "GameTable.socketConnectionTestFailed"},
      {"room:JOINROOM=1*cut", "GameTable.disconnected"},
      {"room:countdownStart=1*cut", "GameTable.disconnected"},
      {"room:turn=1*cut", "GameTable.disconnected"},
      {"room:MakeAction=1*cut", "GameTable.disconnected"},
      {"room:scores=1*cut", "GameTable.disconnected"},
      {"room:phaseEnd=1*cut", "GameTable.disconnected"},
  };
  for (const auto& [fault, told] : cases) {
    SCOPED_TRACE(fault);
    // Added before joining, because some of the faults strike while the table is still connecting.
    server.faults().add(fault);
    join();
    ASSERT_TRUE(playUntil(told));
    EXPECT_FALSE(table->gameServerConnector());
    EXPECT_TRUE(table->players().isEmpty());
    // Leaves time for a second report, which must not come.
    run.step(2000);
    EXPECT_EQ(count(told), 1);
    // The next table works, and closing it is not reported as a loss.
    join();
    ASSERT_TRUE(playUntil("GameTable.gameStart"));
    table->disposeGameTable(true);
    EXPECT_EQ(count("GameTable.disconnected"), 0);
    // The room must have let go of the player before the next case joins.
    ASSERT_TRUE(run.stepUntil([&] { return server.rooms().guests() == 0; }));
  }
  // Nine cases, but a single report of this kind in the log.
  EXPECT_EQ(lines.filter("socketConnectionProblem").size(), 1);
}

TEST_F(GameTable, NoticesASilentConnectionInEachState) {
  for (const char* state : {"GameTable.initStart", "GameTable.initCountdownStart",
                            "GameTable.gameStart", "GameTable.gameResult"}) {
    SCOPED_TRACE(state);
    join();
    ASSERT_TRUE(playUntil(state));
    // Silence leaves the connection open, so the client has to find out by itself, here within 30
    // seconds.
    server.faults().add("room:*=silence");
    EXPECT_TRUE(run.stepUntil([&] { return count("GameTable.disconnected") == 1; }, 30'000));
    EXPECT_FALSE(table->gameServerConnector());
    server.faults().clear();
  }
}

// If the client gives up a stalled connection, the room learns of it only when data flow again. It
// must not take that for leaving, which costs chips.
TEST_F(GameTable, GivingUpAStalledConnectionKeepsTheGameGoing) {
  for (const bool leaves : {false, true}) {
    SCOPED_TRACE(leaves);
    join();
    ASSERT_TRUE(run.stepUntil([&] {
      const Ref<PlayerState> own = table->getPlayer(table->playerId());
      return own && own->status() == PlayerState::WAITING;
    }));
    // Taken before the silence, to see later that the running game was counted for this player.
    const int games = account().games;
    server.faults().add("room:*=silence");
    if (leaves) table->leaveRoom();
    // The client waits far longer if the player has not asked to leave. In both cases the
    // connection must be gone at most a second after these times.
    run.step(leaves ? 4500 : 27'500);
    server.faults().clear();
    ASSERT_TRUE(run.stepUntil([&] { return !table->gameServerConnector(); }, 1000));
    // The count rises when the game ends with the player still in it.
    EXPECT_TRUE(run.stepUntil([&] { return account().games > games; }));
  }
}

TEST_F(GameTable, ReportsWhenTheRoomStopsAnswering) {
  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  server.faults().add("room:*=delay:5000");
  table->pass();
  run.step(4000);
  EXPECT_EQ(count("GameTable.silenceChanged"), 0) << "a slow room does not count as silent";
  server.faults().clear();
  // Lets the delayed messages arrive, so that they do not count as answers to the next pass.
  run.step(5000);
  server.faults().add("room:*=silence");
  table->pass();
  run.step(3100);
  EXPECT_EQ(count("GameTable.silenceChanged"), 1)
      << "silence after an action is reported within seconds";
  server.faults().clear();
  table->pass();
  // The notification tells of a change either way: the first was for silence, this second one for
  // the answer that ended it.
  EXPECT_TRUE(run.stepUntil([&] { return count("GameTable.silenceChanged") == 2; }, 1000));
  server.faults().add("room:*=silence");
  // Without an action by the player the silence is noticed too, but it may take up to nine
  // seconds.
  EXPECT_TRUE(run.stepUntil([&] { return count("GameTable.silenceChanged") == 3; }, 9000));
}

TEST_F(GameTable, AnIdleRoomIsNotALostConnection) {
  server.faults().add("room:JOINROOM=silence");
  join();
  ASSERT_TRUE(playUntil("GameTable.initStart"));
  run.step(60'000);
  EXPECT_EQ(count("GameTable.disconnected"), 0);
  // Nor is a connection that stands still for a while.
  server.faults().add("room:*=silence");
  // Stays below the limit after which a silent connection is given up; the test of silent
  // connections allows 30 seconds for that.
  run.step(16'000);
  EXPECT_EQ(count("GameTable.disconnected"), 0);
}

TEST_F(GameTable, ReportsASlowAnswerToAMove) {
  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  // Keeps the room's own answers back, so that the test decides when one arrives.
  server.faults().add("room:MakeAction=silence");
  for (const int delay : {100, 15001}) {
    table->pass();
    run.step(delay);
    const Value answer = Value::object({{"template", "MakeAction"}});
    // The second answer has no move to belong to and must not cause another report.
    for (int i = 0; i < 2; ++i) table->gameServerConnector()->incommingMessage(answer);
  }
  const auto reports = [&] { return lines.filter("socketLatencyProblem"); };
  ASSERT_TRUE(run.stepUntil([&] { return !reports().isEmpty(); }));
  EXPECT_EQ(reports().size(), 1);
  // The value is the full time between move and answer in milliseconds; the answer after 100 ms
  // was not reported.
  EXPECT_TRUE(reports().first().contains(R"("api":"MakeAction","secs":15001)"));
}

TEST_F(GameTable, CanBeLeftDespiteConnectionProblems) {
  join();
  table->leaveRoom();
  EXPECT_EQ(count("GameTable.hideGameTable"), 1) << "a table can be left while it connects";

  const std::pair<const char*, const char*> faults[] = {
      {"room:leaveRoom=1*cut", "GameTable.disconnected"},
      {"room:leaveRoom=1*silence", "GameTable.tableLost"}};
  for (const auto& [fault, end] : faults) {
    SCOPED_TRACE(fault);
    server.faults().add(fault);
    join();
    ASSERT_TRUE(playUntil("GameTable.gameStart"));
    const int before = count(end);
    table->leaveRoom();
    EXPECT_TRUE(run.stepUntil([&] { return count(end) == before + 1; }, 6000));
  }
}

TEST_F(GameTable, LeavingARunningGameIsConfirmedAndPaid) {
  const auto question = [&](int number) {
    // Compares for equality, so a surplus question fails the test as well.
    return run.stepUntil([&] { return alerts->shown.size() == number; });
  };
  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  table->leaveRoom();
  // Asking twice must lead to one question, and so must asking again while it is open.
  table->leaveRoom();
  ASSERT_TRUE(question(1));
  table->leaveRoom();
  alerts->shown[0]->answer(common::AlertFeedVO::CANCEL);
  EXPECT_EQ(count("GameTable.gameTableStay"), 1);
  EXPECT_TRUE(table->gameServerConnector()->connected());

  table->leaveRoom();
  ASSERT_TRUE(question(2));
  alerts->shown[1]->answer(common::AlertFeedVO::OK);
  ASSERT_TRUE(run.stepUntil([&] { return count("GameTable.hideGameTable") == 1; }));
  // Joined with 2000 chips: having fewer than 1950 means that leaving cost more than 50.
  EXPECT_LT(account().chips, 1950);
  // No wait is needed here: the chips are up to date by the time the table is hidden.
  EXPECT_EQ(session->player->chips, account().chips);
  EXPECT_EQ(count("GameTable.disconnected"), 0);
}

TEST_F(GameTable, LeavingIsConfirmedForOneGameOnly) {
  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  table->leaveRoom();
  ASSERT_TRUE(run.stepUntil([&] { return alerts->shown.size() == 1; }));
  EXPECT_TRUE(alerts->shown[0]->isTrue());
  // The question stays unanswered while a whole new game begins, which makes it outdated.
  ASSERT_TRUE(playUntil("GameTable.gameStart", 2));
  EXPECT_FALSE(alerts->shown[0]->isTrue());
  // An OK to the outdated question does not leave the table; it brings up a new question for the
  // running game.
  alerts->shown[0]->answer(common::AlertFeedVO::OK);
  ASSERT_TRUE(run.stepUntil([&] { return alerts->shown.size() == 2; }))
      << "the next game needs a new confirmation";
  EXPECT_EQ(count("GameTable.hideGameTable"), 0);

  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  // The second question belongs to the table before the last join, so its OK must not close this
  // one.
  alerts->shown[1]->answer(common::AlertFeedVO::OK);
  run.step(2000);
  EXPECT_EQ(count("GameTable.hideGameTable"), 0) << "the confirmation was for another table";
}

TEST_F(GameTable, MovesOnToAHigherStakeAndBack) {
  openLobby();
  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  table->setMoveToHigherStakeTableOnGameEnd(true);
  EXPECT_EQ(count("GameTable.gameFlagsChanged"), 0) << "no higher table was offered";
  table->setHigherStakeTableParams(Value::object({{"cubeId", "2"}, {"tableId", 1}}));
  // The choice takes effect after a delay, not within the call, so the next line waits for it.
  table->setMoveToHigherStakeTableOnGameEnd(true);
  ASSERT_TRUE(run.stepUntil([&] { return table->moveToHigherStakeTableOnGameEnd(); }));
  ASSERT_TRUE(playUntil("Main.enterCubeExt"));
  EXPECT_EQ(count("GameTable.gameResult"), 1);
  // Moving on replaces the table: the connection is closed, but the table is not hidden.
  EXPECT_EQ(count("GameTable.hideGameTable"), 0);
  EXPECT_FALSE(table->gameServerConnector());

  const Ref<GameRoomVO> before = table->room();
  const auto rejoin = [] {
    platform::Facade::getInstance("GameTable/GameTable0")
        ->sendNotification("rejoinLowerStakeTable");
  };
  // Joins the lower table's room again; the second call below finds a running table and changes
  // nothing.
  rejoin();
  EXPECT_EQ(table->room(), before);
  const auto connector = table->gameServerConnector();
  rejoin();
  EXPECT_EQ(table->gameServerConnector(), connector) << "only the player can leave a running table";
  // Two, because the count still includes the start at the first table.
  EXPECT_TRUE(playUntil("GameTable.gameStart", 2));
}

TEST_F(GameTable, ThePlayersLastChoiceAppliesAfterTheGame) {
  openLobby();
  join();
  ASSERT_TRUE(playUntil("GameTable.gameStart"));
  table->setHigherStakeTableParams(Value::object({{"cubeId", "2"}, {"tableId", 1}}));
  const auto moves = [&] { return table->moveToHigherStakeTableOnGameEnd(); };
  table->setMoveToHigherStakeTableOnGameEnd(true);
  table->setLeaveTableOnGameEnd(true);
  // Gives the earlier choice time to take effect, which it must not do after the later one.
  run.step(1000);
  EXPECT_FALSE(moves()) << "the player has chosen to leave meanwhile";
  EXPECT_TRUE(table->leaveTableOnGameEnd());
  table->setMoveToHigherStakeTableOnGameEnd(true);
  ASSERT_TRUE(run.stepUntil(moves));
  // The two choices exclude each other, so moving on has cancelled leaving.
  EXPECT_FALSE(table->leaveTableOnGameEnd());
  table->setLeaveTableOnGameEnd(true);
  ASSERT_TRUE(playUntil("GameTable.hideGameTable"));
  EXPECT_EQ(count("Main.enterCubeExt"), 0);
}

TEST_F(GameTable, IgnoresTheConnectionOfAnEarlierTable) {
  join();
  // Holding a reference keeps the old connector alive after the second join, so that its late
  // events can be sent by hand.
  const auto old = table->gameServerConnector();
  join();
  old->dispatchEvent("connected");
  old->dispatchEvent("disconnected");
  EXPECT_EQ(count("GameTable.connected"), 0);
  EXPECT_TRUE(playUntil("GameTable.gameStart"));
  EXPECT_EQ(count("GameTable.connected"), 1);
  EXPECT_EQ(count("GameTable.disconnected"), 0);
}

TEST_F(GameTable, ReplaysARecordedGame) {
  join();
  ASSERT_TRUE(playUntil("GameTable.gameResult"));
  const auto game = [&] {
    // Cuts out the notifications from the game's start up to its result and keeps the table's own,
    // so that the two runs can be compared.
    const qsizetype start = heard.indexOf("GameTable.gameStart");
    return heard.mid(start, heard.indexOf("GameTable.gameResult") - start).filter("GameTable.");
  };
  const QStringList played = game();
  table->disposeGameTable(true);

  using common::LaunchVars;
  const QString file = QDir(logs).entryList({"*-1.log"}).value(0);
  // The launch variables decide how the table connects, so they must be set before join().
  LaunchVars::setNewValue("mode", "replay");
  LaunchVars::setNewValue("replay_log_url", server.webAddress() + "logs/" + file);
  LaunchVars::setNewValue("replay_player_id", session->userId());
  join();
  ASSERT_TRUE(run.stepUntil([&] { return count("GameTable.gameResult") == 1; }, 200'000));
  EXPECT_EQ(game(), played);
}

TEST_F(GameTable, KeysPauseAndAdvanceAReplay) {
  QDir().mkpath(logs);
  QFile file(logs + "/a.log");
  ASSERT_TRUE(file.open(QIODevice::WriteOnly));
  // The lines for 1 and 2 are swapped and must be replayed by time. The line with four arrows and
  // the one without valid JSON must be skipped, and 0 is not replayed either. The quotes inside
  // the text of 1 must not break the reading of its line.
  for (const char* line : {
           "[websocket] [22/12 19:24:41.000] [DEBUG] in << {\"n\":0}",
           "[websocket] [22/12 19:24:44.200] [DEBUG] in << {\"n\":2}",
           "[websocket] [22/12 19:24:44.000] [DEBUG] in << {\"n\":1,\"text\":\"'\"\"}",
           "[websocket] [22/12 19:24:44.100] [DEBUG] in <<<< {\"n\":9}",
           "[websocket] [22/12 19:24:44.100] [DEBUG] in << {no JSON",
           "[websocket] [22/12 19:24:50.000] [DEBUG] in << {\"n\":3}",
           "[websocket] [22/12 19:24:59.000] [DEBUG] in << {\"n\":4}",
       })
    file.write(QByteArray(line) + '\n');
  file.close();

  const auto socket = make<gameTable::ReplaySocket>(server.webAddress() + "logs/a.log", 2, 0, 0);
  // The socket listens for the keys on this stage.
  socket->setStage(Ref<platform::Stage>(&stage));
  // Joins the numbers as they arrive, so one text shows both which messages came and in what
  // order.
  QString numbers;
  socket->addEventListener(rest::IncomingMessageEvent::NAME,
                           callback([&](const rest::IncomingMessageEvent& event) {
                             numbers += event.message["n"].toText();
                           }));
  bool ready = false;
  socket->addEventListener("connected", callback([&] { ready = true; }));
  socket->connect({});
  ASSERT_TRUE(run.stepUntil([&] { return ready; }));
  run.step(100);
  EXPECT_EQ(numbers, "1");
  // 1 and 2 are 200 ms apart in the log. After 100 ms the second was not due; after 300 ms it is.
  run.step(200);
  EXPECT_EQ(numbers, "12") << "a replay keeps short pauses";
  run.pressKey(platform::keys::kSpace);
  run.step(9000);
  EXPECT_EQ(numbers, "12");
  // Delivers one message and leaves the replay paused, so nothing follows in the next 9 seconds.
  run.pressKey(platform::keys::kRight);
  run.step(9000);
  EXPECT_EQ(numbers, "123");
  // Resuming delivers the last message at once, without a step of the clock.
  run.pressKey(platform::keys::kSpace);
  EXPECT_EQ(numbers, "1234");
}

}  // namespace
}  // namespace der2::test
