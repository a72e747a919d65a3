#pragma once

#include <QFile>
#include <QTemporaryDir>
#include <optional>

#include "localserver/Server.h"
#include "platform/Clock.h"

namespace driver {

// A server for this game alone, which runs on the game's clock.
class OwnServer {
 public:
  // With the same seed, each run has the same cards, prizes and names.
  explicit OwnServer(const localserver::Times& times = {}, std::optional<quint32> seed = {}) {
    options_.times = times;
    options_.world.seed = seed;
    options_.world.accounts = folder_.filePath("accounts.json");
    options_.clock = &clock_;
    server_.emplace(options_);
    qputenv("DER2_SERVER", server_->address().toUtf8());
  }

  localserver::Server& server() { return *server_; }
  // Ends the server and starts it again at the same address.
  void restart(bool remembersPlayers) {
    const QStringList ports = server_->address().split(u':');
    options_.lobbyPort = ports[1].toUShort();
    options_.webPort = ports[2].toUShort();
    options_.roomPort = server_->rooms().address().section(u':', 1).toUShort();
    server_.reset();
    // Otherwise it would give its tickets the same names again.
    if (options_.world.seed) ++*options_.world.seed;
    if (!remembersPlayers) QFile::remove(options_.world.accounts);
    server_.emplace(options_);
  }
  // Ties the server's clock to the game's. Must be called after each start of the game.
  void follow() {
    time_ = 0;
    platform::every(30, platform::callback([this] {
                      const auto now = static_cast<qint64>(platform::now());
                      clock_.step(now - std::exchange(time_, now));
                    }));
  }

 private:
  const QTemporaryDir folder_;
  localserver::SteppedClock clock_;
  localserver::Server::Options options_;
  std::optional<localserver::Server> server_;
  qint64 time_ = 0;
};

}  // namespace driver
