#pragma once

#include "client/rest/AbstractRestRequest.h"

namespace der2::rest {

// Takes a bulk answer apart.
class BulkResponse : public IRequestResponse {
 public:
  void handleResponse(AbstractRestRequest& request, const platform::Value& response) override;
  void handleError(AbstractRestRequest&, const platform::Value&) override {}
};

}  // namespace der2::rest
