#pragma once

#include "client/rest/AbstractRestRequest.h"

namespace der2::rest {

// Splits a bulk answer into the answers of its requests.
class BulkResponse : public IRequestResponse {
 public:
  void handleResponse(AbstractRestRequest& request, const Value& response) override;
  void handleError(AbstractRestRequest&, const Value&) override {}
};

}  // namespace der2::rest
