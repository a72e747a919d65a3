#pragma once

#include "client/common/AbstractProxy.h"
#include "client/rest/AbstractRestRequest.h"

namespace der2::rest {

// The base of every proxy that sends requests.
class RestableProxy : public common::AbstractProxy {
 public:
  using AbstractProxy::AbstractProxy;

 protected:
  // Reaches the Core's request command exactly once, whichever core this proxy belongs to.
  void sendRequest(const Ref<AbstractRestRequest>& request);
};

}  // namespace der2::rest
