#pragma once

#include <QHash>

#include "client/common/AbstractProxy.h"
#include "client/rest/RestHTTPRequest.h"

namespace der2::rest {

// Sends HTTP requests one at a time, by priority. Repeats a failed one at once, up to three times.
class RestHTTPProxy : public common::AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("RestHTTPProxy");

  RestHTTPProxy() : AbstractProxy(NAME) {}

  void onRegister() override;
  void callRequest(const Ref<RestHTTPRequest>& request);
  // Sends the requests gathered for that address.
  void sendBulk(const QString& serviceURL);

 private:
  void queue(const Ref<RestHTTPRequest>& request);
  void handleComplete();
  void handleError(const platform::ErrorEvent& event);
  void fail(const Value& failure);
  void next();

  Ref<RestHTTPRequest> current_;
  QList<Ref<RestHTTPRequest>> waiting_;
  Ref<platform::HttpLoader> loader_;
  QHash<QString, Ref<BulkRequest>> bulks_;
};

}  // namespace der2::rest
