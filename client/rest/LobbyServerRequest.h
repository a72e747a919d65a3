#pragma once

#include "client/rest/RestWebSocketRequest.h"

namespace der2::rest {

// A call to the lobby server, with the session's ids as soon as there are any.
class LobbyServerRequest : public RestWebSocketRequest {
 public:
  explicit LobbyServerRequest(const QString& templateName,
                              const platform::Callback& resultHandler = {},
                              const Value& params = {}, const platform::Callback& faultHandler = {},
                              const QStringList& handledErrors = {}, int priority = 0,
                              bool sendAsBulk = false);

  Ref<IRequestResponse> response() override;

 protected:
  Value baseRequestParams() const override;
};

}  // namespace der2::rest
