/*
 * Runs delayed calls and keeps the timer handle of each under a numeric id, until the call is done
 * or cleared.
 */
#include "kit/utils/TimerUtils.h"

#include <QHash>

#include "platform/Clock.h"
#include "platform/PerRun.h"

namespace kit::utils {

namespace {

struct Timeouts {
  std::uint32_t next = 0;
  QHash<std::uint32_t, platform::TimerHandle> pending;
};

Timeouts& timeouts() {
  static platform::PerRun<Timeouts> instance;
  return *instance;
}

}  // namespace

std::uint32_t TimerUtils::setTimeOut(const platform::Callback& function, double milliseconds,
                                     const QList<platform::Value>& arguments) {
  const std::uint32_t id = timeouts().next++;
  const auto run = [function = function.held(), arguments, id] {
    function.call({nullptr, arguments});
    // Without this, `pending` would keep an entry for every finished call.
    clearTimeOut(id);
  };
  timeouts().pending.insert(id, platform::after(milliseconds, platform::callback(run)));
  return id;
}

// `take` removes the entry and gives a default handle for an unknown id, so clearing twice cancels
// nothing else.
void TimerUtils::clearTimeOut(std::uint32_t id) { platform::cancel(timeouts().pending.take(id)); }

}  // namespace kit::utils
