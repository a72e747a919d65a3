#pragma once

#include <QList>
#include <QString>
#include <optional>

namespace localserver {

// One thing that goes wrong on purpose.
struct Fault {
  enum class Kind {
    Cut,      // the connection closes, and nothing is done
    Lost,     // all is done, but the connection closes before the answer
    Silence,  // no answer
    Delay,    // the answer comes late; `detail` milliseconds
    Error,    // the answer is the error `detail`
    With,     // the JSON object `detail` is worked into the answer, unless that is a refusal
    Raw,      // the text `detail` is sent in its place
  };

  QString place;
  QString name;
  Kind kind = Kind::Cut;
  QString detail;
  // How often; below 0 for ever.
  int times = -1;
};

// The faults to play. A rule reads "PLACE:NAME=KIND", "PLACE:NAME=KIND:DETAIL" or, to end after N
// times, "PLACE:NAME=N*KIND:DETAIL". PLACE is lobby, room or http; NAME a method, a room's message
// or the last part of a path, "connect" for the connection itself, or "*" for all messages.
class Faults {
 public:
  // Throws an `Error` for a rule that it can't read.
  void add(const QString& rule);
  void clear() { faults_.clear(); }
  // The fault for this message, which is then counted. What the server says itself can't be
  // answered with an error.
  std::optional<Fault> take(const QString& place, const QString& name, bool saidByServer = false);
  // Whether every message there gets lost until further notice.
  bool silences(const QString& place) const;

 private:
  QList<Fault> faults_;
};

}  // namespace localserver
