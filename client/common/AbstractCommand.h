#pragma once

#include "client/common/IMVCActor.h"

namespace der2::core {
class AssetsLoaderUtil;
}

namespace der2::common {

class AbstractCommand : public platform::Command, public IMVCActor {
 protected:
  // The localised library of the command's own core.
  core::AssetsLoaderUtil* assetsLoaderUtil() const;
  void sendAndRoute(const QString& name, const Value& body = {});
};

}  // namespace der2::common
