#pragma once

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <optional>

#include "client/Document.h"
#include "client/common/Session.h"
#include "platform/Runtime.h"
#include "tools/driver/OwnServer.h"
#include "tools/driver/Screen.h"
#include "tools/driver/Steps.h"

namespace der2::test {

// What goes wrong at one of several steps. `rule` is a rule for the local server's `Faults` without
// its place; if it is empty, the connection is cut.
struct TroubleAt {
  std::size_t step;
  QString rule;
};
inline void PrintTo(const TroubleAt& trouble, std::ostream* out) {
  *out << trouble.step << ' ' << trouble.rule.toStdString();
}
// Adds one kind of trouble, and for the next step the next kind. With EVERY=1 in the environment,
// it adds all.
inline void addTroubles(std::vector<TroubleAt>& troubles, std::size_t step) {
  const QStringList rules{"*=1*cut", "*=1*lost", "*=silence",
                          "*=with:{\"result\":{\"maintenanceMode\":true}}"};
  for (qsizetype i = 0; i < rules.size(); ++i) {
    if (i == static_cast<qsizetype>((step + 1) % 4) || qEnvironmentVariableIsSet("EVERY"))
      troubles.push_back({step, rules[i]});
  }
}

// The whole game with its own server on the same clock, off screen and without waiting.
class WholeGame : public testing::Test {
 protected:
  void start() {
    platform::Runtime::Options options;
    options.storage = device.path();
    options.steppedClock = true;
    options.waitsForLines = false;
    run.emplace(options);
    ownServer.follow();
    driver.emplace(*run);
    equip();
    run->setDocument(createDocument());
  }
  // Sets up the device's services.
  virtual void equip() {}
  void end() {
    driver.reset();
    run.reset();
  }
  // Runs steps as `tools/drive` does. The test fails at the first step that fails.
  void follow(const QStringList& steps) {
    for (const QString& step : steps) {
      try {
        driver::parseStep(1, step).run(*driver);
      } catch (const platform::Error& error) {
        FAIL() << step.toStdString() << ": " << error.what();
      }
    }
  }
  // Runs a step and returns whether it succeeded.
  bool attempt(const QString& step) {
    try {
      driver::parseStep(1, step).run(*driver);
      return true;
    } catch (const platform::Error&) {
      return false;
    }
  }
  bool shows(const char* text) {
    return driver::Screen(run->stage()).find({.kind = driver::Name::Kind::Text, .words = text}) !=
           nullptr;
  }
  void play(const QStringList& steps) {
    start();
    follow(steps);
    end();
  }

  // Brings a guest who has played before into the lobby.
  void reachLobby() {
    play({kGuest, kReady});
    account().games = 1;
    comeBack();
  }
  void comeBack() {
    end();
    start();
    follow({kReady, "pass 2"});
    closeDialogs();
  }
  // Closes the dialogs that open by themselves.
  static void closeDialogs() {
    common::Session& session = *common::IMVCActor::session();
    session.resetPopupsQueue(false);
    session.popupManager()->closeCurrentPopup();
  }
  localserver::Account& account() { return *server.world().accounts.all().last(); }

  inline static const QString kGuest = QStringLiteral("tap text \"GUEST LOGIN\"");
  inline static const QString kReady = QStringLiteral("wait notification lobbyReady within 20");

  inline static const QStringList kEndTutorial{"wait id tutorial_next_button within 20",
                                               "send showTutorial to Core"};

  driver::OwnServer ownServer{localserver::Times::none()};
  localserver::Server& server = ownServer.server();
  QTemporaryDir device;
  std::optional<platform::Runtime> run;
  std::optional<driver::Driver> driver;
};

// On a phone with a store, ads and a social network.
class PhoneGame : public WholeGame {
 protected:
  PhoneGame() {
    for (const char* id : kIds) qputenv(id, "social.example");
  }
  ~PhoneGame() override {
    for (const char* id : kIds) qunsetenv(id);
  }
  void equip() override {
    phone.plugInto(run->services());
    driver->device = &phone;
  }

  const simulated::Phone phone;

 private:
  static constexpr const char* kIds[]{"DER2_SOCIALAPPID", "DER2_SOCIALSITE"};
};

}  // namespace der2::test
