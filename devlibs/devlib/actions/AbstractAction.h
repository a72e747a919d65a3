#pragma once

#include "devlibs/devlib/actions/IAction.h"

namespace devlib::actions {

class AbstractAction : public IAction {
 public:
  explicit AbstractAction(double delayBefore = 0, double delayAfter = 0, double timeout = 0,
                          int priority = 0);

  // Throws "abstract method".
  void execute() override;
  void cancel() override { cancelled_ = true; }

  int priority() const override { return priority_; }
  double delayBefore() const override { return delayBefore_; }
  double delayAfter() const override { return delayAfter_; }
  double timeout() const override { return timeout_; }
  void setTimeout(double seconds) { timeout_ = seconds; }

  // Sends "complete", unless the action was cancelled. May also be called from outside.
  void actionFinished();

 protected:
  bool cancelled() const { return cancelled_; }
  // A callback for a block that listens to its own actions. Unlike other callbacks of an action, it
  // does not keep the block alive: the block and its actions would keep each other alive for ever.
  template <class Block, class... Parameters>
  static platform::Callback weakly(Block* block, void (Block::*method)(Parameters...)) {
    return platform::callback(
        [method, weak = platform::Weak<Block>(block)](Parameters... arguments) {
          if (const platform::Ref<Block> alive = weak.hold()) (alive.get()->*method)(arguments...);
        });
  }

 private:
  double delayBefore_;
  double delayAfter_;
  double timeout_;
  int priority_;
  bool cancelled_ = false;
};

}  // namespace devlib::actions
