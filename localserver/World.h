#pragma once

#include <QRandomGenerator>
#include <optional>

#include "localserver/Accounts.h"
#include "localserver/Texts.h"

namespace localserver {

// What the client opens by itself, in "showWindows".
inline Value window(const char* name, const Value& parameters = Value::object()) {
  return Value::object({{"name", name}, {"params", parameters}});
}

// What the lobby's methods and the rooms stand on together.
class World {
 public:
  struct Options {
    // Where the tables of data lie, and the accounts; no file: they end with the run.
    QString data;
    QString accounts;
    // One JSON file of texts a language.
    QString texts;
    // With a seed each run deals, spins and names the same.
    std::optional<quint32> seed;
    // Every player has the developer menu.
    bool developers = false;
  };

  World(Clock& clock, const Options& options, const Log& log = {});

  const Value& data(const char* name) const { return data_[name]; }
  // What the player is to read, in his language: data name texts as "{id}".
  Value spoken(const Value& data, const Account& player) {
    return texts_.spoken(data, player.speaks.isEmpty() ? player.locale : player.speaks);
  }
  Value texts(const QString& locale) { return texts_.of(locale); }
  // A number of the client's configuration.
  int setting(const char* id) const;
  int random(int below) { return below > 1 ? random_.bounded(below) : 0; }
  QRandomGenerator& generator() { return random_; }
  // All that the store sells, in the shop or in an offer; then those of these ids.
  QList<Value> packages() const;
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
  Texts texts_;
  std::optional<QRandomGenerator> seeded_;
  QRandomGenerator& random_;
  bool developers_;
};

}  // namespace localserver
