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
// The offset of the local time zone at a moment, in minutes east of Greenwich.
int timeZoneOffset(std::int64_t wallClock);

// Identifies a scheduled call; 0 is none.
using TimerHandle = std::uint64_t;

// Calls once, on a later turn of the event loop. Keeps the callback's owner alive until then.
TimerHandle after(double milliseconds, const Callback& callback,
                  const QList<Value>& arguments = {});
// Calls repeatedly, until cancelled or until the callback's owner is gone.
TimerHandle every(double milliseconds, const Callback& callback,
                  const QList<Value>& arguments = {});
// Does nothing for a handle that is done.
void cancel(TimerHandle handle);

// Sends "timer" after each delay, and "timerComplete" after the last of `repeatCount` (0: no end).
// Keeps itself alive while it runs.
class Timer : public EventDispatcher {
 public:
  explicit Timer(double delay, int repeatCount = 0);
  ~Timer() override;

  void start();
  void stop();
  // Stops, and counts from 0 again.
  void reset();
  bool running() const { return handle_ != 0; }
  double delay() const { return delay_; }
  void setDelay(double delay);

 private:
  void tick();

  double delay_;
  int repeatCount_;
  int count_ = 0;
  TimerHandle handle_ = 0;
};

// Writes one line to the log.
void trace(const QString& line);

}  // namespace platform
