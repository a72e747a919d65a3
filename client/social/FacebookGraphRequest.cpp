/*
 * Builds GET requests to the graph server with the player's token among their parameters, and
 * hands the outcome to the caller's handlers. On an error the response object also looks into the
 * answer's body for the graph's own error record, to decide whether the player should be told.
 * tellExpiry is shared with the graph commands, so both ways of calling the graph use one record
 * of whether the player has been told.
 */
#include "client/social/FacebookGraphRequest.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FacebookProxy.h"
#include "kit/facebookAPI/FacebookSettings.h"
#include "platform/Json.h"
#include "platform/PerRun.h"

namespace der2::social {

using common::AlertFeedVO;

namespace {

constexpr int kExpiredToken = 190;

// A failed answer may hold something other than JSON, such as a proxy's HTML page. The parser's
// exception then becomes an empty value, which handleError takes as nothing to tell.
Value errorIn(const Value& answer) {
  try {
    return platform::json::parse(answer.toText(QString()))["error"];
  } catch (const platform::Error&) {
    return {};
  }
}

void alert(const QString& text, const platform::Callback& onClose = {}) {
  common::IMVCActor::coreFacade()->routeNotification(core::CoreNotifications::SHOW_ALERT,
                                                     make<AlertFeedVO>(text, onClose));
}

}  // namespace

bool tellExpiry(const Value& error) {
  using common::IMVCActor;
  static platform::PerRun<bool> isTold;
  if (error["code"].toInt() != kExpiredToken) return false;
  // The order matters: during play the exchange is skipped, so isTold stays false and the first
  // expiry met after the game still shows the alert. Otherwise the exchange gives false the first
  // time and true from then on. True is returned even if nothing is shown, since the error is an
  // expiry all the same.
  if (IMVCActor::session()->playing || std::exchange(*isTold, true)) return true;
  alert(IMVCActor::localization()->getText("RestErrors_FacebookExpiredAccessToken"), callback([] {
          IMVCActor::sendAndRouteFromCore(FacebookNotifications::ACCESS_TOKEN_EXPIRED);
        }));
  return true;
}

FacebookGraphRequest::FacebookGraphRequest(const QString& path,
                                           const platform::Callback& resultHandler,
                                           const platform::Callback& faultHandler,
                                           const Value& params)
    : RestHTTPRequest("https://" + kit::facebookAPI::FacebookSettings::GRAPH(), path, resultHandler,
                      faultHandler, params) {
  method_ = "GET";
}

Value FacebookGraphRequest::baseRequestParams() const {
  return Value::object({{"access_token", FacebookProxy::accessToken()}});
}

Ref<rest::IRequestResponse> FacebookGraphRequest::response() {
  return make<FacebookGraphApiResponse>();
}

void FacebookGraphApiResponse::handleResponse(rest::AbstractRestRequest& request,
                                              const Value& answer) {
  request.resultHandler()(answer);
}

void FacebookGraphApiResponse::handleError(rest::AbstractRestRequest& request,
                                           const Value& errorData) {
  // The caller's handler runs first and for each kind of error, so what follows adds messages for
  // the player but never replaces the caller's own handling.
  request.faultHandler()(errorData);
  const Value error = errorIn(errorData["data"]);
  if (error.isNone() || tellExpiry(error)) return;
  if (session()->player && session()->player->isSuperuser()) {
    alert(u'[' + error["code"].toText() + "] " + error["type"].toText() + ": " +
          error["message"].toText());
  }
}

}  // namespace der2::social
