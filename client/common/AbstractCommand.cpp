/*
 * Looks up the localised library through the core's proxy, giving null if none is registered, and
 * sends a notification inside the core before routing it.
 */
#include "client/common/AbstractCommand.h"

#include "client/core/AssetsLoaderUtil.h"

namespace der2::common {

core::AssetsLoaderUtil* AbstractCommand::assetsLoaderUtil() const {
  const Ref<platform::Proxy> holder = facade()->retrieveProxy(core::AssetsLoaderUtil::PROXY_NAME);
  return holder ? holder->data().as<core::AssetsLoaderUtil>().get() : nullptr;
}

void AbstractCommand::sendAndRoute(const QString& name, const Value& body) {
  sendNotification(name, body);
  routeNotification(name, body);
}

}  // namespace der2::common
