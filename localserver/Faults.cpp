/*
 * Keeps fault rules in the order in which they were added and finds the one that hits a message.
 * The first match wins, so an earlier rule hides a later one for the same message until it is used
 * up or cleared. `silences` only looks and counts nothing.
 */
#include "localserver/Faults.h"

#include <QRegularExpression>
#include <algorithm>

#include "platform/Error.h"
#include "platform/Json.h"

namespace localserver {

namespace {

// The list must keep the order of `Fault::Kind`, since the index is cast: "delay" is at 3, which
// is `Delay`.
std::optional<Fault::Kind> kindNamed(const QString& name) {
  static const QStringList names{"cut", "lost", "silence", "delay", "error", "with", "raw"};
  const auto place = names.indexOf(name);
  if (place < 0) return std::nullopt;
  return static_cast<Fault::Kind>(place);
}

}  // namespace

void Faults::add(const QString& rule) {
  static const QRegularExpression form("^(lobby|room|http):([^=]+)=(?:(\\d+)\\*)?(\\w+)(?::(.*))?$",
                                       QRegularExpression::DotMatchesEverythingOption);
  const auto match = form.match(rule.trimmed());
  const auto kind = kindNamed(match.captured(4));
  if (!match.hasMatch() || !kind) throw platform::Error("Not a fault: " + rule);
  const QString detail = match.captured(5);
  // The result is dropped: parsing here makes bad JSON fail when the rule is added, not while an
  // answer is sent.
  if (kind == Fault::Kind::With) platform::json::parse(detail);
  const int times = match.captured(3).isEmpty() ? -1 : match.captured(3).toInt();
  faults_.append({match.captured(1), match.captured(2), *kind, detail, times});
}

std::optional<Fault> Faults::take(const QString& place, const QString& name, bool saidByServer) {
  for (qsizetype i = 0; i < faults_.size(); ++i) {
    Fault& fault = faults_[i];
    const bool named = fault.name == name || (fault.name == "*" && name != "connect");
    if (fault.place != place || !named) continue;
    if (saidByServer && fault.kind == Fault::Kind::Error) continue;
    const Fault taken = fault;
    // With 2, the first call leaves 1 and the second removes the rule; -1 is never counted down.
    if (fault.times > 0 && --fault.times == 0) faults_.removeAt(i);
    return taken;
  }
  return std::nullopt;
}

bool Faults::silences(const QString& place) const {
  return std::ranges::any_of(faults_, [&](const Fault& fault) {
    return fault.place == place && fault.name == "*" && fault.kind == Fault::Kind::Silence &&
           fault.times < 0;
  });
}

}  // namespace localserver
