#pragma once

#include "platform/mvc/Actor.h"

namespace platform {

// Made anew for each notification that it is mapped to. It lives on after `execute` for as long as
// one of its callbacks waits somewhere.
class Command : public Actor {
 public:
  Command() { holdThroughCallbacks(); }
  virtual void execute(const Notification& notification) = 0;
};

}  // namespace platform
