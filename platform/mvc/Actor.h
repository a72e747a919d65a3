#pragma once

#include "platform/EventDispatcher.h"
#include "platform/mvc/Notification.h"

namespace platform {

class Facade;

// What commands, proxies and mediators have in common: the core that they belong to.
class Actor : public EventDispatcher {
 public:
  // The facade of the own core; none before the actor was registered.
  Facade* facade() const;
  const QString& coreKey() const { return coreKey_; }

  // To the own core only / to every other core.
  void sendNotification(const QString& name, const Value& body = {});
  void routeNotification(const QString& name, const Value& body = {});

 private:
  friend class Facade;
  QString coreKey_;
};

}  // namespace platform
