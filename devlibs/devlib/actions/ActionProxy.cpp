/*
 * Takes one action through its delays, its run and its end. After the first delay the timeout
 * starts and the action is executed; its "complete" stops the timeout and leads through the second
 * delay to the proxy's own "complete". A timeout or an exception goes straight to that end,
 * without the second delay. Times are given in seconds and turned into milliseconds for the
 * timers, so 0.5 becomes 500.
 */
#include "devlibs/devlib/actions/ActionProxy.h"

#include "platform/Numbers.h"
#include "platform/Uncaught.h"

namespace devlib::actions {

using logger::Log;
using platform::callback;

ActionProxy::ActionProxy(const platform::Ref<IAction>& action,
                         const platform::Ref<logger::LoggerChannel>& logChannel)
    : action_(action), log_(logChannel) {}

ActionProxy::~ActionProxy() {
  platform::cancel(wait_);
  platform::cancel(timeout_);
}

void ActionProxy::log(unsigned level, const QString& message) {
  if (log_) log_->log(level, message);
}

void ActionProxy::execute() {
  if (action_->delayBefore() > 0) {
    wait_ = platform::after(1000 * action_->delayBefore(), callback(this, &ActionProxy::run));
  } else {
    run();
  }
}

void ActionProxy::run() {
  log(Log::INFO, "Executing action: " + action_->description() +
                     ", delayBefore: " + platform::toText(action_->delayBefore()) +
                     ", delayAfter: " + platform::toText(action_->delayAfter()) +
                     ", timeout: " + platform::toText(action_->timeout()));
  platform::cancel(timeout_);
  // The timeout covers only the action itself, not the delays around it. Zero means no limit.
  if (action_->timeout() > 0) {
    timeout_ =
        platform::after(1000 * action_->timeout(), callback(this, &ActionProxy::handleTimeout));
  }
  // Listening must begin before execute(), because an action may finish inside that call.
  action_->addEventListener("complete", callback(this, &ActionProxy::handleComplete));
  try {
    action_->execute();
  } catch (...) {
    log(Log::ERROR, action_->description() + ".execute() exception");
    log(Log::DEBUG, platform::errorText(std::current_exception()));
    // An action that could not start will never report its end.
    platform::cancel(timeout_);
    finish();
  }
}

void ActionProxy::handleComplete() {
  log(Log::DEBUG, "* finished: " + action_->description());
  platform::cancel(timeout_);
  if (action_->delayAfter() > 0) {
    wait_ = platform::after(1000 * action_->delayAfter(), callback(this, &ActionProxy::finish));
  } else {
    finish();
  }
}

// The action is not cancelled here; the proxy just stops listening to it, so a late "complete" is
// not passed on.
void ActionProxy::handleTimeout() {
  log(Log::WARNING, action_->description() + " timeout");
  finish();
}

void ActionProxy::finish() {
  action_->removeEventListener("complete", callback(this, &ActionProxy::handleComplete));
  dispatchEvent("complete");
}

void ActionProxy::cancel() {
  platform::cancel(wait_);
  platform::cancel(timeout_);
  action_->removeEventListener("complete", callback(this, &ActionProxy::handleComplete));
  action_->cancel();
}

}  // namespace devlib::actions
