/*
 * Describes HTTP requests for the proxy that sends them. The proxy reads the priority and the bulk
 * flag to decide when a request goes out, then asks it for the data to load and for a response
 * object to handle the answer. A bulk is itself a request, so it is queued, repeated and answered
 * like a single one, and passes the answers on to its members.
 */
#pragma once

#include "client/rest/AbstractRestRequest.h"
#include "platform/net/HttpLoader.h"

namespace der2::rest {

// A request over HTTP, by default a POST.
class RestHTTPRequest : public AbstractRestRequest {
 public:
  explicit RestHTTPRequest(const QString& serviceURL, const QString& templateName,
                           const platform::Callback& resultHandler = {},
                           const platform::Callback& faultHandler = {}, const Value& params = {},
                           const QStringList& handledErrors = {}, int priority = 0,
                           bool sendAsBulk = false)
      : AbstractRestRequest(templateName, resultHandler, faultHandler, params, handledErrors),
        serviceURL_(serviceURL),
        priority_(priority),
        sendAsBulk_(sendAsBulk) {}

  // Higher goes first.
  int priority() const { return priority_; }
  // Called again for each attempt, so an override must be able to build the same request
  // repeatedly.
  virtual platform::HttpRequest getRequest() const;
  // If true, the request isn't sent by itself but gathered until the bulk for its service URL is
  // released.
  bool sendAsBulk() const { return sendAsBulk_; }
  Value bulkObject() const;
  const QString& serviceURL() const { return serviceURL_; }
  // A service URL "base/rest" with the template "login" gives "base/rest/login"; the bulk for it
  // goes to "base/json/bulk".
  QString address() const { return serviceURL_ + u'/' + templateName(); }

 protected:
  QString method_ = QStringLiteral("POST");

 private:
  QString serviceURL_;
  int priority_;
  bool sendAsBulk_;
};

// A call to the text server.
class StaticServerRequest : public RestHTTPRequest {
 public:
  explicit StaticServerRequest(const QString& templateName,
                               const platform::Callback& resultHandler = {},
                               const platform::Callback& faultHandler = {},
                               const Value& params = {}, const QStringList& handledErrors = {},
                               int priority = 0, bool sendAsBulk = false)
      : RestHTTPRequest(getLaunchVar("localistationStaticURL").toText(QString()), templateName,
                        resultHandler, faultHandler, params, handledErrors, priority, sendAsBulk) {}

  Ref<IRequestResponse> response() override;
};

// Several requests to one address, sent together.
class BulkRequest : public RestHTTPRequest {
 public:
  // The bulk flag stays false. Otherwise the proxy would gather the bulk into another bulk and not
  // send it. Its priority is 0, whatever its members have.
  explicit BulkRequest(const QString& serviceURL) : RestHTTPRequest(serviceURL, "bulk") {}

  void addRequest(const Ref<RestHTTPRequest>& request);
  platform::HttpRequest getRequest() const override;
  Ref<IRequestResponse> response() override;
  // Hands one element of the answer to the first gathered request of that method.
  void handleResponse(const QString& templateName, const Value& bulkResponse);

 private:
  QList<Ref<RestHTTPRequest>> requests_;
};

}  // namespace der2::rest
