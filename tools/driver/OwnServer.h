#pragma once

#include <QFile>
#include <QTemporaryDir>
#include <optional>

#include "localserver/Server.h"
#include "platform/Clock.h"

namespace driver {

// A server for this game alone, whose time is the game's.
class OwnServer {
 public:
  // With a seed each run deals, spins and names the same.
  explicit OwnServer(const localserver::Times& times = {}, std::optional<quint32> seed = {}) {
    options_.times = times;
    options_.world.seed = seed;
    options_.world.accounts = folder_.filePath("accounts.json");
    options_.clock = &clock_;
    server_.emplace(options_);
    qputenv("DER2_SERVER", server_->address().toUtf8());
  }

  localserver::Server& server() { return *server_; }
  // It ends and is there again at once, at the same address.
  void restart(bool remembersPlayers) {
    const QStringList ports = server_->address().split(u':');
    options_.lobbyPort = ports[1].toUShort();
    options_.webPort = ports[2].toUShort();
    options_.roomPort = server_->rooms().address().section(u':', 1).toUShort();
    server_.reset();
    if (!remembersPlayers) QFile::remove(options_.world.accounts);
    server_.emplace(options_);
  }
  // With each run anew.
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
