#pragma once

#include <QList>
#include <QString>
#include <optional>

namespace localserver {

// A fault that is caused on purpose.
struct Fault {
  enum class Kind {
    Cut,      // the connection closes, and nothing is done
    Lost,     // all is done, but the connection closes before the answer
    Silence,  // no answer
    Delay,    // the answer comes `detail` milliseconds late
    Error,    // the answer is the error `detail`
    With,     // the JSON object `detail` is merged into the answer, unless that is a refusal
    Raw,      // the text `detail` is sent in place of the answer
  };

  QString place;
  QString name;
  Kind kind = Kind::Cut;
  QString detail;
  // How many times it happens; below 0, until it is cleared.
  int times = -1;
};

// The active faults. A rule reads "PLACE:NAME=KIND", "PLACE:NAME=KIND:DETAIL" or, to end after N
// times, "PLACE:NAME=N*KIND:DETAIL". PLACE is lobby, room or http; NAME is a method, a room's
// message or the last part of a path, "connect" for the connection itself, or "*" for all messages.
class Faults {
 public:
  // Throws an `Error` for a rule that it can't read.
  void add(const QString& rule);
  void clear() { faults_.clear(); }
  // Returns the fault for this message, if any, and counts it. `Error` does not apply to messages
  // that the server sends by itself.
  std::optional<Fault> take(const QString& place, const QString& name, bool saidByServer = false);
  // Whether a rule suppresses all messages of this place until it is cleared.
  bool silences(const QString& place) const;

 private:
  QList<Fault> faults_;
};

}  // namespace localserver
