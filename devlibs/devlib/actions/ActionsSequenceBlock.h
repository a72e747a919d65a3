#pragma once

#include "devlibs/devlib/actions/AbstractAction.h"
#include "devlibs/devlib/actions/ActionProxy.h"

namespace devlib::actions {

// Runs its actions one at a time: highest priority first, equal ones in the order of arrival. Sends
// "notEmpty" when it starts to work, and "complete" and "empty" after the last action.
class ActionsSequenceBlock : public AbstractAction {
 public:
  inline static const QString NOT_EMPTY = QStringLiteral("notEmpty");
  inline static const QString EMPTY = QStringLiteral("empty");

  explicit ActionsSequenceBlock(const ActionList& actions = {}, double delayBefore = 0,
                                double delayAfter = 0, double timeout = 0, int priority = 0);

  void pushAction(const platform::Ref<IAction>& action);
  // Moves the actions out of the list.
  void pushActions(ActionList& actions);
  // Starts the next pending action. A running one goes on, but the block no longer waits for it.
  void execute() override;
  // Cancels only the current action.
  void cancel() override;

  // Whether nothing is running; pending actions do not count.
  bool empty() const { return !current_; }
  const QList<platform::Ref<ActionProxy>>& actions() const { return pending_; }
  // The running action, or null while the block is idle.
  const platform::Ref<ActionProxy>& current() const { return current_; }
  // Whether pushing an action into the idle block starts it.
  void setAutoExecute(bool autoExecute) { autoExecute_ = autoExecute; }
  // While paused, the end of an action does not start the next one.
  bool paused() const { return paused_; }
  void setPaused(bool paused);
  // The state of the queue in one line, for logs.
  QString trace() const;

 private:
  void moveOn();
  void handleComplete();
  void leaveCurrent();

  const platform::Callback whenComplete_;
  QList<platform::Ref<ActionProxy>> pending_;
  platform::Ref<ActionProxy> current_;
  bool currentCompleted_ = false;
  bool paused_ = false;
  bool autoExecute_ = false;
};

}  // namespace devlib::actions
