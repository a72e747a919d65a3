#pragma once

#include "platform/EventDispatcher.h"
#include "platform/mvc/Notification.h"

namespace platform {

class Facade;

// What commands, proxies and mediators have in common: the core that they belong to.
class Actor : public EventDispatcher {
 public:
  // The facade of the actor's core; null before the actor is registered.
  Facade* facade() const;
  const QString& coreKey() const { return coreKey_; }

  // To the actor's own core only.
  void sendNotification(const QString& name, const Value& body = {});
  // To every other core.
  void routeNotification(const QString& name, const Value& body = {});

 private:
  friend class Facade;
  QString coreKey_;
};

}  // namespace platform
