/*
 * Works through a queue of actions, with at most one current at a time. Starting takes the first
 * pending proxy, listens to it and executes it; its "complete" brings control back to moveOn,
 * which takes the next or reports the end. The block holds itself while it has a current action
 * and lets go when it leaves that action. A pause lets the current action end but remembers this,
 * so that resuming can carry on.
 */
#include "devlibs/devlib/actions/ActionsSequenceBlock.h"

#include "devlibs/logger/Logger.h"
#include "platform/Hold.h"

namespace devlib::actions {

using platform::Ref;

namespace {
Ref<logger::LoggerChannel> channel() { return logger::Logger::getChannel("actions"); }
}  // namespace

ActionsSequenceBlock::ActionsSequenceBlock(const ActionList& actions, double delayBefore,
                                           double delayAfter, double timeout, int priority)
    : AbstractAction(delayBefore, delayAfter, timeout, priority),
      whenComplete_(weakly(this, &ActionsSequenceBlock::handleComplete)) {
  ActionList list = actions;
  pushActions(list);
}

void ActionsSequenceBlock::pushAction(const Ref<IAction>& action) {
  if (!action) return;
  // Goes behind all actions of equal or higher priority: with 5, 3, 3, 1 pending, a new 3 lands at
  // position 3, before the 1.
  qsizetype at = 0;
  while (at < pending_.size() && pending_[at]->action()->priority() >= action->priority()) ++at;
  pending_.insert(at, platform::make<ActionProxy>(action, channel()));
  channel()->info(QString("adding action [%1] on position : %2, priority : %3")
                      .arg(action->description())
                      .arg(at)
                      .arg(action->priority()));
  if (autoExecute_ && !current_ && !paused_) moveOn();
}

void ActionsSequenceBlock::pushActions(ActionList& actions) {
  while (!actions.isEmpty()) pushAction(actions.takeFirst());
}

void ActionsSequenceBlock::execute() { moveOn(); }

void ActionsSequenceBlock::leaveCurrent() {
  if (!current_) return;
  current_->removeEventListener("complete", whenComplete_);
  current_.reset();
  platform::letGo(this);
}

void ActionsSequenceBlock::moveOn() {
  const Ref<ActionsSequenceBlock> self(this);
  // Tells a start from a continuation: "notEmpty" is sent only when leaving idleness, and "empty"
  // only after an action has run. Executing a block with nothing pending sends just "complete".
  const bool wasIdle = !current_;
  leaveCurrent();
  currentCompleted_ = false;
  if (pending_.isEmpty()) {
    dispatchEvent("complete");
    if (!wasIdle) dispatchEvent(EMPTY);
    return;
  }
  if (wasIdle) dispatchEvent(NOT_EMPTY);
  // Listeners to "notEmpty" may already have started an action or emptied the queue.
  if (pending_.isEmpty() || current_) return;
  const Ref<ActionProxy> next = pending_.takeFirst();
  // Must be set before execute(), since an action that ends at once comes back into moveOn from
  // inside that call.
  current_ = next;
  platform::hold(this);
  next->addEventListener("complete", whenComplete_);
  next->execute();
}

void ActionsSequenceBlock::handleComplete() {
  currentCompleted_ = true;
  if (!paused_) moveOn();
}

void ActionsSequenceBlock::setPaused(bool paused) {
  paused_ = paused;
  // Resuming starts the next action only if the current one ended during the pause.
  if (!paused_ && currentCompleted_) moveOn();
}

void ActionsSequenceBlock::cancel() {
  const Ref<ActionsSequenceBlock> self(this);
  AbstractAction::cancel();
  const Ref<ActionProxy> current = current_;
  // Stops listening first, so that nothing the action sends while being cancelled can start the
  // next one. Pending actions stay in the queue.
  leaveCurrent();
  currentCompleted_ = false;
  if (current) current->cancel();
}

QString ActionsSequenceBlock::trace() const {
  QStringList pending;
  for (const Ref<ActionProxy>& proxy : pending_) pending += proxy->action()->description();
  return "current: " + (current_ ? current_->action()->description() : QString("null")) +
         ", queue (" + QString::number(pending_.size()) + "): " + pending.join(", ");
}

}  // namespace devlib::actions
