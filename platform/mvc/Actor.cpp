/*
 * Looks the core up by key at every call instead of storing a pointer, so what is sent after the
 * core's removal is silently dropped.
 */
#include "platform/mvc/Actor.h"

#include "platform/mvc/Facade.h"

namespace platform {

Facade* Actor::facade() const {
  return Facade::hasCore(coreKey_) ? Facade::getInstance(coreKey_).get() : nullptr;
}

void Actor::sendNotification(const QString& name, const Value& body) {
  if (const Ref<Facade> core = facade()) core->sendNotification(name, body);
}

void Actor::routeNotification(const QString& name, const Value& body) {
  if (const Ref<Facade> core = facade()) core->routeNotification(name, body);
}

}  // namespace platform
