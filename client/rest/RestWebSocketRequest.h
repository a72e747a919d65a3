#pragma once

#include "client/rest/AbstractRestRequest.h"

namespace der2::rest {

// A request over the WebSocket of its address. Priority and bulk flag have no effect.
class RestWebSocketRequest : public AbstractRestRequest {
 public:
  explicit RestWebSocketRequest(const QString& serviceURL, const QString& templateName,
                                const platform::Callback& resultHandler = {},
                                const platform::Callback& faultHandler = {},
                                const Value& params = {}, const QStringList& handledErrors = {},
                                int /*priority*/ = 0, bool /*sendAsBulk*/ = false)
      : AbstractRestRequest(templateName, resultHandler, faultHandler, params, handledErrors),
        serviceURL_(serviceURL) {}

  const QString& serviceURL() const { return serviceURL_; }
  // Whether the request is sent again with the next connection if it has lost its own.
  virtual bool outlastsLine() const { return false; }

 private:
  QString serviceURL_;
};

}  // namespace der2::rest
