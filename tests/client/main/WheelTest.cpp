/*
 * Spins the wheel of fortune in the whole game and checks that the prize at the pointer, the
 * client's wallet and the server's account agree. The fixture opens the wheel from the lobby,
 * spin() plays one spin to its end, and prize() reads the result from the picture and not from the
 * messages. Faults given to the server then cut, lose, delay or refuse single requests, after
 * which both balances must still match and the wheel must work again. The first spin is free and
 * later ones cost 3 Fenniks, so many tests spin once before they start to count.
 */
#include "client/common/LaunchVars.h"
#include "client/main/view/wheel/WheelOfFortuneMediator.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

using main::view::wheel::SliceAssets;
using main::view::wheel::WheelOfFortuneAssets;
using main::view::wheel::WheelOfFortuneMediator;

// Both amounts are compared at once, and PrintTo lets a failed check show them in readable form.
struct Balance {
  std::int64_t chips;
  std::int64_t coins;
  bool operator==(const Balance&) const = default;
  friend void PrintTo(const Balance& balance, std::ostream* out) {
    *out << balance.chips << " chips, " << balance.coins << " Fenniks";
  }
};

class Wheel : public WholeGame {
 protected:
  void SetUp() override {
    reachLobby();
    follow({"tap id footer_wof", "pass 1"});
  }
  void TearDown() override { end(); }

  // The wheel must be open and idle. The three seconds after the result leave time for the dialog
  // to settle before prize() or balance() is read.
  void spin() { follow({"tap id wof_spin", "wait notification wofResult within 20", "pass 3"}); }

  // The number at the pointer.
  static int prize() {
    const platform::Facade* main = common::IMVCActor::getFacade("Main");
    const auto dialog = main->retrieveMediator(WheelOfFortuneMediator::NAME);
    const auto& wheel = *as<WheelOfFortuneAssets>(dialog->view())->wheel;
    for (const Ref<SliceAssets>& slice : wheel.slices) {
      // The remainder lies between -180 and 180, so full turns don't matter: a slice at 90 degrees
      // and a wheel at 450 give 0.
      const double off = std::remainder(slice->wheelRotation() - wheel.rotation(), 360);
      // Allows for rounding in the angles. The commas between thousands are removed, so "1,000" is
      // read as 1000.
      if (std::abs(off) < 0.01) return slice->textField->text().remove(u',').toInt();
    }
    // No slice is exactly at the pointer, for example while the wheel turns.
    return 0;
  }
  // What the client believes the player has, in contrast to serverBalance().
  static Balance balance() {
    const common::PlayerVO& player = *common::IMVCActor::session()->player;
    return {player.chips, player.coins};
  }
  Balance serverBalance() { return {account().chips, account().coins}; }
};

}  // namespace

// SPINS=200 in the environment spins 200 times.
TEST_F(Wheel, StopsAtTheDrawnPrizeAndPaysIt) {
  // Without the variable the value is 0, so 4 spins are made.
  const int count = std::max(4, qEnvironmentVariableIntValue("SPINS"));
  // The loop pays for all spins but the first, and the interrupted spin after it costs 3 more.
  // With 4 spins, 15 Fenniks become 6 after the loop and 3 before the quest.
  account().coins = 3 * count + 3;
  // The account was changed directly on the server, so the client has to load it again.
  follow({"send reloadMenuTiles to Main", "pass 1"});
  Balance expected = serverBalance();
  for (int spins = 0; spins < count && !HasFailure(); ++spins) {
    spin();
    expected = {expected.chips + prize(), expected.coins - (spins == 0 ? 0 : 3)};
    EXPECT_EQ(balance(), expected);
    EXPECT_EQ(serverBalance(), expected);
  }
  // A quest's spin costs nothing and has higher prizes. An earlier spin that still runs must not
  // end the quest.
  follow({"tap id wof_spin", "tap id wof_close", "send showWOF to Main {\"quest\": true}",
          "wait notification wofResult within 20", "pass 3"});
  // Taken from the server, because the prize of the interrupted spin was never read.
  expected = serverBalance();
  spin();
  expected.chips += prize();
  EXPECT_EQ(balance(), expected);
  // A quest allows one spin, after which the wheel closes by itself.
  follow({"gone id wof_spin"});
}

TEST_F(Wheel, CanSpinAgainAfterAFailedSpin) {
  spin();
  // Each rule hits one request. The last one is an answer that arrives but names a prize of 0.
  for (const char* end :
       {"cut", "lost", "silence", "error:Busy", "with:{\"result\":{\"prize\":0}}"}) {
    SCOPED_TRACE(end);
    server.faults().add(QString("lobby:runWheel=1*") + end);
    // Long enough for a silent request to time out, which takes about 20 seconds.
    follow({"tap id wof_spin", "pass 45"});
    // The answer with the prize 0 brings no alert, so there is nothing to confirm.
    if (!QString(end).startsWith("with")) follow({"tap text OK", "pass 1"});
    EXPECT_EQ(balance(), serverBalance());
    const Balance before = serverBalance();
    spin();
    EXPECT_EQ(balance(), (Balance{before.chips + prize(), before.coins - 3}));
    EXPECT_EQ(balance(), serverBalance());
  }
  // The wheel also works again after a time in which the server has refused every request.
  server.faults().add("lobby:*=error:Busy");
  // The rule has no count and refuses every lobby request until the faults are cleared.
  follow({"tap id wof_spin", "pass 5"});
  server.faults().clear();
  follow({"tap text OK", "pass 65"});
  spin();
}

TEST_F(Wheel, AFailedSpinAtATableGivesItsPriceBack) {
  // Uses up the free spin, so that the failed spin at the table has a price to give back.
  spin();
  follow({"tap id wof_close", "tap id assets_lobby_tile_tables", "tap id table1",
          "wait notification gameStart within 60", "tap id footer_wof", "wait id wof_spin"});
  server.faults().add("lobby:runWheel=1*error:Busy");
  follow({"tap id wof_spin", "pass 15"});
  EXPECT_EQ(balance().coins, account().coins);
}

TEST_F(Wheel, ALateConfigurationRestoresNoFreeSpin) {
  follow({"tap id wof_close", "pass 1"});
  // The answer takes 20 seconds, so the spin below is over before it arrives. It was made while
  // the free spin still existed and must not bring it back.
  server.faults().add("lobby:wheelConfig=1*delay:20000");
  follow({"tap id footer_wof"});
  spin();
  follow({"pass 20", "wait text \"Next spin: 3 Fenniks\""});
}

TEST_F(Wheel, ShowsUnlistedPrizesAndPaysAfterLostRequests) {
  // The client already has its list of prizes, so 777 is a prize it does not know and has to put
  // on the wheel when it is drawn.
  for (const Value& prize : server.world().data("wheel")["prizes"].items()) prize.set("chips", 777);
  const Balance poorer = serverBalance();
  spin();
  EXPECT_EQ(prize(), 777);
  EXPECT_EQ(balance(), (Balance{poorer.chips + 777, poorer.coins}));
  for (const char* end : {"cut", "lost", "silence"}) {
    SCOPED_TRACE(end);
    const Balance before = serverBalance();
    server.faults().add(QString("lobby:commitTicket=1*") + end);
    spin();
    // The player is told of the trouble first. After 70 more seconds the server must have booked
    // both the price and the prize.
    follow({"wait text \"Heads up!\" within 30", "tap text OK", "pass 70"});
    EXPECT_EQ(serverBalance(), (Balance{before.chips + prize(), before.coins - 3}));
    EXPECT_EQ(balance(), serverBalance());
  }
}

TEST_F(Wheel, OpensAfterItsConfigurationFailedToLoad) {
  // The second value says whether the player sees an alert. A refused request stays silent.
  const std::pair<const char*, bool> ends[] = {
      {"cut", true}, {"silence", true}, {"error:Busy", false}};
  for (const auto& [end, isTold] : ends) {
    SCOPED_TRACE(end);
    server.faults().add(QString("lobby:wheelConfig=1*") + end);
    comeBack();
    if (isTold) follow({"wait text \"Heads up!\" within 30", "tap text OK", "pass 3"});
    closeDialogs();
    // Gives back the free spin that the round before has used, which is why the coins are expected
    // to stay the same.
    account().nextFreeSpin = 0;
    follow({"tap id footer_wof", "pass 1"});
    const Balance before = serverBalance();
    spin();
    EXPECT_EQ(balance(), (Balance{before.chips + prize(), before.coins}));
    EXPECT_EQ(balance(), serverBalance());
  }
  // Without its prizes the wheel stays closed.
  server.faults().add("lobby:wheelConfig=2*with:{\"result\":null}");
  // Two requests get no prizes: the one at the start and the one that follows. The first tap
  // therefore brings a message and the second opens the wheel.
  comeBack();
  follow({"tap id footer_wof", "wait phrase WOF_notReady", "gone id wof_spin", "tap text OK",
          "tap id footer_wof", "wait id wof_spin"});
  // A wheel that had to wait for its prizes opens after the dialog that has come meanwhile.
  server.faults().add("lobby:wheelConfig=1*error:Busy");
  comeBack();
  follow({R"(send parsePopupsQueue to Main [{"name":"RADIQUEL_SPIN"},
             {"name":"UNLOCKED_BOOST","params":{"boostId":"Show2Spade"}}])",
          "tap text \"Got it!\"", "wait id wof_spin"});
  // Even if the wheel is not opened, the header soon tells when a spin is free.
  server.faults().add("lobby:wheelConfig=1*error:Busy");
  comeBack();
  follow({"wait text \"Free spin in\" within 65"});
}

TEST_F(Wheel, TheTutorialsSpinNeedsNeitherFenniksNorServer) {
  spin();
  account().coins = 0;
  follow({"send reloadMenuTiles to Main", "pass 1"});
  const Balance before = balance();
  common::IMVCActor::session()->sessionStorage()->setProperty("wof_tutorial", "true");
  // Any request to spin would be refused, so a finished spin shows that the tutorial doesn't ask
  // the server.
  server.faults().add("lobby:runWheel=error:Busy");
  spin();
  // The tutorial's prize is fixed at 10 and is only shown. Neither chips nor Fenniks change.
  EXPECT_EQ(prize(), 10);
  EXPECT_EQ(balance(), before);
  // Without the tutorial, the player is asked to buy Fenniks.
  common::IMVCActor::session()->sessionStorage()->setProperty("wof_tutorial", "false");
  follow({"tap id wof_spin", "wait text \"You need 3 Fenniks\"", "tap text Cancel", "pass 1",
          "gone id wof_spin"});
}

TEST_F(Wheel, DoesNotReopenForALinkThatCameWhileItWasOpen) {
  follow({"link spins", "wait text \"Free spins: 4\"", "pass 1", "tap id wof_close", "pass 1",
          "gone id wof_spin"});
}

TEST_F(Wheel, OffersFreeSpinsThatCameWhileItTurned) {
  // The spin already under way used the regular free one, so 3 are left here, where the untouched
  // wheel of the test above shows 4.
  follow({"tap id wof_spin", "pass 1", "link spins", "wait notification wofResult within 20",
          "pass 4", "wait text \"Your next spin is free!\"", "wait text \"Free spins: 3\""});
}

TEST_F(Wheel, NoticesFreeSpinsGainedOrUsedElsewhere) {
  spin();
  // Changed on the server alone. The client has to notice it when the player comes back after 90
  // seconds.
  account().nextFreeSpin = 0;
  follow({"inactive 90", "wait text \"Your next spin is free!\"", "tap id wof_close", "pass 1"});
  // Puts the next free spin out of reach, as if it had been used on another device.
  account().nextFreeSpin = std::numeric_limits<qint64>::max();
  follow({"tap id footer_wof", "wait text \"Next spin: 3 Fenniks\""});
  spin();
  follow({"tap id wof_close", "pass 1"});
  const auto claim = [this](const char* key) {
    common::LaunchVars::setNewValue("bonusKey", key);
    follow({"send claimBonus to Main"});
  };
  // The answers to the claim and to the next configuration are lost, so the client doesn't know at
  // first that the bonus was granted.
  for (const char* method : {"getTicketInfo", "wheelConfig"})
    server.faults().add(QString("lobby:%1=1*lost").arg(method));
  claim("spins");
  follow({"tap text OK", "pass 10", "tap text OK",
          "wait text \"Your next spin is free!\" within 60", "tap id wof_close"});
  // The lost claim has counted on the server, once.
  EXPECT_EQ(account().freeSpins, 3);
  // Even with no spins left the key stays used, so the second claim is refused.
  account().freeSpins = 0;
  claim("spins");
  follow({"wait text \"You have already picked up this bonus.\"", "tap text OK"});
  claim("limit");
  follow({"wait text \"You have had all your bonuses for today.\""});
}

}  // namespace der2::test
