/*
 * Keeps the delays, timeout and priority that the runner of an action reads, and reports the
 * action's end unless it was cancelled first.
 */
#include "devlibs/devlib/actions/AbstractAction.h"

namespace devlib::actions {

AbstractAction::AbstractAction(double delayBefore, double delayAfter, double timeout, int priority)
    : delayBefore_(delayBefore), delayAfter_(delayAfter), timeout_(timeout), priority_(priority) {
  holdThroughCallbacks();
}

void AbstractAction::execute() { throw platform::Error("abstract method"); }

void AbstractAction::actionFinished() {
  if (!cancelled_) dispatchEvent("complete");
}

}  // namespace devlib::actions
