#pragma once

#include "client/common/Names.h"
#include "client/common/actions/BlockingAction.h"

namespace der2::common::actions {

// Keeps back the dialogs that nobody has asked for.
class DialogsLock {
 public:
  void hold();
  void release();
  bool isHeld() const { return lock_ != nullptr; }

 private:
  Ref<BlockingAction> lock_;
};

}  // namespace der2::common::actions
