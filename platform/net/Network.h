#pragma once

#include "platform/EventDispatcher.h"

namespace platform {

// The device's connection. Tools and tests cut it to see what the game makes of that.
class Network : public EventDispatcher {
 public:
  static Network& get();

  bool isReachable() const { return reachable_; }
  // Without a connection whatever is open breaks off ("lost"), and nothing new gets through.
  void setReachable(bool reachable);

 private:
  bool reachable_ = true;
};

}  // namespace platform
