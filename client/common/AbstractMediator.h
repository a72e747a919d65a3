/*
 * Gives mediators access to their core's localised library and a way to send a notification
 * locally first and then route it.
 */
#pragma once

#include "client/common/IMVCActor.h"

namespace der2::core {
// Declared only, since a pointer is all this header needs.
class AssetsLoaderUtil;
}

namespace der2::common {

class AbstractMediator : public platform::Mediator, public IMVCActor {
 public:
  explicit AbstractMediator(const QString& name = {},
                            const Ref<platform::DisplayObject>& viewComponent = nullptr)
      : Mediator(name, viewComponent) {}

 protected:
  // The localised library of the mediator's own core.
  core::AssetsLoaderUtil* localizationAssetsUtil() const;
  void sendAndRoute(const QString& name, const Value& body = {}) {
    sendNotification(name, body);
    routeNotification(name, body);
  }
};

}  // namespace der2::common
