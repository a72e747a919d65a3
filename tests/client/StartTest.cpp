#include <QTemporaryDir>

#include "client/Document.h"
#include "localserver/Server.h"
#include "platform/Runtime.h"
#include "tools/driver/Steps.h"

namespace {

// The whole game against a server of its own, off screen and without waiting.
class StartTest : public testing::Test {
 protected:
  // Starts the game, follows the steps and ends it. Fails with the first step that does.
  void play(const QStringList& steps) {
    qputenv("DER2_SERVER", server.address().toUtf8());
    platform::Runtime::Options options;
    options.storage = device.path();
    options.steppedClock = true;
    platform::Runtime run(options);
    driver::Driver driver(run);
    run.setDocument(der2::createDocument());
    for (const QString& step : steps) {
      try {
        driver::parseStep(1, step).run(driver);
      } catch (const platform::Error& error) {
        FAIL() << step.toStdString() << ": " << error.what();
      }
    }
  }

  localserver::Server server;
  QTemporaryDir device;
};

const QString kGuest = "tap text \"GUEST LOGIN\"";
const QString kReady = "wait notification lobbyReady within 20";

}  // namespace

TEST_F(StartTest, AGuestReachesTheMainViewAndComesBackByHimself) {
  play({kGuest, kReady, "pass 1", "gone text LOADING"});
  play({kReady});
  ASSERT_EQ(server.world().accounts.all().size(), 1);
}

struct Trouble {
  const char* fault;
  const char* told;
};

void PrintTo(const Trouble& trouble, std::ostream* out) { *out << trouble.fault; }

class TroubledStartTest : public StartTest, public testing::WithParamInterface<Trouble> {};

TEST_P(TroubledStartTest, TellsWhatIsWrongAndOffersAWayOn) {
  server.faults().add(GetParam().fault);
  play({kGuest, QString("wait text \"%1\" within 40").arg(GetParam().told),
        "tap text \"TRY AGAIN\"", "wait exit"});
  server.faults().clear();
  play({kReady});
}

INSTANTIATE_TEST_SUITE_P(
    Each, TroubledStartTest,
    testing::Values(Trouble{"lobby:connect=cut", "The server does not answer"},
                    Trouble{"lobby:getFlashConfig_V2=cut", "The server does not answer"},
                    Trouble{"lobby:registerPlayerNew=silence", "The server does not answer"},
                    Trouble{"lobby:registerPlayerNew=raw:<html>", "The server does not answer"},
                    Trouble{"lobby:registerPlayerNew=error:NoMoreGuests", "NoMoreGuests"},
                    Trouble{"http:getLocalisations=error:500", "The server does not answer"},
                    Trouble{"lobby:getOptions=cut", "The server does not answer"},
                    Trouble{"lobby:getSounds=error:NoSounds", "NoSounds"}));
