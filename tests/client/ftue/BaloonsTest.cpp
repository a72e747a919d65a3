/*
 * Tests when tutorial balloons appear, in which order, and what removes them. A test defines its
 * balloons, enters a table that has no real room behind it, and feeds it room messages or player
 * states; the mediator turns these into balloons on a layer, where shown() reads the text.
 * Balloons stay for a configured 5000 ms, so the steps of the clock are chosen around that time.
 * The definitions must be in place before enter().
 */
#include "app/simulated/Phone.h"
#include "client/core/Configuration.h"
#include "client/ftue/FTUEMediator.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/rest/RestNotifications.h"
#include "platform/Json.h"
#include "tests/client/main/MainRun.h"

namespace der2::test {
namespace {

using namespace ftue;
using gameTable::GameTableProxy;
using gameTable::PlayerGuiState;

// The game has no balloons, so each test defines its own.
class Engine : public FtueProxy {
 public:
  using FtueProxy::FtueProxy;
  // Defaults to no balloons, which the test of the first game result relies on.
  std::function<QList<Baloon>()> baloons = [] { return QList<Baloon>(); };

 protected:
  QList<Baloon> definitions() const override { return baloons(); }
};

class ConfigurationServer : public platform::Command {
 public:
  // Answers any request at once, inside the call, with a display time of 5000 ms.
  void execute(const platform::Notification& notification) override {
    notification.body().as<rest::AbstractRestRequest>()->resultHandler()(platform::json::parse(
        QString(R"({"flashConfig":[{"id":"ftueBubbleDisplayTime","value":"5000"}]})")));
  }
};

// A table that gets its messages from the test, with balloons above it.
class Baloons : public MainRun {
 protected:
  void SetUp() override {
    MainRun::SetUp();
    phone.plugInto(run.services());
    // Registered ahead of the configuration, so that a request from it already finds an answer.
    core->registerCommand<ConfigurationServer>(rest::RestNotifications::REST_REQUEST);
    core->registerProxy(make<core::Configuration>(Value::object()));
    session->setUserId("1001");
    // The id must match the one in hearGames(), or the number of played games would belong to a
    // stranger.
    session->player = make<common::PlayerVO>(Value::object({{"id", "1001"}}));
    home->setRouter(core->router());
    table = make<GameTableProxy>(&stage);
    home->registerProxy(table);
    common::StartupRows rows;
    registerBaloons(rows);
    // The tests trigger this command by name to end the tutorial; registerBaloons() has filled in
    // its row.
    home->registerCommand("tutorialCompleted", rows.shortTutorialCompletedCommand.factory());
    home->registerMediator(make<FTUEMediator>(layer, engine));
    stage.addChild(layer);
  }

  // The flag has to be on before joinRoom(), so that the table takes its messages from hear(). It
  // is turned off once the join has had 100 ms.
  void enter() {
    session->sessionStorage()->setProperty("grs_manual", "true");
    table->joinRoom(make<gameTable::GameRoomVO>("127.0.0.1"));
    run.step(100);
    session->sessionStorage()->setProperty("grs_manual", "false");
  }
  // The default argument is evaluated anew for each call, so the template set here does not leak
  // into the next message.
  void hear(const QString& kind, Value message = Value::object()) {
    message.set("template", kind);
    table->gameServerConnector()->incommingMessage(message);
  }
  void hearGames(int played) {
    const Value games = Value::object({{"games", played}});
    hear("players",
         Value::object({{"players",
                         Value::list({Value::object({{"id", "b1"}}),
                                      Value::object({{"id", "1001"}, {"playerStats", games}})})}}));
  }
  // The text of the balloon on the screen.
  QString shown() const {
    // An empty text means that the layer has no balloon. The first child must be a balloon, as it
    // is cast without a check.
    return layer->childCount() ? as<FtueBaloon>(layer->childAt(0))->labelF->text() : QString();
  }
  static Ref<BaloonDefinition> baloon(const QString& id,
                                      const Ref<BaloonDisplayCondition>& condition,
                                      bool highPriority = false,
                                      const PreviousBaloonDisplayCondition& before = {}) {
    return make<BaloonDefinition>(id, condition, BaloonDisplayProps{.localisationId = id},
                                  highPriority, before);
  }

  const simulated::Phone phone;
  const Ref<platform::Facade> home = platform::Facade::getInstance("GameTable/GameTable0");
  const Ref<platform::Container> layer = make<platform::Container>();
  const Ref<core::GUIElementsManager> elements = make<core::GUIElementsManager>(layer);
  const Ref<Engine> engine = make<Engine>(elements);
  Ref<GameTableProxy> table;
};

TEST_F(Baloons, AppearOnceWhenTheirConditionsAreMet) {
  engine->baloons = [] {
    using Message = GrsMessageBaloonDisplayCondition;
    // "after" and "strict" both name a balloon "never" that does not exist. For "after" it is
    // enough that "plain" was shown; the extra true makes "strict" need both, so it never appears.
    // "untested" wants the player's own id in the message, but the plays sent below carry no
    // player.
    return QList{
        baloon("plain", make<Message>(1, "pass")),
        baloon("after", make<Message>(1, "pass"), true, {{"plain", "never"}}),
        baloon("strict", make<Message>(1, "pass"), true, {{"plain", "never"}, true}),
        baloon("counted", make<GrsMessagePairBaloonDisplayCondition>(1, "play", "cleartable", 2)),
        baloon("untested",
               make<Message>(1, "play", Message::Tests{make<ObjectFieldTest>("player", "{me}")})),
        baloon("veteran", make<Message>(3, "afk"))};
  };
  enter();
  hear("pass");
  EXPECT_EQ(shown(), "") << "no balloon appears before the game";
  hear("gameStart");
  hear("pass");
  EXPECT_EQ(shown(), ":plain:");
  run.step(4800);
  EXPECT_EQ(shown(), ":plain:");
  // 4800 + 800 = 5600 ms, which is past the 5000 ms of the first balloon.
  run.step(800);
  EXPECT_EQ(shown(), ":after:") << "the second balloon waits for the first";
  layer->childAt(0)->dispatchEvent("click");
  run.step(500);
  // Another "pass" shows nothing: "plain" and "after" have had their turn, and "strict" cannot be
  // met.
  hear("pass");
  EXPECT_EQ(shown(), "");

  // The clearTable starts the count again: the plays count 1, then 0 after the clear, then 1. The
  // next play makes it 2 and shows "counted". The message's capital T does not matter.
  for (const char* message : {"play", "clearTable", "play"}) hear(message);
  EXPECT_EQ(shown(), "");
  hear("play");
  EXPECT_EQ(shown(), ":counted:");
  run.step(6000);
  // "veteran" is for the third game: with one game played this is the second, with two played it
  // is the third.
  hearGames(1);
  hear("afk");
  EXPECT_EQ(shown(), "");
  hearGames(2);
  hear("afk");
  EXPECT_EQ(shown(), ":veteran:");
}

TEST_F(Baloons, TheFirstGameResultCompletesTheIntroduction) {
  enter();
  for (int game = 0; game < 2; ++game) {
    hear("gameStart");
    // False before the first result, and already true when the second game starts.
    EXPECT_EQ(session->ftueCompleted, game == 1);
    hear("scores");
    EXPECT_TRUE(session->ftueCompleted);
    hear("phaseEnd", Value::object({{"phase", "score"}}));
  }
  // Two games ended, but the completion is reported once.
  EXPECT_EQ(phone.installs->events.count("FtueCompleted"), 1);
  EXPECT_EQ(session->playerStorage()->getProperty("ftue1_numBubbles"), Value(0));
}

TEST_F(Baloons, FollowThePlayersControlsAfterTheTutorial) {
  engine->baloons = [] {
    const auto arrow = make<BaloonDefinition>(
        "sort",
        make<PlayerStateDisplayCondition>(
            1, PlayerStateTest{.playButtonEnabled = true, .status = "waiting"}),
        BaloonDisplayProps{
            .localisationId = "sort", .guiElementId = "game_sort", .guiElementEventType = "click"});
    return QList{arrow, baloon("urgent", make<GrsMessageBaloonDisplayCondition>(1, "afk"), true)};
  };
  const auto tell = [this](bool canPlay) {
    const auto state = make<PlayerGuiState>();
    state->playButtonEnabled = canPlay;
    state->status = "waiting";
    home->sendNotification("playerStateUpaded", state);
  };
  enter();
  // The message comes before the tutorial has ended, so nothing is shown yet, but it still counts
  // afterwards.
  hear("afk");
  EXPECT_EQ(shown(), "");
  tell(true);
  // Now both balloons could appear; "urgent" goes first because of its high priority, although it
  // is second in the list.
  home->sendNotification("tutorialCompleted");
  EXPECT_EQ(shown(), ":urgent:");
  run.step(6000);
  tell(true);
  hear("player_state");
  EXPECT_EQ(shown(), "") << "the player's controls have not changed";
  // Repeating the same state has no effect, so the controls must be disabled and enabled again to
  // show "sort".
  tell(false);
  EXPECT_EQ(shown(), "");
  tell(true);
  EXPECT_EQ(shown(), ":sort:");
  EXPECT_TRUE(session->ftueCompleted) << "all balloons have been shown";
  // The event matches the guiElementId and guiElementEventType of "sort", so using the element
  // removes its balloon before its time is up.
  elements->dispatchEvent(make<core::GUIElementsManagerEvent>(
      core::GUIElementsManagerEvent::ELEMENT_EVENT, nullptr, "game_sort", "click"));
  run.step(500);
  EXPECT_EQ(shown(), "");
}

}  // namespace
}  // namespace der2::test
