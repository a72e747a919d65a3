/*
 * Runs a repeating call through a handle that is nonzero while the timer runs, and counts ticks; a
 * repeat count of 0 or less sets no limit.
 */
#include "platform/Clock.h"

namespace platform {

Timer::Timer(double delay, int repeatCount) : delay_(delay), repeatCount_(repeatCount) {}

Timer::~Timer() { cancel(handle_); }

void Timer::start() {
  if (handle_ || (repeatCount_ > 0 && count_ >= repeatCount_)) return;
  // Held while it runs: often nobody else keeps a running timer.
  handle_ = every(delay_, callback(this, &Timer::tick).held());
}

void Timer::stop() { cancel(std::exchange(handle_, 0)); }

void Timer::reset() {
  stop();
  count_ = 0;
}

void Timer::setDelay(double delay) {
  delay_ = delay;
  if (!handle_) return;
  stop();
  start();
}

void Timer::tick() {
  // Stopping may drop the last reference, so this one lasts until both events are sent.
  const Ref<Timer> self(this);
  ++count_;
  const bool last = repeatCount_ > 0 && count_ >= repeatCount_;
  if (last) stop();
  dispatchEvent("timer");
  if (last) dispatchEvent("timerComplete");
}

}  // namespace platform
