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

// A request that is sent again with each new connection, until the server has answered or refused
// it. After three connections have broken at it, it waits a minute before each further try. It ends
// silently with the run or an expired login: the caller has to store whatever the next run must ask
// for again.
class LastingRequest : public LobbyServerRequest {
 public:
  LastingRequest(const QString& templateName, const platform::Callback& answered,
                 const Value& params, const platform::Callback& refused,
                 const QStringList& handledErrors = {});
  bool outlastsLine() const override { return true; }
};

}  // namespace der2::rest
