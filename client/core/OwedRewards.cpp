/*
 * Keeps reward claims in the player's storage and sends them to the lobby server as lasting
 * requests. A claim is stored before it is sent, and leaves the storage when its answer or refusal
 * arrives. One that gets neither stays there, where claimed can find it and claimAgain can send it
 * once more.
 */
#include "client/core/OwedRewards.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/core/CoreNotifications.h"
#include "client/core/Localization.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"

namespace der2::core {

using common::IMVCActor;
using platform::Callback;

namespace {

const QString kProperty = QStringLiteral("owedRewards");

// The oldest claim first: [{"method", "params"}].
QList<Value> owed() {
  return IMVCActor::session()->playerStorage()->getProperty(kProperty).items();
}

void keep(const QList<Value>& owed) {
  IMVCActor::session()->playerStorage()->setProperty(kProperty, Value::list(owed));
}

void send(const Value& claim, const Callback& onAnswer) {
  const auto end = [claim] {
    // The list is read afresh, since other claims may have been added or answered while this
    // request was under way. One equal entry goes for each answer, so a claim made twice needs two
    // answers.
    QList<Value> left = owed();
    if (left.removeOne(claim)) keep(left);
  };
  const auto answered = [end, onAnswer](const Value& result) {
    end();
    onAnswer(result);
  };
  const auto refused = [end] {
    end();
    OwedRewards::tellRefusal();
  };
  IMVCActor::sendAndRouteFromCore(
      rest::RestNotifications::REST_REQUEST,
      make<rest::LastingRequest>(claim["method"].toText(), callback(answered), claim["params"],
                                 callback(refused), rest::LastingRequest::ANY_ERROR));
}

}  // namespace

void OwedRewards::claim(const QString& method, const Value& params, const Callback& onAnswer) {
  const Value claim = Value::object({{"method", method}, {"params", params}});
  keep(owed() << claim);
  send(claim, onAnswer);
}

void OwedRewards::claimAgain() {
  // The loop runs over the list read at its start, so answers that shorten the stored one do not
  // disturb it.
  for (const Value& claim : owed()) send(claim, {});
}

Value OwedRewards::claimed(const QString& method) {
  Value latest;
  for (const Value& claim : owed()) {
    // No early exit: the oldest claim comes first, so the last match is the latest.
    if (claim["method"].toText() == method) latest = claim["params"];
  }
  return latest;
}

void OwedRewards::tellRefusal() {
  IMVCActor::coreFacade()->routeNotification(
      CoreNotifications::SHOW_ALERT,
      make<common::AlertFeedVO>(IMVCActor::localization()->getText("Alert_RewardRefused")));
}

}  // namespace der2::core
