#pragma once

#include "client/common/AbstractProxy.h"
#include "client/rest/AbstractRestRequest.h"

namespace der2::rest {

// The base of every proxy that sends requests.
class RestableProxy : public common::AbstractProxy {
 public:
  using AbstractProxy::AbstractProxy;

 protected:
  // The Core's request command gets it exactly once, from whatever core.
  void sendRequest(const Ref<AbstractRestRequest>& request);
};

}  // namespace der2::rest
