#pragma once

#include <QRandomGenerator>
#include <optional>

#include "localserver/Accounts.h"
#include "localserver/Texts.h"

namespace localserver {

// An entry of "showWindows": a window that the client opens by itself.
inline Value window(const char* name, const Value& parameters = Value::object()) {
  return Value::object({{"name", name}, {"params", parameters}});
}

// The data and services that the lobby's methods and the rooms share.
class World {
 public:
  struct Options {
    // The folder of the data, and the file of the accounts; if empty, they are not stored.
    QString data;
    QString accounts;
    // The folder of the texts, one JSON file per language.
    QString texts;
    // With the same seed, each run has the same cards, prizes and names.
    std::optional<quint32> seed;
    // Every player has the developer menu.
    bool developers = false;
  };

  World(Clock& clock, const Options& options, const Log& log = {});

  const Value& data(const char* name) const { return data_[name]; }
  // Translates data for a player: the text of each id replaces "{id}".
  Value spoken(const Value& data, const Account& player) {
    return texts_.spoken(data, player.speaks.isEmpty() ? player.locale : player.speaks);
  }
  Value texts(const QString& locale) { return texts_.of(locale); }
  // A number from the client's configuration; 0 if it is missing.
  int setting(const char* id) const;
  int random(int below) { return below > 1 ? random_.bounded(below) : 0; }
  QRandomGenerator& generator() { return random_; }
  // All packages that the store sells, in the shop or in an offer, or only those with these ids.
  QList<Value> packages() const;
  Value packages(const Value& ids) const;
  bool developers() const { return developers_; }
  // An id that nobody can guess.
  QString newId(const char* prefix);

  // The number of the current day in local time, and the seconds that are left of it.
  int today() const;
  int secondsLeftToday() const;

  // Adds a reward that the client collects with `commitTicket`. Returns the ticket's id.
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
