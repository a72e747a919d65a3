/*
 * Runs two actions that do their work at once and call actionFinished before execute returns.
 */
#include "devlibs/devlib/actions/SimpleActions.h"

#include "platform/Clock.h"

namespace devlib::actions {

void CallFunctionAction::execute() {
  function_.call({nullptr, arguments_});
  actionFinished();
}

void TraceAction::execute() {
  platform::trace(message_);
  actionFinished();
}

}  // namespace devlib::actions
