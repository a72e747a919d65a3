/*
 * Plays the client against a server inside the test and checks that rewards from links, daily
 * bonuses, new tables and permissions are neither lost nor paid twice. The fixture brings the game
 * to the lobby; follow() then runs a script of taps, waits and passing time. Requests named in
 * server.faults() fail, and end() followed by start() restarts the game. The balance is read from
 * the server's account() and, in places, from the client's session as well.
 */
#include "client/core/OwedRewards.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

class Rewards : public WholeGame {
 protected:
  void SetUp() override { reachLobby(); }
  void TearDown() override { end(); }

  // Queues a dialog as the server does.
  void offer(const QString& window, const QString& params) {
    // The window's name gets its quotes here, while params goes in as it is and therefore has to
    // be JSON already.
    follow(
        {"send parsePopupsQueue to Main [{\"name\":\"" + window + "\",\"params\":" + params + "}]",
         "pass 1"});
  }
  QString ticket(int chips) { return server.world().giveTicket(account(), chips, 0); }
  // The balance as the client knows it, apart from account().chips on the server. Comparing both
  // shows that the client has learned of a payment.
  static std::int64_t shownChips() { return common::IMVCActor::session()->player->chips; }
};

TEST_F(Rewards, ALinksChipsArriveExactlyOnce) {
  const std::int64_t before = account().chips;
  // Leaving the offer with the back key pays nothing and does not use up the link, which can be
  // opened again.
  follow({"link chips", "wait text \"500 chips\"", "press back", "pass 1", "link chips",
          "wait text \"500 chips\""});
  EXPECT_EQ(account().chips, before);
  // The first claim is cut off, so the chips have to come from a repeat while the 70 pass. A gain
  // of exactly 500 shows that the repeats did not pay twice.
  server.faults().add("lobby:commitTicket=1*cut");
  follow({"tap text \"Claim\"", "tap text \"OK\"", "pass 70"});
  EXPECT_EQ(account().chips, before + 500);
  EXPECT_EQ(shownChips(), before + 500);
  follow({"link chips", "wait text \"You have already picked up this bonus.\""});
}

TEST_F(Rewards, UnclaimedLinksAreOfferedAtEachStart) {
  const std::int64_t before = account().chips;
  // The same link is opened twice while the settings are on screen, yet its offer appears once. It
  // is left with the back key and so has to return at the next start.
  follow({"tap id settings_button", "link both", "link both", "pass 1", "press back",
          "wait text \"700 chips & 5 Fenniks\"", "press back", "pass 1", "gone text \"Fenniks\""});
  end();
  start();
  // The last link in this script is opened but not claimed. The balance therefore grows by 700
  // only, and the open link is what the start after this one has to deal with.
  follow({"link fenniks", kReady, "pass 2", "tap text Claim", "wait text \"700 chips\"",
          "tap text Claim", "link chips", "pass 1"});
  EXPECT_EQ(account().chips, before + 700);
  end();
  // Some servers give a link's reward only to the first request.
  server.faults().add(
      R"(lobby:getTicketInfo=1*with:{"result":{"bonusAssigned":false,"ERROR":"PlayerRewardedBefore"}})");
  start();
  follow({kReady, "pass 2", "gone text OK"});
  // A bonus link that the server has refused does not come again.
  server.faults().add("lobby:getTicketInfo=1*error:Busy");
  follow({"link chips", "tap text OK"});
  end();
  start();
  follow({kReady, "pass 2", "gone text Claim"});
}

TEST_F(Rewards, ABonusCollectedOfflineIsNotOfferedAgain) {
  const std::int64_t before = account().chips;
  // Day 0 makes the account due for a bonus, which the script waits for after the restart.
  account().dailyBonusDay = 0;
  end();
  start();
  follow({kReady, "pass 2", "wait phrase DailyBonusDlg_Title"});
  // Without a number the fault hits each commitTicket until clear(), so the bonus cannot be paid
  // before the restart. Afterwards it must arrive without being offered a second time.
  server.faults().add("lobby:commitTicket=cut");
  follow({"tap phrase DailyBonusDlg_Collect", "tap text OK"});
  server.faults().clear();
  end();
  start();
  follow({kReady, "pass 7", "gone phrase DailyBonusDlg_Title"});
  // The size of the bonus is not set by this test, so any growth counts.
  EXPECT_GT(account().chips, before);
}

TEST_F(Rewards, ARewardLostWithTheConnectionIsClaimedAtTheNextStart) {
  const std::int64_t before = account().chips;
  // Makes a claim whose request is cut off, confirms the alert and then lifts the fault, so that
  // the reward is left owing.
  const auto claim = [this] {
    server.faults().add("lobby:publishPermissionAllowed=cut");
    core::OwedRewards::claim("publishPermissionAllowed");
    follow({"tap text \"OK\""});
    server.faults().clear();
  };
  claim();
  // The 500 owed are paid after coming back, without another claim.
  comeBack();
  EXPECT_EQ(account().chips, before + 500);
  // If the server refuses it while the game is loading, the player is told afterwards.
  claim();
  server.faults().add("lobby:publishPermissionAllowed=1*error:Busy");
  end();
  start();
  follow({kReady, "wait phrase Alert_RewardRefused"});
}

TEST_F(Rewards, TheDailyBonusWaitsForAnOpenAlert) {
  follow({"tap id settings_button"});
  offer("DAILY_BONUS", R"({"bonusReward":{"chips":300},"level":3})");
  // The bonus is already queued when Connect raises the alert. It must stay away while the alert
  // is open and appear once OK is tapped.
  follow({"tap text Connect", "wait phrase Alert_NotAvailable", "pass 2",
          "gone phrase DailyBonusDlg_Title", "tap phrase Alert_OK",
          "wait phrase DailyBonusDlg_Title"});
}

TEST_F(Rewards, AServerThatHangsUpAtAClaimDoesNotShutThePlayerOut) {
  const std::int64_t before = account().chips;
  // The fault stays until clear(), so repeated claims go on losing the connection. The player must
  // reach the tables all the same, and the 500 follow once the fault is gone.
  server.faults().add("lobby:commitTicket=cut");
  follow({"link chips", "tap text Claim", "tap text OK", "pass 15", "tap text OK",
          "gone text Reconnecting", "tap id assets_lobby_tile_tables", "wait id table1"});
  server.faults().clear();
  follow({"pass 70"});
  EXPECT_EQ(account().chips, before + 500);
}

// On the way back from a table.
TEST_F(Rewards, AnOfferThatWasLostWithTheConnectionComesAgain) {
  // With both days at 0 the bonus is due when the lobby is entered again. One enterLobby is lost,
  // and the dialog must still come after the alert.
  account().dailyBonusDay = account().greetedDay = 0;
  server.faults().add("lobby:enterLobby=1*lost");
  follow({"send hideGameTable to Lobby", "tap text OK", "wait phrase DailyBonusDlg_Title"});
}

TEST_F(Rewards, ALinkIsRequestedAgainAfterAFailure) {
  // Each kind of failure hits one request. Once the alert is closed, the offer appears without the
  // player opening the link again.
  for (const char* end : {"cut", "lost", "silence"}) {
    SCOPED_TRACE(end);
    server.faults().add(QString("lobby:getTicketInfo=1*") + end);
    follow({"link chips", "wait text \"Heads up!\" within 30", "tap text OK",
            "wait text \"500 chips\" within 60", "press back"});
  }
  // A refusal is different from a broken connection: here the player opens the link a second time
  // to get the offer.
  server.faults().add("lobby:getTicketInfo=1*error:Busy");
  follow({"link chips", "tap text OK", "link chips", "wait text \"500 chips\""});
}

TEST_F(Rewards, ALinksRewardDoesNotInterruptAGame) {
  // The offer stays away while the game runs and comes after the player has left the table and
  // confirmed it.
  follow({"tap id assets_lobby_tile_tables", "tap id table1",
          "wait notification gameStart within 60", "link chips", "pass 2", "gone text Claim",
          "tap id game_exit", "tap text OK", "wait text Claim"});
}

TEST_F(Rewards, OnlyTheCollectButtonPaysTheDailyBonus) {
  const std::int64_t before = account().chips;
  const QString bonus =
      R"({"bonusReward":{"chips":300,"ticket":"%1"},"base":0,"level":3,"lastDayMultiplier":1})";
  offer("DAILY_BONUS", bonus.arg(ticket(300)));
  follow({"wait text \"Total: 300\"", "press back", "pass 2"});
  EXPECT_EQ(account().chips, before);
  // Both offers below carry this one ticket, so a single Collect settles them and the second
  // dialog must not appear.
  const QString offered = bonus.arg(ticket(300));
  // After a broken connection, the server may offer it again.
  for (int i = 0; i < 2; ++i) offer("DAILY_BONUS", offered);
  follow({"tap text \"Collect\"", "pass 2", "gone text \"Collect\""});
  EXPECT_EQ(account().chips, before + 300);
  EXPECT_EQ(shownChips(), before + 300);
}

TEST_F(Rewards, RewardsSurviveARefusalOrExpiredLogin) {
  const std::int64_t before = account().chips;
  const QString bonus = QString(R"({"bonusReward":{"chips":300,"ticket":"%1"}})").arg(ticket(300));
  // Each round refuses one commitTicket with another code and expects the text that belongs to it.
  // Both rounds offer the same ticket, so after comeBack() it must bring 300 once and not 600.
  for (const auto& [code, text] : {std::pair{"Busy", "Alert_RewardRefused"},
                                   std::pair{"gametable_loginExpired", "gametable_loginExpired"}}) {
    SCOPED_TRACE(code);
    server.faults().add(QString("lobby:commitTicket=1*error:") + code);
    offer("DAILY_BONUS", bonus);
    follow({"tap text \"Collect\"", QString("wait phrase ") + text, "tap text OK", "pass 1"});
    EXPECT_EQ(account().chips, before);
  }
  comeBack();
  EXPECT_EQ(account().chips, before + 300);
}

TEST_F(Rewards, ClosingTheNewTableDialogPaysItsReward) {
  const QString table = R"({"ticket":"%1","newAvailableTableDefinition":{"cubeId":"2","tableId":1,
      "title":"Cube_Tables_Name","unit":50,"reward":{"chips":70},
      "unlockCharacterAssetPath":"{static}/none_99.png"}})";
  // The server lets nobody in with less than 1,000 chips, so the player needs both rewards.
  const std::int64_t before = account().chips = 925;
  int left = 0;
  for (const char* way : {"press back", "tap text \"Play there now\""}) {
    SCOPED_TRACE(way);
    // The raw text spans several lines; simplified() turns the breaks into single spaces, so the
    // message is one line.
    const QString offered = table.simplified().arg(ticket(70));
    // After a broken connection, the server may offer it again.
    for (int i = 0; i < 2; ++i) offer("UNLOCKED_TABLE", offered);
    follow({"wait text \"new table: Tables\"", way, "pass 2",
            "gone phrase UnlockTable_Congratulations"});
    // At the table, the ante is staked at once.
    EXPECT_EQ(account().chips + account().staked, before + 70 * ++left);
  }
  // A stake shows that the second way out really led to a table.
  EXPECT_GT(account().staked, 0);
}

TEST_F(Rewards, AnUnknownBoostShowsNoWrongName) {
  offer("UNLOCKED_BOOST", R"({"boostId":"XPmultiplier"})");
  follow({"wait text \"XP Multiplier\"", "tap text \"Got it!\"", "pass 1"});
  // The dialog must still open for this id, but without the name that belongs to the first one.
  offer("UNLOCKED_BOOST", R"({"boostId":"CardExplosion"})");
  follow({"wait text \"Got it!\"", "gone text \"XP Multiplier\""});
}

}  // namespace
}  // namespace der2::test
