/*
 * Builds calls to the lobby server, whose address is read from a launch variable for each new
 * request, and supplies the session's ids as base parameters. Constructing a request also has the
 * policy file of its server tested, once for each server address. The lasting variant adds its own
 * copy of the parameters and a filter on faults.
 */
#include "client/rest/LobbyServerRequest.h"

#include <QSet>

#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/rest/LobbyServerResponse.h"
#include "devlibs/devlib/net/URL.h"
#include "platform/PerRun.h"

namespace der2::rest {

namespace {

// Operators want to see in the start-up log whether the server's policy file could be reached.
void testPolicyFile(const QString& address) {
  static platform::PerRun<QSet<QString>> seen;
  const devlib::net::URL url(address);
  // Service URLs that differ only in their path give the same policy address and so share one
  // test.
  const QString policy =
      url.protocol() + "://" + url.host() + u':' + url.port() + "/crossdomain.xml";
  if (seen->contains(policy)) return;
  seen->insert(policy);
  common::StartupMonitor::getInstance().testCrossdomain(policy);
}

}  // namespace

// Takes the parameters before the fault handler, whereas the base class takes them after it.
LobbyServerRequest::LobbyServerRequest(const QString& templateName,
                                       const platform::Callback& resultHandler, const Value& params,
                                       const platform::Callback& faultHandler,
                                       const QStringList& handledErrors, int priority,
                                       bool sendAsBulk)
    : RestWebSocketRequest(getLaunchVar("lobbyWSServer").toText(QString()), templateName,
                           resultHandler, faultHandler, params, handledErrors, priority,
                           sendAsBulk) {
  testPolicyFile(serviceURL());
}

Ref<IRequestResponse> LobbyServerRequest::response() { return make<LobbyServerResponse>(); }

Value LobbyServerRequest::baseRequestParams() const {
  // Both ids or neither: without a complete session the request gets an empty object.
  const common::Session* player = session();
  if (!player || player->userId().isEmpty() || player->sessionId.isEmpty()) return Value::object();
  return Value::object({{"sessionId", player->sessionId}, {"userId", player->userId()}});
}

// Copies the parameters, since the request may be sent again much later, when the caller may have
// changed its own object.
LastingRequest::LastingRequest(const QString& templateName, const platform::Callback& answered,
                               const Value& params, const platform::Callback& refused,
                               const QStringList& handledErrors)
    : LobbyServerRequest(templateName, answered, params.copy(),
                         platform::callback([refused = refused.held()](const Value& fault) {
                           // Other faults end here unseen, so a caller may get neither of its two
                           // callbacks.
                           if (isRefusal(fault)) refused(fault);
                         }),
                         handledErrors) {}

}  // namespace der2::rest
