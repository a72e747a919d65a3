/*
 * Connects request notifications with the two transports. One command registers the others and
 * both proxies; from then on each notification runs a command that looks up its proxy by name and
 * hands over the body. The body is a request object for "restRequest" and an address for
 * "sendBulkRequest".
 */
#include "client/rest/RestCommands.h"

#include "client/core/CoreNotifications.h"
#include "client/rest/RestHTTPProxy.h"
#include "client/rest/RestNotifications.h"
#include "client/rest/RestWebSocketProxy.h"
#include "platform/Clock.h"

namespace der2::rest {

void InitRestCommand::execute(const platform::Notification&) {
  // The commands look up the proxies only when they run, so they can be registered first.
  facade()->registerCommand<RestRequestCommand>(RestNotifications::REST_REQUEST);
  facade()->registerCommand<BulkRequestCommand>(RestNotifications::RELEASE_BULK_REQUEST);
  facade()->registerProxy(make<RestHTTPProxy>());
  facade()->registerProxy(make<RestWebSocketProxy>());
}

Ref<RestHTTPProxy> AbstractRestCommand::restHTTPProxy() const {
  return facade()->retrieveProxy<RestHTTPProxy>(RestHTTPProxy::NAME);
}

Ref<RestWebSocketProxy> AbstractRestCommand::restWebSocketProxy() const {
  return facade()->retrieveProxy<RestWebSocketProxy>(RestWebSocketProxy::NAME);
}

void RestRequestCommand::execute(const platform::Notification& notification) {
  const Value& body = notification.body();
  // The class of the body selects the transport. A body of neither class is ignored.
  if (const auto request = body.as<RestHTTPRequest>()) restHTTPProxy()->callRequest(request);
  if (const auto request = body.as<RestWebSocketRequest>()) {
    restWebSocketProxy()->callRequest(request);
  }
}

void BulkRequestCommand::execute(const platform::Notification& notification) {
  sendAndRoute(core::CoreNotifications::CORE_INIT_DEBUG, "BulkRequestCommand execute");
  // This must be the service URL that the gathered requests were made with, not the rewritten one
  // the bulk is sent to.
  const QString address = notification.body().toText();
  platform::trace(address);
  restHTTPProxy()->sendBulk(address);
}

}  // namespace der2::rest
