/*
 * Runs the whole game against a server of its own and checks that a start reaches the lobby or
 * tells the player what went wrong. The tests put fault rules on the server, then let scripted
 * steps tap and wait as a player would. Ending a run discards only the game: the server, its rules
 * and the device's storage live on in the fixture, so rules must be cleared before a run that
 * should meet normal answers.
 */
#include "client/common/StartupRows.h"
#include "tests/client/WholeGame.h"

namespace der2::test {
namespace {

using StartTest = WholeGame;

}  // namespace

// The second run has no login tap, so it must reach the lobby from the storage that the first one
// left. Registering again would make the count 2.
TEST_F(StartTest, AGuestStaysLoggedInAfterARestart) {
  play({kGuest, kReady, "pass 1", "gone text LOADING"});
  play({kReady});
  ASSERT_EQ(server.world().accounts.all().size(), 1);
}

// A server under maintenance may answer all requests of the start. If the game went on afterwards,
// the newcomer would miss the tutorial.
TEST_F(StartTest, RestartsAfterMaintenance) {
  server.faults().add(R"(lobby:*=with:{"result":{"maintenanceMode":true}})");
  start();
  follow({kGuest, "wait text maintenance within 20", "pass 10"});
  server.faults().clear();
  follow({"wait exit within 60"});
  end();
}

struct Trouble {
  const char* fault;
  const char* text;
};

// GoogleTest finds this through the namespace of Trouble and names a failed case by its rule.
void PrintTo(const Trouble& trouble, std::ostream* out) { *out << trouble.fault; }

// An exception is not reported as a connection problem.
TEST_F(StartTest, ReportsAnExceptionAsAFailedStart) {
  // The constructor throws, so the error comes up when the game builds the proxy, not when the row
  // is added below.
  struct Broken : common::AbstractProxy {
    Broken() : AbstractProxy("broken") { throw platform::Error("There is no such picture"); }
  };
  start();
  common::StartupRows& rows = common::StartupRows::get();
  rows.addProxy<Broken>();
  follow({kGuest});
  EXPECT_TRUE(run->stepUntil([this] { return shows("could not start"); }, 60000));
  // The rows are not owned by this run, so the broken one must be taken off again. This relies on
  // it still being the last.
  rows.mainProxies.removeLast();
}

// Nothing waits for this request.
TEST_F(StartTest, HidesTheRefusalOfAnOptionalRequest) {
  server.faults().add("lobby:getQuest=error:Busy");
  play({kGuest, kReady, "pass 2", "gone text Busy"});
}

class StubbornServerTest : public StartTest, public testing::WithParamInterface<const char*> {};

TEST_P(StubbornServerTest, HangingUpAtOneRequestLetsThePlayerIntoAGame) {
  reachLobby();
  end();
  // Added only now, so that the two starts within reachLobby() run without the fault.
  server.faults().add(QString("lobby:%1=cut").arg(GetParam()));
  start();
  follow({kReady, "pass 30"});
  closeDialogs();
  // The alert about the lost connection.
  attempt("tap text OK");
  follow({"pass 1", "tap phrase Cube_QuickPlay_Name", "wait notification gameStart within 60"});
}

INSTANTIATE_TEST_SUITE_P(Each, StubbornServerTest,
                         testing::Values("getOptions", "getPremiumPackages", "getInboxMessages"));

class TroubledStartTest : public StartTest, public testing::WithParamInterface<Trouble> {};

TEST_P(TroubledStartTest, ReportsTheTroubleAndOffersARetry) {
  server.faults().add(GetParam().fault);
  play({kGuest, QString("wait text \"%1\" within 40").arg(GetParam().text),
        "tap text \"TRY AGAIN\"", "wait exit"});
  // The next start has no login tap, so the choice to play as a guest must survive even a failed
  // registration.
  server.faults().clear();
  play({kReady});
}

// A cut, silent or unreadable answer counts as no answer. An error named by the lobby is shown by
// that name, while HTTP status 500 gives the general text.
INSTANTIATE_TEST_SUITE_P(
    Each, TroubledStartTest,
    testing::Values(Trouble{"lobby:connect=cut", "The server does not answer"},
                    Trouble{"lobby:getFlashConfig_V2=cut", "The server does not answer"},
                    Trouble{"lobby:registerPlayerNew=silence", "The server does not answer"},
                    Trouble{"lobby:registerPlayerNew=raw:<html>", "The server does not answer"},
                    Trouble{"lobby:registerPlayerNew=error:NoMoreGuests", "NoMoreGuests"},
                    Trouble{R"(lobby:registerPlayerNew=with:{"result":{"maintenanceMode":true,
                               "sessionId":null}})",
                            "An error occurred"},
                    Trouble{"http:getLocalisations=cut", "The server does not answer"},
                    Trouble{"http:getLocalisations=error:500", "An error occurred"},
                    Trouble{"http:*=error:500", "An error occurred"},
                    Trouble{"lobby:getSounds=cut", "The server does not answer"},
                    Trouble{"lobby:getSounds=error:NoSounds", "NoSounds"}));

}  // namespace der2::test
