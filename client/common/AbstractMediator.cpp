/*
 * Looks up the localised library through the core's proxy, giving null if the mediator has no
 * facade or the proxy isn't registered.
 */
#include "client/common/AbstractMediator.h"

#include "client/core/AssetsLoaderUtil.h"

namespace der2::common {

core::AssetsLoaderUtil* AbstractMediator::localizationAssetsUtil() const {
  const platform::Facade* own = facade();
  const Ref<platform::Proxy> holder =
      own ? own->retrieveProxy(core::AssetsLoaderUtil::PROXY_NAME) : nullptr;
  return holder ? holder->data().as<core::AssetsLoaderUtil>().get() : nullptr;
}

}  // namespace der2::common
