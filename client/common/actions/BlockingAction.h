#pragma once

#include "devlibs/devlib/actions/AbstractAction.h"

namespace der2::common::actions {

// Holds its queue until it is released, before or after its turn came.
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
