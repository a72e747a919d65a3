#pragma once

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <optional>

#include "client/Document.h"
#include "client/common/Session.h"
#include "localserver/Server.h"
#include "platform/Runtime.h"
#include "tools/driver/Screen.h"
#include "tools/driver/Steps.h"

namespace der2::test {

// What goes wrong at one step of several: a rule of the local server, of lobby or room; without one
// the connection is cut.
struct TroubleAt {
  std::size_t step;
  QString rule;
};
inline void PrintTo(const TroubleAt& trouble, std::ostream* out) {
  *out << trouble.step << ' ' << trouble.rule.toStdString();
}
// One of the rules, another at each step; with EVERY=1 all of them.
inline void addTroubles(std::vector<TroubleAt>& troubles, std::size_t step) {
  const QStringList rules{"*=1*cut", "*=1*lost", "*=silence",
                          "*=with:{\"result\":{\"maintenanceMode\":true}}"};
  for (qsizetype i = 0; i < rules.size(); ++i) {
    if (i == static_cast<qsizetype>((step + 1) % 4) || qEnvironmentVariableIsSet("EVERY"))
      troubles.push_back({step, rules[i]});
  }
}

// The whole game against a server of its own, off screen and without waiting.
class WholeGame : public testing::Test {
 protected:
  void start() {
    qputenv("DER2_SERVER", server.address().toUtf8());
    platform::Runtime::Options options;
    options.storage = device.path();
    options.steppedClock = true;
    options.waitsForLines = false;
    run.emplace(options);
    driver.emplace(*run);
    equip();
    run->setDocument(createDocument());
  }
  // What the device has beside the game.
  virtual void equip() {}
  void end() {
    driver.reset();
    run.reset();
  }
  // As in the files of tools/drive. Fails with the first step that does.
  void follow(const QStringList& steps) {
    for (const QString& step : steps) {
      try {
        driver::parseStep(1, step).run(*driver);
      } catch (const platform::Error& error) {
        FAIL() << step.toStdString() << ": " << error.what();
      }
    }
  }
  // Whether that was possible.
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

  // A guest who has played before, in the lobby.
  void reachLobby() {
    play({kGuest, kReady});
    account().games = 1;
    comeBack();
  }
  void comeBack() {
    end();
    start();
    follow({kReady, "pass 2"});
    putAway();
  }
  // What offers itself to him there.
  static void putAway() {
    common::Session& session = *common::IMVCActor::session();
    session.resetPopupsQueue(false);
    session.popupManager()->closeCurrentPopup();
  }
  localserver::Account& account() { return *server.world().accounts.all().last(); }

  inline static const QString kGuest = QStringLiteral("tap text \"GUEST LOGIN\"");
  inline static const QString kReady = QStringLiteral("wait notification lobbyReady within 20");

  // A new player who is not led any further.
  inline static const QStringList kNotLed{"wait id tutorial_next_button within 20",
                                          "send showTutorial to Core"};

  localserver::Server server;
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

  const doubles::Doubles phone;

 private:
  static constexpr const char* kIds[]{"DER2_SOCIALAPPID", "DER2_SOCIALSITE"};
};

}  // namespace der2::test
