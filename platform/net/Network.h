#pragma once

#include <QObject>
#include <memory>

#include "platform/EventDispatcher.h"

namespace platform {

// The device's connection. Tools and tests cut it to see what the game makes of that.
class Network : public EventDispatcher {
 public:
  static Network& get();

  // Keeps to what the system says from now on; a state that it does not know counts as online.
  void followSystem();

  // Whether anything gets through to the address. This machine itself needs no network for that.
  bool reaches(const QString& address) const;
  // Whether anything gets through at all. What an end of either kind cuts hears "lost" and asks
  // `reaches`.
  void setReachable(bool reachable);

 private:
  void setOnline(bool online);

  bool reachable_ = true;
  bool online_ = true;
  std::unique_ptr<QObject> follower_;
};

}  // namespace platform
