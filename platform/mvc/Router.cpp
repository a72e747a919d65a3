/*
 * Passes a notification on to the other connected cores by key, in the order of connecting.
 */
#include "platform/mvc/Router.h"

#include "platform/mvc/Facade.h"

namespace platform {

void Router::connect(const QString& coreKey) {
  if (!cores_.contains(coreKey)) cores_ += coreKey;
}

void Router::disconnect(const QString& coreKey) { cores_.removeAll(coreKey); }

void Router::route(const QString& senderKey, const QString& name, const Value& body) {
  // A copy, since receivers may connect or disconnect cores meanwhile. `hasCore` skips those
  // already removed, which `getInstance` would create anew.
  const QStringList cores = cores_;
  for (const QString& key : cores) {
    if (key == senderKey || !Facade::hasCore(key)) continue;
    Facade::getInstance(key)->sendNotification(name, body);
  }
}

}  // namespace platform
