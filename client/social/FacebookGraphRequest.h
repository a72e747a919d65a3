#pragma once

#include "client/rest/RestHTTPRequest.h"

namespace der2::social {

// A request to the network's graph, which takes its turn among the game's own HTTP requests. The
// result handler gets the whole answer.
class FacebookGraphRequest : public rest::RestHTTPRequest {
 public:
  explicit FacebookGraphRequest(const QString& path, const platform::Callback& resultHandler = {},
                                const platform::Callback& faultHandler = {},
                                const Value& params = {});
  Ref<rest::IRequestResponse> response() override;

 protected:
  Value baseRequestParams() const override;
};

// Returns whether the error says that the player's login has expired. If so, asks him to log in
// again: once per run, and not at a table.
bool tellExpiry(const Value& error);

class FacebookGraphApiResponse : public rest::IRequestResponse, protected common::IMVCActor {
 public:
  void handleResponse(rest::AbstractRestRequest& request, const Value& answer) override;
  // Tells the player if his login has expired, and superusers of any other error.
  void handleError(rest::AbstractRestRequest& request, const Value& errorData) override;
};

}  // namespace der2::social
