#pragma once

#include <QObject>
#include <memory>

#include "platform/EventDispatcher.h"

namespace platform {

// The device's network connection. Tools and tests can cut it.
class Network : public EventDispatcher {
 public:
  static Network& get();

  // Follows the system's network state from now on; an unknown one counts as online.
  void followSystem();

  // Whether the address can be reached. This machine itself can be, even when it is offline.
  bool reaches(const QString& address) const;
  // Cuts or restores all connections. Cutting them sends "lost", as going offline does; listeners
  // then ask `reaches`.
  void setReachable(bool reachable);

 private:
  void setOnline(bool online);

  bool reachable_ = true;
  bool online_ = true;
  std::unique_ptr<QObject> follower_;
};

}  // namespace platform
