#include "client/common/actions/DialogsLock.h"

#include "client/common/Session.h"

namespace der2::common::actions {

namespace {
// Above every dialog.
constexpr int kPriority = 999;
}  // namespace

// Releasing a lock moves the queue on, so the new lock must be in the queue first.
void DialogsLock::hold() {
  const auto before = std::exchange(lock_, make<BlockingAction>(kPriority));
  IMVCActor::session()->popupsQueue()->pushAction(lock_);
  if (before) before->release();
}

void DialogsLock::release() {
  if (const auto lock = std::exchange(lock_, nullptr)) lock->release();
}

}  // namespace der2::common::actions
