/*
 * Plays the lobby of the whole game through scripted steps against a server whose account the
 * tests can change. Steps passed to follow act on the screen as a player would or wait for a text,
 * an id or a notification. The account is the measure for the balances: tests set it or let the
 * game change it, then compare the header with it. Faults added to the server make chosen requests
 * fail.
 */
#include <QImage>

#include "client/main/WalletProxy.h"
#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

class LobbyScreen : public WholeGame {
 protected:
  void SetUp() override { reachLobby(); }

  // Expects the exact balance of the server in the header.
  void expectServerBalance() {
    // The account is read at the time of the call, so this can follow a purchase without being
    // told the new amounts.
    for (const int balance : {account().chips, account().coins}) {
      follow({QString("wait text \"%1\"")
                  .arg(dorvanuke::utils::StringUtil::addComas(QString::number(balance)))});
    }
  }
  // Changes the balance on the server, and refreshes the lobby.
  void setBalance(int chips, int coins) {
    account().chips = chips;
    account().coins = coins;
    // Writing to the account alone does not reach the client here; the reload fetches the new
    // balance. Waiting for the notification keeps later steps from acting on the old tiles.
    follow({"send reloadMenuTiles to Main", "wait notification menuCubesLoaded"});
    expectServerBalance();
  }
};

const QString kTables = QStringLiteral("tap id assets_lobby_tile_tables");

}  // namespace

TEST_F(LobbyScreen, LeadsToATableAndBack) {
  expectServerBalance();
  // The second drag undoes the first, which brings table1 back for the tap.
  follow({kTables, "tap id lobby_menu_right", "pass 0.5", "tap id lobby_menu_left", "pass 0.5",
          "drag id table2 by -400 0 over 0.3", "pass 2", "drag id table4 by 400 0 over 0.3",
          "pass 2", "tap id table1", "wait id game_exit", "pass 1", "tap id game_exit",
          "wait text \"Leaving now\"", "tap text OK", "wait id assets_lobby_tile_quickplay",
          "pass 1"});
  expectServerBalance();
}

TEST_F(LobbyScreen, UnlocksTheNextTableForFenniks) {
  setBalance(3000, 100);
  follow({kTables, "tap id table3", "wait notification menuCubesLoaded", "pass 3"});
  // The price is not fixed here: it is enough that coins were taken. The header must then show
  // what is left.
  EXPECT_LT(account().coins, 100);
  expectServerBalance();
  follow({"tap id table3", "wait notification showAlert"});
}

TEST_F(LobbyScreen, TellsThePlayerHowManyChipsHeNeeds) {
  setBalance(7, 0);
  follow({kTables, "tap id table1", "wait text \"You need\"", "tap text Cancel", "pass 1",
          "gone text \"You need\"", "press back", "tap id assets_lobby_tile_quickplay",
          "wait text \"You need\"", "tap text Cancel", "pass 1", "gone text \"You need\"",
          "tap id assets_lobby_tile_quickplay", "wait text \"You need\""});
}

// However a request fails, the player is told once at most, and can go on.
TEST_F(LobbyScreen, WorksAgainAfterEveryFailedRequest) {
  // The steps that make the client send this request. More than one step means that the tables
  // were opened on the way, which the loop has to undo with the back key.
  struct Request {
    const char* method;
    QStringList steps;
  };
  const Request requests[] = {{"getCubes_V2", {"send reloadMenuTiles to Main"}},
                              {"enterCube", {"tap id assets_lobby_tile_quickplay"}},
                              {"enterLobby", {"send hideGameTable to Lobby"}},
                              {"unlockTable", {kTables, "tap id table3"}}};
  setBalance(3000, 100);
  account().dailyBonusDay = server.world().today();
  for (const Request& request : requests) {
    for (const char* trouble : {"cut", "silence", "error:Busy"}) {
      SCOPED_TRACE(QString("%1 %2").arg(request.method, trouble).toStdString());
      // The fault hits one request, so the reload that follows the alert can succeed.
      server.faults().add(QString("lobby:%1=1*%2").arg(request.method, trouble));
      follow(request.steps);
      // The wait is long because with "silence" no answer arrives and the client has to give up by
      // itself.
      follow({"wait text OK within 30", "tap text OK", "pass 1", "gone text OK",
              "send reloadMenuTiles to Main", "pass 1", "gone text Reconnecting"});
      if (request.steps.size() > 1) follow({"press back", "pass 1"});
      follow({kTables, "wait id table1", "press back", "pass 1"});
      // After a failed step the screen is in an unknown state, and the remaining cases would
      // report errors that are not their own.
      if (HasFailure()) return;
    }
  }
}

TEST_F(LobbyScreen, ReconnectsByItself) {
  server.faults().add("lobby:getCubes_V2=1*cut");
  follow({"send reloadMenuTiles to Main", "wait text Reconnecting", "wait text OK", "tap text OK",
          "gone text Reconnecting within 6"});
}

TEST_F(LobbyScreen, UnchangedTilesAreNotRedrawn) {
  follow({kTables, "pass 1"});
  QImage picture;
  // The first render brings the picture up to date. The second one gets the same picture, so
  // whatever it paints was caused by the reload.
  run->stage().render(picture);
  follow({"send reloadMenuTiles to Main", "wait notification menuCubesLoaded"});
  std::vector<QRect> painted;
  EXPECT_FALSE(run->stage().render(picture, &painted)) << painted.size();
}

}  // namespace der2::test
