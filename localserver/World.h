#pragma once

#include <QRandomGenerator>
#include <optional>

#include "localserver/Accounts.h"

namespace localserver {

// What the lobby's methods and the rooms stand on together.
class World {
 public:
  struct Options {
    // Where the tables of data lie, and the accounts; no file: they end with the run.
    QString data;
    QString accounts;
    // With a seed each run deals, spins and names the same.
    std::optional<quint32> seed;
    // Every player has the developer menu.
    bool developers = false;
  };

  World(Clock& clock, const Options& options);

  const Value& data(const char* name) const { return data_[name]; }
  // A number of the client's configuration.
  int setting(const char* id) const;
  int random(int below) { return below > 1 ? random_.bounded(below) : 0; }
  QRandomGenerator& generator() { return random_; }
  // The store's packages of these ids.
  Value packages(const Value& ids) const;
  bool developers() const { return developers_; }
  // An id that nobody can guess.
  QString newId(const char* prefix);

  // The local day, and what is left of it.
  int today() const;
  int secondsLeftToday() const;

  // A reward that the client collects with `commitTicket`.
  QString giveTicket(Account& player, int chips, int coins);

  Clock& clock;
  Accounts accounts;

 private:
  Value data_;
  QRandomGenerator random_;
  bool developers_;
};

}  // namespace localserver
