#pragma once

#include "platform/mvc/Actor.h"

namespace platform {

// Created anew for each notification that it is mapped to. It lives on after `execute` as long as
// any of its callbacks exists.
class Command : public Actor {
 public:
  Command() { holdThroughCallbacks(); }
  virtual void execute(const Notification& notification) = 0;
};

}  // namespace platform
