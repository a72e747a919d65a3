#pragma once

#include "devlibs/devlib/actions/AbstractAction.h"

namespace der2::common::actions {

// Blocks its queue until `release` is called, which may happen before its turn.
class BlockingAction : public devlib::actions::AbstractAction {
 public:
  explicit BlockingAction(int priority = 0) : AbstractAction(0, 0, 0, priority) {}
  void execute() override {
    if (released_) actionFinished();
  }
  void release() {
    released_ = true;
    actionFinished();
  }

 private:
  bool released_ = false;
};

}  // namespace der2::common::actions
