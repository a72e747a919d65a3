#pragma once

#include "client/common/IMVCActor.h"

namespace der2::common {

// The base of every proxy of the game. Used directly, it just holds a value under a name.
class AbstractProxy : public platform::Proxy, public IMVCActor {
 public:
  explicit AbstractProxy(const QString& name = {}, const Value& data = {}) : Proxy(name, data) {}

 protected:
  void sendAndRoute(const QString& name, const Value& body = {}) {
    sendNotification(name, body);
    routeNotification(name, body);
  }
};

}  // namespace der2::common
