/*
 * Checks how notifications move within a core and between cores joined by a router. Each test
 * registers mediators, commands or proxies that write to the global `heard`, sends something and
 * compares the order. `sendNotification` stays inside the sender's core, whereas
 * `routeNotification` reaches the others. Commands run before mediators, which several of the
 * expected lists depend on.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "TestRun.h"
#include "platform/mvc/Application.h"
#include "platform/mvc/Facade.h"
#include "platform/mvc/Router.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// What the actors below have heard; each test starts with none.
QStringList heard;

class RecordingMediator : public Mediator {
 public:
  RecordingMediator(const QString& name, const QString& notification) : Mediator(name) {
    respond(notification, &RecordingMediator::hear);
  }

 private:
  void hear(const Value& body) {
    // A notification without a body gives an empty text here, so its entry ends in a space, as in
    // "Main/Main0 view ".
    heard += coreKey() + u' ' + mediatorName() + u' ' + body.toText(QString());
  }
};

class Once : public Command {
 public:
  void execute(const Notification& notification) override {
    heard += "command";
    // Must come before the send below, which would otherwise start this command again without end.
    facade()->removeCommand(notification.name());
    facade()->registerMediator(make<RecordingMediator>("late", notification.name()));
    sendNotification(notification.name(), "from inside");
  }
};

class Wallet : public Proxy {
 public:
  Wallet() : Proxy("wallet") {}
  // Shows which core took the proxy as its own, and how often.
  void onRegister() override { heard += "wallet in " + coreKey(); }
};

class FacadeTest : public TestRun {
 protected:
  FacadeTest() {
    // `heard` is global because facades create commands themselves and have no fixture to hand
    // them. It must therefore be emptied before each test.
    heard.clear();
    for (const Ref<Facade>& core : {main, table, lobby}) core->setRouter(router);
  }

  const Ref<Router> router = make<Router>();
  const Ref<Facade> main = Facade::getInstance("Main/Main0");
  const Ref<Facade> table = Facade::getInstance("GameTable/GameTable0");
  const Ref<Facade> lobby = Facade::getInstance("Lobby/Lobby0");
};

}  // namespace

TEST_F(FacadeTest, SendsToItsOwnCoreAndRoutesToAllOthers) {
  for (const Ref<Facade>& core : {main, table, lobby}) {
    core->registerMediator(make<RecordingMediator>("view", "update"));
  }
  const Ref<Proxy> wallet = make<Wallet>();
  main->registerProxy(wallet);
  table->registerProxy(wallet);  // can be found here, but belongs to `main`
  EXPECT_EQ(table->retrieveProxy("wallet"), wallet);
  // The proxy sends through the core that owns it. Registering it at `table` as well neither moved
  // it nor called `onRegister` again, so only `main` hears the 1 and only the two others hear the
  // 2.
  wallet->sendNotification("update", 1);
  wallet->routeNotification("update", 2);
  EXPECT_THAT(heard, ElementsAre("wallet in Main/Main0", "Main/Main0 view 1",
                                 "GameTable/GameTable0 view 2", "Lobby/Lobby0 view 2"));
}

TEST_F(FacadeTest, ListsUnhandledNotifications) {
  main->registerMediator(make<RecordingMediator>("view", "update"));
  // The mediator for "update" is in `main`, and sending does not leave `table`, so this counts as
  // unheard.
  table->sendNotification("update");
  table->sendNotification("updaet");
  EXPECT_THAT(Facade::unheard(), ElementsAre("updaet", "update"));
  // Routed, the same name reaches `main` and is struck off the list. No core responds to "updaet",
  // so it stays.
  table->routeNotification("update");
  EXPECT_THAT(Facade::unheard(), ElementsAre("updaet"));
}

TEST_F(FacadeTest, CommandsMayAddAndRemoveReceivers) {
  main->registerCommand<Once>("start");
  main->registerMediator(make<RecordingMediator>("view", "start"));
  main->sendNotification("start", "first");
  // The command sends "from inside" to both mediators before the outer notification goes on.
  // "first" then reaches only `view`: `late` was registered after that notification had set out.
  EXPECT_THAT(heard, ElementsAre("command", "Main/Main0 view from inside",
                                 "Main/Main0 late from inside", "Main/Main0 view first"));
}

TEST_F(FacadeTest, RegisteringANameAgainReplacesItsMediator) {
  main->registerMediator(make<RecordingMediator>("view", "a"));
  // The name "view" is taken, so this replaces the first mediator. From here on "a" finds no
  // receiver, and only "b" adds an entry.
  main->registerMediator(make<RecordingMediator>("view", "b"));
  main->sendNotification("a");
  main->sendNotification("nobody listens");
  main->sendNotification("b");
  EXPECT_THAT(heard, ElementsAre("Main/Main0 view "));
  EXPECT_FALSE(main->retrieveMediator("other"));
  Facade::removeCore("Main/Main0");
  EXPECT_FALSE(Facade::hasCore("Main/Main0"));
  // The mediator went away with its core, so `heard` keeps its single entry.
  lobby->routeNotification("b");  // nobody left to hear it
  EXPECT_EQ(heard.size(), 1);
}

namespace {

class Start : public Command {
 public:
  void execute(const Notification& notification) override {
    // The body of the startup notification is the application itself, already with its core key.
    heard += "start " + notification.body().as<Application>()->coreKey();
  }
};

class Game : public Application {
 public:
  explicit Game(const Ref<Router>& router) : Application("Game", router) {}

 protected:
  CommandFactory startupCommand() const override {
    return [] { return make<Start>(); };
  }
};

}  // namespace

TEST_F(FacadeTest, AnApplicationStartsWhenFirstAddedToTheStage) {
  const Ref<Game> game = make<Game>(router);
  EXPECT_THAT(heard, IsEmpty());
  stage.addChild(game);
  // Leaving and entering the stage again must not run the startup command a second time. The core
  // lives on until `dispose`.
  stage.removeChild(game);
  stage.addChild(game);
  EXPECT_THAT(heard, ElementsAre("start Game/Game0"));
  EXPECT_TRUE(Facade::hasCore("Game/Game0"));
  game->dispose();
  EXPECT_FALSE(Facade::hasCore("Game/Game0"));
}

TEST_F(FacadeTest, OneThrowingReceiverDoesNotStopTheOthers) {
  struct Broken : Command {
    // Commands come first, so this error is thrown before the mediator has had its turn; that it
    // still hears the result is the point of the test.
    void execute(const Notification&) override { throw Error("broken"); }
  };
  main->registerCommand<Broken>("gameResult");
  main->registerMediator(make<RecordingMediator>("seat", "gameResult"));
  main->sendNotification("gameResult");
  EXPECT_THAT(heard, ElementsAre("Main/Main0 seat "));
}
