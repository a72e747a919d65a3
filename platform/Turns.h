#pragma once

#include <functional>
#include <map>
#include <memory>

#include "platform/Clock.h"

namespace platform {

// What is to happen when: the timers of a run, in the order of their times, then of setting.
class Turns {
 public:
  explicit Turns(const Clock& clock) : clock_(clock) {}

  TimerHandle add(double milliseconds, const Callback& callback, const QList<Value>& arguments,
                  bool repeats);
  void cancel(TimerHandle handle);
  // All single calls of the callback that still wait.
  void cancelCalls(const Callback& callback);

  // When the next call is due, or nothing.
  std::optional<double> next() const;
  // Runs the calls that are due now, but none that is set meanwhile.
  void runDue();
  // Forgets everything.
  void clear();

 private:
  struct Entry {
    TimerHandle handle;
    Callback callback;
    QList<Value> arguments;
    double period;  // 0: once
  };
  using Key = std::pair<double, TimerHandle>;

  const Clock& clock_;
  std::map<Key, Entry> entries_;
  std::map<TimerHandle, Key> places_;
  TimerHandle last_ = 0;
};

}  // namespace platform
