#include "client/rest/BulkResponse.h"

#include "client/rest/RestHTTPRequest.h"

namespace der2::rest {

void BulkResponse::handleResponse(AbstractRestRequest& request, const Value& response) {
  BulkRequest& bulk = dynamic_cast<BulkRequest&>(request);
  for (const Value& element : response.items()) {
    bulk.handleResponse(element["template"].toText(), element["response"]);
  }
}

}  // namespace der2::rest
