/*
 * Turns requests into what the HTTP loader sends and splits a bulk's answer among its members. A
 * single request sends its parameters as they are, while a bulk writes a JSON list with the
 * template and parameters of each member. Answers are matched to members by template name.
 */
#include "client/rest/RestHTTPRequest.h"

#include "client/rest/BulkResponse.h"
#include "client/rest/StaticServerResponse.h"
#include "platform/Json.h"
#include "platform/Text.h"

namespace der2::rest {

platform::HttpRequest RestHTTPRequest::getRequest() const {
  return {address(), method_, params(), {}};
}

Value RestHTTPRequest::bulkObject() const {
  return Value::object({{"template", templateName()}, {"params", params()}});
}

Ref<IRequestResponse> StaticServerRequest::response() { return make<StaticServerResponse>(); }

void BulkRequest::addRequest(const Ref<RestHTTPRequest>& request) {
  requests_ += request;
  // Higher priorities come first in the list: for 5 and 2 the comparison gives -3.
  platform::sortBy<Ref<RestHTTPRequest>>(
      requests_, [](const auto& a, const auto& b) { return b->priority() - a->priority(); });
}

platform::HttpRequest BulkRequest::getRequest() const {
  const Value list = Value::list();
  // Members leave the bulk only when answered, so a repeated bulk lists them again.
  for (const Ref<RestHTTPRequest>& request : requests_) list.append(request->bulkObject());
  platform::HttpRequest bulk = RestHTTPRequest::getRequest();
  bulk.data = platform::json::write(list);
  bulk.contentType = "application/json";
  return bulk;
}

Ref<IRequestResponse> BulkRequest::response() { return make<BulkResponse>(); }

void BulkRequest::handleResponse(const QString& templateName, const Value& bulkResponse) {
  for (qsizetype i = 0; i < requests_.size(); ++i) {
    if (requests_[i]->templateName() != templateName) continue;
    // Removed before its handlers run, so a second answer with the same template name goes to the
    // next such member. A name without a match is ignored.
    const Ref<RestHTTPRequest> request = requests_.takeAt(i);
    request->response()->handleResponse(*request, bulkResponse);
    return;
  }
}

}  // namespace der2::rest
