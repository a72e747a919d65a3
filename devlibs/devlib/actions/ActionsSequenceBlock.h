#pragma once

#include "devlibs/devlib/actions/AbstractAction.h"
#include "devlibs/devlib/actions/ActionProxy.h"

namespace devlib::actions {

// Runs its actions one at a time: highest priority first, equal ones in the order of arrival. Sends
// "notEmpty" when it leaves idleness, "complete" and "empty" when it runs dry.
class ActionsSequenceBlock : public AbstractAction {
 public:
  inline static const QString NOT_EMPTY = QStringLiteral("notEmpty");
  inline static const QString EMPTY = QStringLiteral("empty");

  explicit ActionsSequenceBlock(const ActionList& actions = {}, double delayBefore = 0,
                                double delayAfter = 0, double timeout = 0, int priority = 0);

  void pushAction(const platform::Ref<IAction>& action);
  // Takes the actions out of the list given.
  void pushActions(ActionList& actions);
  // Starts the next pending action; one that is running goes on by itself.
  void execute() override;
  // The pending actions stay.
  void cancel() override;

  // Whether nothing is running; pending actions do not count.
  bool empty() const { return !current_; }
  const QList<platform::Ref<ActionProxy>>& actions() const { return pending_; }
  // What is running; none while the block is idle.
  const platform::Ref<ActionProxy>& current() const { return current_; }
  // A push into the idle block starts it.
  void setAutoExecute(bool autoExecute) { autoExecute_ = autoExecute; }
  // While paused, the block does not move on.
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
