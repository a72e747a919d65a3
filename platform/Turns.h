#pragma once

#include <functional>
#include <map>
#include <memory>

#include "platform/Clock.h"

namespace platform {

// The scheduled calls of a run, by their due time, then in the order of adding.
class Turns {
 public:
  explicit Turns(const Clock& clock) : clock_(clock) {}

  TimerHandle add(double milliseconds, const Callback& callback, const QList<Value>& arguments,
                  bool repeats, bool catchesUp = false);
  void cancel(TimerHandle handle);

  // When the next call is due, or nothing.
  std::optional<double> next() const;
  // Runs the calls that are due now, but none that are added meanwhile.
  void runDue();
  void clear();

 private:
  struct Entry {
    TimerHandle handle;
    Callback callback;
    QList<Value> arguments;
    double period;  // 0: once
    bool catchesUp;
  };
  using Key = std::pair<double, TimerHandle>;

  const Clock& clock_;
  std::map<Key, Entry> entries_;
  std::map<TimerHandle, Key> places_;
  TimerHandle last_ = 0;
};

}  // namespace platform
