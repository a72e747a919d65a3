/*
 * Runs a group of actions side by side, each in its own proxy, and reports one common end. A proxy
 * leaves the list when it completes, and the one that empties the list makes the block send
 * "complete". The block holds itself from the start until then, or until it is cancelled, since
 * its listeners do not keep it alive.
 */
#include "devlibs/devlib/actions/ActionsParallelBlock.h"

#include "devlibs/logger/Logger.h"
#include "platform/Hold.h"

namespace devlib::actions {

using platform::Ref;

ActionsParallelBlock::ActionsParallelBlock(const ActionList& actions, double delayBefore,
                                           double delayAfter, double timeout)
    : AbstractAction(delayBefore, delayAfter, timeout),
      whenComplete_(weakly(this, &ActionsParallelBlock::handleComplete)) {
  for (const Ref<IAction>& action : actions) {
    running_ += platform::make<ActionProxy>(action, logger::Logger::getChannel("actions"));
  }
}

void ActionsParallelBlock::execute() {
  if (running_.isEmpty()) {
    dispatchEvent("complete");
    return;
  }
  const Ref<ActionsParallelBlock> self(this);
  platform::hold(this);
  // The loops need a copy, because actions that finish at once remove their proxies from running_.
  const QList<Ref<ActionProxy>> proxies = running_;
  for (const Ref<ActionProxy>& proxy : proxies) {
    proxy->addEventListener("complete", whenComplete_);
  }
  for (const Ref<ActionProxy>& proxy : proxies) {
    // An action started earlier in this loop may have cancelled the block, which empties running_;
    // the remaining ones must then not start.
    if (running_.contains(proxy)) proxy->execute();
  }
}

void ActionsParallelBlock::handleComplete(const platform::Event& event) {
  const Ref<ActionProxy> proxy(event.targetAs<ActionProxy>());
  proxy->removeEventListener("complete", whenComplete_);
  running_.removeOne(proxy);
  if (!running_.isEmpty()) return;
  platform::letGo(this);
  dispatchEvent("complete");
}

void ActionsParallelBlock::cancel() {
  const Ref<ActionsParallelBlock> self(this);
  AbstractAction::cancel();
  platform::letGo(this);
  for (const Ref<ActionProxy>& proxy : std::exchange(running_, {})) {
    proxy->removeEventListener("complete", whenComplete_);
    proxy->cancel();
  }
}

ActionList ActionsParallelBlock::actionsSource() const {
  ActionList actions;
  for (const Ref<ActionProxy>& proxy : running_) actions += proxy->action();
  return actions;
}

}  // namespace devlib::actions
