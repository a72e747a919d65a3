#pragma once

#include "localserver/Server.h"
#include "platform/Clock.h"

namespace driver {

// A server for this game alone, whose time is the game's.
class OwnServer {
 public:
  // With a seed each run deals, spins and names the same.
  explicit OwnServer(const localserver::Times& times = {}, std::optional<quint32> seed = {})
      : server_(options(times, seed, clock_)) {
    qputenv("DER2_SERVER", server_.address().toUtf8());
  }

  localserver::Server& server() { return server_; }
  // With each run anew.
  void follow() {
    time_ = 0;
    platform::every(30, platform::callback([this] {
                      const auto now = static_cast<qint64>(platform::now());
                      clock_.step(now - std::exchange(time_, now));
                    }));
  }

 private:
  static localserver::Server::Options options(const localserver::Times& times,
                                              std::optional<quint32> seed,
                                              localserver::Clock& clock) {
    localserver::Server::Options options;
    options.times = times;
    options.world.seed = seed;
    options.clock = &clock;
    return options;
  }

  localserver::SteppedClock clock_;
  localserver::Server server_;
  qint64 time_ = 0;
};

}  // namespace driver
