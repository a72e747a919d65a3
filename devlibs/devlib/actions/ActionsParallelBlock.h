#pragma once

#include "devlibs/devlib/actions/AbstractAction.h"
#include "devlibs/devlib/actions/ActionProxy.h"

namespace devlib::actions {

// Starts all its actions at once and ends when the last has ended.
class ActionsParallelBlock : public AbstractAction {
 public:
  explicit ActionsParallelBlock(const ActionList& actions, double delayBefore = 0,
                                double delayAfter = 0, double timeout = 0);

  void execute() override;
  void cancel() override;
  // The actions that have not finished yet.
  ActionList actionsSource() const;

 private:
  void handleComplete(const platform::Event& event);

  const platform::Callback whenComplete_;
  QList<platform::Ref<ActionProxy>> running_;
};

}  // namespace devlib::actions
