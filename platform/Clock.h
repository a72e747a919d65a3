#pragma once

#include <cstdint>

#include "platform/EventDispatcher.h"

namespace platform {

// The one clock that frames, timers, tweens and `now()` follow. Milliseconds.
class Clock {
 public:
  virtual ~Clock() = default;
  virtual double now() const = 0;
  // Milliseconds since 1970 (UTC).
  virtual std::int64_t wallClock() const = 0;
};

// The time since the start of the run.
double now();
std::int64_t wallClock();

// Identifies a scheduled call; 0 is none.
using TimerHandle = std::uint64_t;

// Calls once, on a later turn of the event loop. Keeps the callback's owner alive until then.
TimerHandle after(double milliseconds, const Callback& callback,
                  const QList<Value>& arguments = {});
// Calls repeatedly, until cancelled or until the callback's owner is gone.
TimerHandle every(double milliseconds, const Callback& callback,
                  const QList<Value>& arguments = {});
// Calls each second, for countdowns. If the program has stood still, the missed calls follow.
TimerHandle everySecond(const Callback& callback);
// Like `after`, for giving up an answer. While the program stands still, as on a phone that shows
// another app, no answer can arrive, so that time does not count.
TimerHandle giveUpAfter(double milliseconds, const Callback& callback);
// Does nothing if the call is no longer scheduled.
void cancel(TimerHandle handle);

// Writes one line to the log.
void trace(const QString& line);

}  // namespace platform
