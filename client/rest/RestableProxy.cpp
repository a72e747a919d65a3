/*
 * Announces a request as a "restRequest" notification with the request as its body, both routed
 * and sent locally.
 */
#include "client/rest/RestableProxy.h"

#include "client/rest/RestNotifications.h"
#include "platform/Clock.h"

namespace der2::rest {

void RestableProxy::sendRequest(const Ref<AbstractRestRequest>& request) {
  platform::trace("sendRequest");
  routeNotification(RestNotifications::REST_REQUEST, request);
  sendNotification(RestNotifications::REST_REQUEST, request);
}

}  // namespace der2::rest
