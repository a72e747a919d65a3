/*
 * Plays the tutorial of a new player in the whole game and checks that it always leaves him able
 * to play. The tests with the real script follow kGuidedTaps or kSteps while requests fail, the
 * connection breaks or the player taps elsewhere. Those derived from ScriptTest run short scripts
 * of their own to try single commands and ways out. Nearly all of them end with a check that the
 * tutorial is over, and expectPlayable() then proves that nothing is locked and a game really
 * starts.
 */
#include "client/common/StartupRows.h"
#include "client/core/GuiElementsManagerProxy.h"
#include "client/gameTable/GameTableProxy.h"
#include "client/tutorial/TutorialSystem.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

using common::IMVCActor;
using tutorial::TutorialSystem;

// In the order in which the tutorial asks for them. "help_next" stands for three pages and has to
// be tapped three times.
const QStringList kGuidedTaps{"tutorial_next_button",
                              "footer_wof",
                              "wof_spin",
                              "assets_lobby_tile_tables",
                              "table1",
                              "help_next",
                              "help_startPlay"};

class Newcomer : public WholeGame {
 protected:
  void TearDown() override { end(); }

  // Enters as a guest and waits until the tutorial has shown its first button.
  void arrive() {
    start();
    follow({kGuest, kReady, "wait id tutorial_next_button within 30"});
  }
  static bool isGuided() {
    return TutorialSystem::current() && TutorialSystem::current()->isRunning();
  }
  // A variable that was never set gives an empty text, which differs from "false".
  static QString variable(const char* name) {
    return IMVCActor::session()->sessionStorage()->getProperty(name).toText(QString());
  }

  bool canTap(const QString& id) {
    const auto object = core::GuiElementsManagerProxy::elements()->getObjectByID(id);
    if (!object || !object->isOnStage()) return false;
    platform::Stage& stage = run->stage();
    // Looks for the topmost object at the middle of the button and goes up through its parents.
    // The button can be tapped if it is met on the way. If a dialog or a lock lies above it, the
    // search ends at the top with null.
    const platform::DisplayObject* under = stage.objectUnder(object->getBounds(&stage).center());
    while (under && under != object.get()) under = under->parent();
    return under;
  }
  // Taps whatever the tutorial allows, until it ends.
  void finishTutorial(const QStringList& extraSteps = {}) {
    // Each round lasts at least a second, so a tutorial that hangs is given up after 300 rounds
    // and fails the check below.
    for (int second = 0; second < 300 && isGuided(); ++second) {
      for (const QString& id : kGuidedTaps) {
        // The object can vanish between the check and the tap, so the tap is only attempted.
        if (canTap(id)) attempt("tap id " + id);
      }
      for (const QString& step : extraSteps) attempt(step);
      follow({"pass 1"});
    }
    EXPECT_FALSE(isGuided());
  }
  // Expects that nothing is locked and the next table starts.
  void expectPlayable() {
    EXPECT_FALSE(core::GuiElementsManagerProxy::elements()->leavesNothingToTap());
    // These variables hold back a game or change the wheel. The tutorial must have set them back
    // itself, as missing ones would read as empty.
    for (const char* name : {"hold_game_start", "grs_manual", "wof_tutorial"})
      EXPECT_EQ(variable(name), "false") << name;
    attempt("tap text OK");
    // A player who is already at a table only has to wait for his game.
    if (!IMVCActor::session()->playing)
      follow({"send enterCubeExt to Lobby {\"cubeId\": \"2\", \"tableId\": 1}"});
    EXPECT_TRUE(driver->playUntil([] { return variable("numGames").toInt() > 0; }, 120));
  }
};

struct Fault {
  const char* rule;
};
// Names the rule in the test's output, where the parameter would otherwise be hard to recognise.
void PrintTo(const Fault& fault, std::ostream* out) { *out << fault.rule; }

class UnluckyNewcomer : public Newcomer, public testing::WithParamInterface<Fault> {};

// The steps of a newcomer until he leaves his first table, and whether they need the server.
const struct {
  QString words;
  bool asksServer;
} kSteps[]{{"tap id tutorial_next_button", false},
           {"tap id footer_wof", false},
           {"tap id wof_spin", true},
           {"tap id assets_lobby_tile_tables", false},
           {"tap id table1", true},
           {"tap id help_next", false},
           {"tap id help_next", false},
           {"tap id help_next", false},
           {"tap id help_startPlay", true},
           {"wait notification gameStart within 60", true},
           {"tap id game_exit", true}};

// Steps that need the server are tried with each kind of trouble. The others get one entry with an
// empty rule, for which the test cuts the connection instead. `step` is an index into kSteps.
std::vector<TroubleAt> troubles() {
  std::vector<TroubleAt> result;
  for (std::size_t step = 0; step < std::size(kSteps); ++step) {
    if (kSteps[step].asksServer)
      addTroubles(result, step);
    else
      result.push_back({step, {}});
  }
  return result;
}

class StrandedNewcomer : public Newcomer, public testing::WithParamInterface<TroubleAt> {
 protected:
  void doStep(const QString& words) {
    // While the player is guided, the arrow shows that the tutorial is ready for the next step. A
    // tap before that could be swallowed.
    if (isGuided()) follow({"wait id tutorial_arrow within 20"});
    attempt(words);
  }
  // Any message about the connection or maintenance will do, and so will a dialog that can be
  // cancelled.
  bool isTold() { return shows("connection") || shows("maintenance") || shows("Cancel"); }
};

// The tutorial with the test's own script.
class ShortTutorial : public TutorialSystem {
 public:
  using TutorialSystem::TutorialSystem;
  // Static, because the game creates the tutorial itself and the test has no object to give the
  // script to. It must be set before the player enters.
  inline static QString text;

 protected:
  QString readScript() const override { return text; }
};

class ScriptTest : public Newcomer {
 protected:
  void runScript(const QString& script) {
    ShortTutorial::text = script;
    start();
    // Swapped after the start and before the login, so that the tutorial which begins for the new
    // guest is the one with the test's script.
    common::StartupRows::get().tutorialSystem.is<ShortTutorial>();
    follow({kGuest, kReady, "pass 3"});
  }
  void TearDown() override {
    Newcomer::TearDown();
    // The rows outlive the test, so the real tutorial is put back for those that follow.
    common::StartupRows::get().tutorialSystem.is<TutorialSystem>();
  }
};

}  // namespace

TEST_F(Newcomer, IsGuidedOnceAndAtHisOwnPace) {
  arrive();
  for (const QString& id : kGuidedTaps) {
    // Half a minute without a tap must neither end the tutorial nor move it on.
    follow({"pass 30"});
    ASSERT_TRUE(isGuided()) << id.toStdString();
    const QString tap = "tap id " + id;
    follow(id == "help_next" ? QStringList{tap, tap, tap} : QStringList{tap, "pass 8"});
  }
  EXPECT_FALSE(isGuided());
  expectPlayable();
  end();
  start();
  // The second start needs no login as a guest, and the finished tutorial doesn't come again.
  follow({kReady, "pass 4"});
  EXPECT_FALSE(isGuided());
}

TEST_F(Newcomer, ReachesATableDespiteStrayTaps) {
  arrive();
  const QStringList fidgets{"tap at 300 480",
                            "tap at 300 480",
                            "tap at 1150 780",
                            "press back",
                            "pass 3",
                            "tap text Cancel",
                            "drag at 600 600 to at 200 600 over 0.2"};
  finishTutorial(fidgets);
  expectPlayable();
}

TEST_F(Newcomer, IsStillGuidedAfterALostConnection) {
  arrive();
  // Covers the five taps before the rules are shown. The connection is lost for 6 seconds before
  // each of them.
  for (const QString& id : kGuidedTaps.first(kGuidedTaps.indexOf("help_next"))) {
    follow({"cut 6", "pass 6", "tap text OK", "pass 6"});
    ASSERT_TRUE(isGuided()) << id.toStdString();
    follow({"tap id " + id, "pass 8"});
  }
  EXPECT_TRUE(isGuided());
}

TEST_F(Newcomer, RestartsATutorialLeftInTheMiddle) {
  arrive();
  follow({"tap id tutorial_next_button", "pass 1", "tap id footer_wof", "pass 1"});
  end();
  start();
  // The first button appears again, so the tutorial begins anew and doesn't go on at the wheel.
  follow({kReady, "wait id tutorial_next_button within 20"});
  finishTutorial();
  expectPlayable();
}

TEST_F(Newcomer, CanBuyWhenSentToTheShop) {
  // The server refuses the table for lack of chips, which leads the tutorial's player to the shop.
  // There the tutorial has to end, or the shop's buttons would stay locked.
  server.faults().add("lobby:enterCube=1*error:NotEnoughChips");
  arrive();
  for (const QString& id : kGuidedTaps.first(kGuidedTaps.indexOf("help_next")))
    follow({"tap id " + id, "pass 8"});
  follow({"tap text \"Get more\" #2", "pass 0.5"});
  EXPECT_FALSE(isGuided());
  follow({"tap id premium_close"});
}

TEST_P(UnluckyNewcomer, CanPlayDespiteAFailedRequest) {
  // Set before the start, since some of these requests are made while the game loads.
  server.faults().add(GetParam().rule);
  arrive();
  finishTutorial({"tap text OK", "tap text Cancel"});
  expectPlayable();
}

INSTANTIATE_TEST_SUITE_P(
    Each, UnluckyNewcomer,
    testing::Values(Fault{"lobby:getCubes_V2=1*silence"}, Fault{"lobby:getCubes_V2=2*error:Busy"},
                    Fault{"lobby:wheelConfig=1*silence"}, Fault{"lobby:wheelConfig=1*error:Busy"},
                    Fault{"lobby:runWheel=1*error:Busy"}, Fault{"lobby:runWheel=1*silence"},
                    Fault{"lobby:commitTicket=1*silence"}, Fault{"lobby:enterCube=1*error:Busy"},
                    Fault{"lobby:enterCube=1*silence"},
                    Fault{"lobby:enterCube=1*error:NotEnoughChips"},
                    Fault{"lobby:enterCube=1*cut"}));

TEST_P(StrandedNewcomer, IsToldOfTheTroubleAndLosesNothing) {
  const auto& [step, rule] = GetParam();
  const auto& [words, asksServer] = kSteps[step];
  arrive();
  for (std::size_t i = 0; i < step; ++i) doStep(kSteps[i].words);
  if (!rule.isEmpty()) {
    // The rule has no place of its own, so it is given to both servers. It is added only now,
    // after the earlier steps have gone through undisturbed.
    for (const char* place : {"lobby:", "room:"}) server.faults().add(place + rule);
  }
  doStep(words);
  // A step that sends nothing has no request to disturb, so the connection is cut for 20 seconds
  // after it.
  if (rule.isEmpty()) follow({"cut 20"});
  // The table and the rules can be used without the lobby.
  const auto canGoOn = [this] { return isTold() || canTap("help_next") || canTap("game_exit"); };
  EXPECT_TRUE(run->stepUntil(canGoOn, 30000));

  // With the faults gone, 70 seconds give the client time to connect again and repeat what was
  // lost.
  server.faults().clear();
  follow({"pass 70"});
  finishTutorial({"tap text OK"});
  // At a table the two amounts may differ for the moment, so they are compared only outside a
  // game.
  if (!IMVCActor::session()->playing)
    EXPECT_EQ(IMVCActor::session()->player->chips, account().chips);
  // No ticket may be left open, as it would stand for a payment that was never settled.
  EXPECT_EQ(account().tickets.size(), 0);
  expectPlayable();
}

INSTANTIATE_TEST_SUITE_P(Each, StrandedNewcomer, testing::ValuesIn(troubles()));

TEST_F(ScriptTest, SkippingAsksFirstAndCleansUp) {
  // The unknown command and the object that doesn't exist must not stop the script before its last
  // screen. The part under "#dispose" runs when the tutorial ends, which the variable `cleaned`
  // shows.
  runScript(
      "#dispose\nsetSessionVariable(cleaned, yes)\n#main_first\nnonsense()\n"
      "pointAtObject(nowhere, 0)\nshowWelcomeScreen()\n"
      "showTutorialScreen(AlertDlg_AccountSwitch, next)\n");
  ASSERT_TRUE(isGuided());
  // Cancelling the question keeps the tutorial going. Only the second time is it confirmed.
  follow({"tap at 600 400", "pass 4", "texts fit", "tap text Skip", "pass 1", "tap text Cancel",
          "pass 1"});
  ASSERT_TRUE(isGuided());
  follow({"tap text Skip", "pass 1", "tap text OK", "wait notification exitTutorial"});
  EXPECT_FALSE(isGuided());
  EXPECT_EQ(variable("cleaned"), "yes");
  expectPlayable();
}

TEST_F(ScriptTest, SkippingWorksAlthoughThePanelHasClosedMeanwhile) {
  // The panel closes after 8 seconds, but the question is answered after 12. By then the panel
  // with the Skip button is gone, and the answer must still count.
  runScript(
      "#main_first\nshowTutorialScreen(tutorial_lobby_wof)\ndelay(8)\nhideTutorialScreen()\n"
      "lockGUI()\ndelay(99)\n");
  follow({"tap text Skip", "pass 12", "tap text OK", "wait notification exitTutorial"});
  EXPECT_FALSE(isGuided());
}

TEST_F(ScriptTest, PlayNowLeadsToATable) {
  // The long delay keeps the script busy and the screen locked, so it is the button that ends the
  // tutorial and not the end of the script.
  runScript("#main_first\nshowTutorialScreen(tutorial_lobby_wof, playNow)\nlockGUI()\ndelay(99)\n");
  follow({"tap text \"Play now\"", "wait notification enterCubeExt"});
  EXPECT_FALSE(isGuided());
}

TEST_F(ScriptTest, LeavingAHeldTableReturnsToTheLobby) {
  // The game is held back and only the exit can be tapped, so leaving is the one way on.
  runScript(
      "#main_first\nsetSessionVariable(hold_game_start, true)\nlockGUI(game_exit)\ndelay(99)\n");
  follow({"send enterCubeExt to Lobby {\"cubeId\": \"2\", \"tableId\": 1}", "tap id game_exit",
          "pass 1"});
  EXPECT_FALSE(isGuided());
  EXPECT_FALSE(IMVCActor::session()->playing);
  // The connection to the table's server must be gone too, or the next table could not be entered
  // afresh.
  EXPECT_FALSE(IMVCActor::getFacade("GameTable")
                   ->retrieveProxy<gameTable::GameTableProxy>(gameTable::GameTableProxy::NAME)
                   ->gameServerConnector());
  expectPlayable();
}

TEST_F(ScriptTest, AnInvalidScriptDoesNotLockTheGame) {
  // The message in the braces can't be read. The tutorial must then give up without leaving a lock
  // behind, so the wheel can be opened at once.
  runScript("#main_first\ngrs_in({no message})\n");
  EXPECT_FALSE(isGuided());
  follow({"tap id footer_wof", "wait id wof_spin"});
}

}  // namespace der2::test
