#pragma once

#include "client/rest/AbstractRestRequest.h"

namespace der2::rest {

// Takes a bulk answer apart.
class BulkResponse : public IRequestResponse {
 public:
  void handleResponse(AbstractRestRequest& request, const Value& response) override;
  void handleError(AbstractRestRequest&, const Value&) override {}
};

}  // namespace der2::rest
