/*
 * Implements two clocks that keep one pending call for each owner, in a map by the owner's
 * address, and take it out before running it. The system clock leaves the waiting to Qt timers,
 * while the stepped one runs calls only within `step`.
 */
#include "localserver/Clock.h"

#include <QDateTime>
#include <QTimer>

namespace localserver {

qint64 SystemClock::now() const { return QDateTime::currentMSecsSinceEpoch(); }

void SystemClock::after(const void* owner, int milliseconds, Call call) {
  // The timer's context object. When the entry is replaced or erased, it is destroyed, and Qt then
  // drops the timer.
  auto link = std::make_unique<QObject>();
  QTimer::singleShot(milliseconds, link.get(), [this, owner] {
    // Removed before the call, which may schedule the next one or destroy the owner.
    const auto waiting = waiting_.extract(owner);
    waiting.mapped().call();
  });
  waiting_[owner] = {std::move(link), std::move(call)};
}

void SystemClock::forget(const void* owner) { waiting_.erase(owner); }

void SteppedClock::after(const void* owner, int milliseconds, Call call) {
  waiting_[owner] = {now_ + milliseconds, ++order_, std::move(call)};
}

void SteppedClock::step(qint64 milliseconds) {
  const qint64 end = now_ + milliseconds;
  for (;;) {
    // Searched anew each time, since a call may add or forget others. One that is scheduled during
    // the step and falls due before its end runs too. Calls due at the same time run in the order
    // of their scheduling.
    const auto next = std::min_element(waiting_.begin(), waiting_.end(), [](auto& a, auto& b) {
      return std::pair(a.second.due, a.second.order) < std::pair(b.second.due, b.second.order);
    });
    if (next == waiting_.end() || next->second.due > end) break;
    // A call with a negative delay must not turn the time back.
    now_ = std::max(now_, next->second.due);
    const auto due = waiting_.extract(next);
    due.mapped().call();
  }
  now_ = end;
}

}  // namespace localserver
