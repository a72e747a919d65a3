#pragma once

#include "client/rest/RestHTTPRequest.h"

namespace der2::social {

// A question to the network's graph that goes out as the game's own requests do, one by one. The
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

// Asks the player to log in again when the error says that his login has run out: once a run, and
// not at a table.
bool tellExpiry(const Value& error);

class FacebookGraphApiResponse : public rest::IRequestResponse, protected common::IMVCActor {
 public:
  void handleResponse(rest::AbstractRestRequest& request, const Value& answer) override;
  // Tells the player when his login has run out, and superusers of any error.
  void handleError(rest::AbstractRestRequest& request, const Value& errorData) override;
};

}  // namespace der2::social
