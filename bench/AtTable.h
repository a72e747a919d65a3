/*
 * Sets up a complete game for measuring: a server, a runtime with its own temporary storage, and a
 * driver that plays. The constructor logs in, gives the player chips, and asks for the table; each
 * wait must succeed before the next step makes sense. Afterwards callers act through player() and
 * draw through stage().
 */
#pragma once

#include <QTemporaryDir>

#include "client/Document.h"
#include "tools/driver/Driver.h"
#include "tools/driver/OwnServer.h"

namespace bench {

// Runs the whole game and takes a guest to a table. Server and game share a stepped clock.
class AtTable {
 public:
  explicit AtTable(const localserver::Times& times = {}, const QSize& screen = {1200, 800})
      : server_(times), runtime_(options(storage_.path(), screen)), player_(runtime_) {
    using driver::Name;
    server_.follow();
    runtime_.setDocument(der2::createDocument());
    const Name login{.kind = Name::Kind::Text, .words = "GUEST LOGIN"};
    player_.waitFor(login, 20);
    player_.tap(login);
    player_.waitForNotification("lobbyReady", 20);
    player_.tellServer("players", R"({"chips": 100000000})");
    player_.waitFor({.kind = Name::Kind::Id, .words = "tutorial_next_button"}, 20);
    // Skips the newcomer's tour.
    player_.send("showTutorial", "Core", {});
    player_.send("enterCubeExt", "Lobby",
                 platform::Value::object({{"cubeId", "2"}, {"tableId", 1}}));
  }

  driver::Driver& player() { return player_; }
  platform::Stage& stage() const { return runtime_.stage(); }

 private:
  static platform::Runtime::Options options(const QString& storage, const QSize& screen) {
    platform::Runtime::Options options;
    options.width = screen.width();
    options.height = screen.height();
    options.storage = storage;
    options.log = storage + "/log";
    options.steppedClock = true;
    options.waitsForLines = false;
    return options;
  }

  // The order matters: runtime_ takes its paths from storage_, and player_ works on runtime_.
  // Destruction runs backwards, so the runtime is gone before its folder is removed.
  driver::OwnServer server_;
  const QTemporaryDir storage_;
  platform::Runtime runtime_;
  driver::Driver player_;
};

}  // namespace bench
