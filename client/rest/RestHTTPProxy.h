#pragma once

#include <QHash>

#include "client/common/AbstractProxy.h"
#include "client/rest/RestHTTPRequest.h"

namespace der2::rest {

// Carries HTTP requests, one at a time, the others by priority. A failed one is tried again at
// once, up to three times.
class RestHTTPProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("RestHTTPProxy");

  RestHTTPProxy() : AbstractProxy(NAME) {}

  void onRegister() override;
  void callRequest(const platform::Ref<RestHTTPRequest>& request);
  // Sends what was gathered for that address.
  void sendBulk(const QString& serviceURL);

 private:
  void queue(const platform::Ref<RestHTTPRequest>& request);
  void handleComplete();
  void handleError(const platform::ErrorEvent& event);
  void fail(const platform::Value& failure);
  void next();

  platform::Ref<RestHTTPRequest> current_;
  QList<platform::Ref<RestHTTPRequest>> waiting_;
  platform::Ref<platform::HttpLoader> loader_;
  QHash<QString, platform::Ref<BulkRequest>> bulks_;
};

}  // namespace der2::rest
