#include "platform/Turns.h"

#include <cmath>

#include "platform/Uncaught.h"

namespace platform {

TimerHandle Turns::add(double milliseconds, const Callback& callback, const QList<Value>& arguments,
                       bool repeats, bool catchesUp) {
  // Intervals last at least a millisecond: a period of 0 stands for a single call.
  const double delay =
      std::isfinite(milliseconds) ? std::max(milliseconds, repeats ? 1.0 : 0.0) : 0;
  const TimerHandle handle = ++last_;
  const Key key{clock_.now() + delay, handle};
  entries_.emplace(key, Entry{handle, repeats ? callback : callback.held(), arguments,
                              repeats ? delay : 0, catchesUp});
  places_.emplace(handle, key);
  return handle;
}

void Turns::cancel(TimerHandle handle) {
  const auto place = places_.find(handle);
  if (place == places_.end()) return;
  // Destroying the callback may destroy its owner, which may cancel more.
  const auto gone = entries_.extract(place->second);
  places_.erase(place);
}

std::optional<double> Turns::next() const {
  if (entries_.empty()) return std::nullopt;
  return entries_.begin()->first.first;
}

void Turns::runDue() {
  const double now = clock_.now();
  const TimerHandle newest = last_;
  auto at = entries_.begin();
  while (at != entries_.end() && at->first.first <= now) {
    const Key key = at->first;
    if (key.second > newest) {
      ++at;
      continue;
    }
    Entry entry = std::move(at->second);
    entries_.erase(at);
    if (entry.period > 0 && entry.callback.isAlive()) {
      // An interval that was held up fires once, unless it is to catch up.
      const double due = key.first + entry.period;
      const Key again{due > now || entry.catchesUp ? due : now + entry.period, entry.handle};
      places_[entry.handle] = again;
      entries_.emplace(again, entry);
    } else {
      places_.erase(entry.handle);
    }
    guarded([&] { entry.callback.call({nullptr, entry.arguments}); });
    at = entries_.upper_bound(key);
  }
}

void Turns::clear() {
  while (!entries_.empty()) cancel(entries_.begin()->second.handle);
}

}  // namespace platform
