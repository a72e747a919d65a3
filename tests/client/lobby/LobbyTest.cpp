/*
 * Runs the lobby's service proxy without its screen, against a local server. Tests call the proxy,
 * step the time until a notification, an alert or an answer arrives, and then check the session,
 * the account or the lines that were sent. What was heard adds up until it is cleared, so counts
 * refer to the time since then. Server faults stand for lost connections, refusals and odd
 * answers.
 */
#include "client/common/actions/BlockingAction.h"
#include "client/lobby/LobbyServiceProxy.h"
#include "client/main/view/gifts/InboxMessagesProxy.h"
#include "tests/client/OnlineRun.h"

namespace der2::test {
namespace {

using common::AlertFeedVO;
using lobby::LobbyServiceProxy;

// The lobby's model with its own server.
class LobbyTest : public OnlineRun {
 protected:
  LobbyTest() {
    home->setRouter(router);
    home->registerProxy(lobby);
  }
  void loadTiles() {
    lobby->getTiles();
    // A failed assertion leaves this helper but not the test that called it.
    ASSERT_TRUE(run.stepUntil([&] { return lobby->playTile() != nullptr; }));
    // The counts of a test start at zero after loading.
    heard.clear();
  }
  // Notes the answer when a table is entered.
  platform::Callback keep(const char* who) {
    // The note is made of the two names, such as "second Practice". The pointer itself is
    // captured, so the text must outlive the callback, as a literal does.
    return callback([this, who](const Value& answer) {
      answers += QString(who) + u' ' + answer["name"].toText(QString());
    });
  }
  localserver::Account& account() { return *server.world().accounts.byId(session->userId()); }
  bool waitFor(const char* notification, int times = 1) {
    // Earlier notifications count too. To wait for another one without clearing, a caller has to
    // raise the number.
    return run.stepUntil([&] { return count(notification) >= times; });
  }

  const Ref<platform::Facade> home = platform::Facade::getInstance("Lobby/Lobby0");
  const Ref<LobbyServiceProxy> lobby = make<LobbyServiceProxy>();
  QStringList answers;
};

}  // namespace

TEST_F(LobbyTest, TheMenuListsItsOwnTilesFirst) {
  loadTiles();
  QStringList types;
  for (const auto& tile : lobby->menuTiles()) types += tile->type;
  EXPECT_EQ(types.join(u' '), "QuickPlay Practise Tournaments Play DailyReward DailyChallange");
  EXPECT_EQ(lobby->tables().size(), 6);
  lobby->getTiles();
  ASSERT_TRUE(waitFor("Main.menuCubesLoaded"));
  // A second load replaces the tiles: there are still 6, not 12.
  EXPECT_EQ(lobby->menuTiles().size(), 6);
}

TEST_F(LobbyTest, MissingTilesAreRequestedOnceMore) {
  server.faults().add("lobby:getCubes_V2=2*error:Busy");
  // Requests from before this point must not count towards the two expected below.
  heard.clear();
  lobby->getTiles();
  ASSERT_TRUE(run.stepUntil([&] { return alerts->shown.size() == 2; }));
  // Twenty more seconds would reveal a third attempt.
  run.step(20000);
  EXPECT_EQ(count("Core.restRequest"), 2);
}

TEST_F(LobbyTest, ANewDayRefreshesGiftsAndShowsDialogs) {
  main->registerProxy(make<main::view::gifts::InboxMessagesProxy>());
  const auto dialog = make<common::actions::BlockingAction>();
  // The open dialog holds the queue, so what is pushed later has to wait for its release.
  session->popupsQueue()->pushAction(dialog);
  // The new day's windows come when the dialog that was open at midnight has closed.
  const std::tuple<int, int, int> cases[]{{120, 0, 0},    {60, 0, 0},     {86'400, 1, 0},
                                          {86'340, 1, 1}, {80'000, 1, 1}, {90'000, 2, 1}};
  for (const auto& [secondsLeft, counted, entered] : cases) {
    SCOPED_TRACE(secondsLeft);
    if (entered > 0) dialog->release();
    server.faults().clear();
    server.faults().add(QString(R"(lobby:getCubes_V2=with:{"result":{"cubes":[
                   {"type":"DailyReward","timeLeftToRewardUser":%1},
                   {"type":"Play","timeLeftToRewardUser":null}]}})")
                            .arg(secondsLeft));
    heard.clear();
    lobby->getTiles();
    ASSERT_TRUE(waitFor("Main.restQueueEmpty"));
    run.step(100);
    EXPECT_EQ(lines.filter("> {\"template\":\"getCurrentReceivers").size(), counted);
    EXPECT_EQ(lines.filter("> {\"template\":\"enterLobby").size(), entered);
  }
}

TEST_F(LobbyTest, OnlyTheLastRequestedTableIsEntered) {
  loadTiles();
  lobby->enterTile("2", keep("first"), Value::object({{"tableId", 2}}));
  lobby->enterTile("9", keep("second"));
  EXPECT_TRUE(session->isEntering);
  ASSERT_TRUE(waitFor("Main.restQueueEmpty"));
  // The callback of the replaced request is dropped, not called with the other table's answer.
  EXPECT_EQ(answers, QStringList("second Practice"));
  EXPECT_FALSE(session->isEntering);
}

TEST_F(LobbyTest, APoorPlayerEntersAfterBuyingChips) {
  account().chips = 7;
  loadTiles();
  lobby->enterTile("3", keep("quick"));
  ASSERT_TRUE(run.stepUntil([&] { return !alerts->shown.isEmpty(); }));
  // Without a table id the price asked for is that of the first table.
  EXPECT_EQ(alerts->shown[0]->message(),
            QString("You need %1 chips.").arg(lobby->tables()[0]->price()));

  lobby->enterTile("2", keep("table"), Value::object({{"tableId", 2}}));
  ASSERT_TRUE(run.stepUntil([&] { return alerts->shown.size() == 2; }));
  EXPECT_EQ(alerts->shown[1]->message(),
            QString("You need %1 chips.").arg(lobby->tables()[1]->price()));
  const platform::Callback backFromShop = alerts->shown[1]->optionParams()["callback"].toCallback();
  // The player still has 7 chips, so coming back from the shop must not start an entry.
  backFromShop();
  EXPECT_FALSE(session->isEntering);
  // Both sides need the chips: the client looks at its player, the server at its account.
  session->player->chips = account().chips = 5000;
  backFromShop();
  ASSERT_TRUE(run.stepUntil([&] { return !answers.isEmpty(); }));
  // The kept callback repeats the request for table 2 and answers its caller; the earlier one
  // stays unanswered.
  EXPECT_EQ(answers, QStringList("table Table 2"));
}

// A player who leaves a table for a better one, but does not get in, returns to the old one.
TEST_F(LobbyTest, AFailedMoveReturnsToTheOldTable) {
  loadTiles();
  // A player who is at a table has one to return to.
  session->playing = true;
  int back = 0;
  for (const char* fault : {"cut", "error:TableLocked", R"(with:{"result":{"grs_params":null}})",
                            R"(with:{"result":{"error":"RoomClosed","grs_params":null}})"}) {
    server.faults().add(QString("lobby:enterCube=1*") + fault);
    lobby->enterTile("3", keep("up"));
    // What was heard is not cleared between the faults, so the third fault waits for the third
    // notification.
    EXPECT_TRUE(waitFor("Main.rejoinLowerStakeTable", ++back)) << fault;
    EXPECT_FALSE(session->isEntering) << fault;
  }
  alerts->shown.first()->answer(AlertFeedVO::OK);
  EXPECT_EQ(count("Main.moveOnToHigherStakes"), 1) << "the alert's button repeats the request";
}

TEST_F(LobbyTest, ATicketIsPaidAfterALostConnection) {
  const int before = account().chips;
  account().tickets.set("t1", Value::object({{"chips", 500}, {"coins", 3}}));
  main::WalletProxy* wallet = main::WalletProxy::current();
  server.faults().add("lobby:commitTicket=1*cut");
  wallet->commitTicket("t1");
  ASSERT_TRUE(waitFor("Main.restDisconnected"));
  // The connection was cut before the server paid, so the chips have to come from a later attempt.
  EXPECT_EQ(account().chips, before);
  // Any request opens a new connection.
  lobby->getPlayersCount();
  ASSERT_TRUE(waitFor("Main.updateResources"));
  EXPECT_EQ(wallet->chips(), before + 500);
  EXPECT_TRUE(wallet->isSettled());
}

}  // namespace der2::test
