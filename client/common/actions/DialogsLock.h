#pragma once

#include "client/common/Names.h"
#include "client/common/actions/BlockingAction.h"

namespace der2::common::actions {

// Holds back the dialogs that open by themselves.
class DialogsLock {
 public:
  void hold();
  void release();
  bool isHeld() const { return lock_ != nullptr; }

 private:
  Ref<BlockingAction> lock_;
};

}  // namespace der2::common::actions
