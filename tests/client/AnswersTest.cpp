/*
 * Plays the game against the test server while chosen lobby answers come back empty or late, and
 * checks that the session's chips and coins still equal those of the account on the server. Both
 * tests walk through a list of cases: a fault rule is added for one lobby method, then steps are
 * followed that trigger the request, then the balances are compared. The cases of a test share one
 * running game, so a case begins on the screen where the previous one ended.
 */
#include "client/rest/RestWebSocketProxy.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

class Answers : public PhoneGame {
 protected:
  void SetUp() override { reachLobby(); }
  void TearDown() override { end(); }
};

}  // namespace

// If an answer is empty, the game says so, asks again or changes nothing.
TEST_F(Answers, DoNotBreakTheGameWhenEmpty) {
  const QStringList toTable{"tap id assets_lobby_tile_tables", "tap id table1",
                            "wait notification gameStart within 60"};
  const QStringList leave{"tap id game_exit", "tap phrase Alert_OK", "wait id header_getChips"};
  // The order matters: the third case ends at a table, which the enterLobby case then leaves, and
  // the second runWheel case spins the wheel that the first one has left open.
  const struct {
    const char* method;
    const char* result;
    QStringList steps;
  } cases[] = {
      {"getCubes_V2", "null",
       QStringList{"send reloadMenuTiles to Main", "pass 1"} + toTable + leave},
      {"getCubes_V2",
       "{\"player\":{\"chips\":null,\"coins\":null}}",
       {"send reloadMenuTiles to Main", "pass 1"}},
      {"getCubes_V2",
       "{\"cubes\":[]}",
       {"tap id assets_lobby_tile_tables", "send reloadMenuTiles to Main", "pass 1",
        "tap id table1", "wait notification gameStart within 60",
        "server say {\"template\":\"onPlayerChipsChange\"}", "pass 1"}},
      {"enterLobby", "null", leave},
      {"enterCube", "null", {"tap phrase Cube_QuickPlay_Name", "pass 1"}},
      {"commitTicket", "null", {"link chips", "tap text Claim", "pass 1"}},
      {"getTicketInfo",
       "null",
       {"link fenniks", "wait phrase BonusExpiredDialog_ErrorBonusExpired", "tap phrase Alert_OK"}},
      {"runWheel", "null", {"tap id footer_wof", "tap id wof_spin", "pass 15"}},
      {"runWheel",
       "{\"ticket\":null,\"nextFree\":null}",
       {"tap id wof_spin", "wait notification wofResult within 20", "pass 5", "tap id wof_close"}},
      {"placeGoogleOrder", "null", {"tap id header_getChips", "tap text \"4.99USD\"", "pass 3"}},
      {"confirmGoogleOrder", "null", {"tap id header_getChips", "tap text \"4.99USD\"", "pass 3"}},
      {"setOptions", "null", {"tap id settings_button", "tap text Music", "press back"}},
      {"upgradeAccount",
       "{\"sessionId\":null}",
       {"tap id inbox_button", "tap phrase FBConnectDlg_ButtonText",
        "wait phrase Alert_ConnectFailed", "tap phrase Alert_OK", "wait phrase Player_Guest",
        "send reloadMenuTiles to Main", "pass 1"}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.method);
    // The rule must be in place before the steps cause the request. For runWheel and null it reads
    // lobby:runWheel=1*with:{"result":null}.
    server.faults().add(QString("lobby:%1=1*with:{\"result\":%2}").arg(each.method, each.result));
    follow(each.steps);
    EXPECT_EQ(common::IMVCActor::session()->player->chips, account().chips);
    EXPECT_EQ(common::IMVCActor::session()->player->coins, account().coins);
  }
}

// The first request is answered after the later ones.
TEST_F(Answers, KeepTheBalanceRightInAnyOrder) {
  const QString refresh = "send reloadMenuTiles to Main";
  const auto line = common::IMVCActor::coreFacade()->retrieveProxy<rest::RestWebSocketProxy>(
      rest::RestWebSocketProxy::NAME);
  // The coins change on the server alone, so the client needs a refresh before balances can be
  // compared.
  account().coins = 30;
  follow({refresh, "pass 1"});
  const struct {
    const char* method;
    QStringList steps;
  } cases[] = {
      {"getCubes_V2", {refresh, R"(server players {"chips":5000})", refresh}},
      {"commitTicket", {"link chips", "tap text Claim", "pass 1", "link both", "tap text Claim"}},
      {"unlockTable", {"tap id assets_lobby_tile_tables", "tap id table3", "pass 0.5"}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.method);
    // The delay outlasts the steps, so the request must still be open after them. The limit of
    // 20'000 below is longer than the delay of 15000, so the late answer can arrive before the
    // balances are compared.
    server.faults().add(QString("lobby:%1=1*delay:15000").arg(each.method));
    follow(each.steps);
    EXPECT_FALSE(line->nothingInFlight());
    EXPECT_TRUE(run->stepUntil([&] { return line->nothingInFlight(); }, 20'000));
    EXPECT_EQ(common::IMVCActor::session()->player->chips, account().chips);
    EXPECT_EQ(common::IMVCActor::session()->player->coins, account().coins);
  }
}

}  // namespace der2::test
