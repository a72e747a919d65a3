#include "client/core/OwedRewards.h"

#include "client/common/Session.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"
#include "client/rest/RestWebSocketProxy.h"

namespace der2::core {

namespace {

const QString kProperty = QStringLiteral("owedRewards");

// {method: parameters}
Value owed() {
  const Value stored = common::IMVCActor::session()->playerStorage()->getProperty(kProperty);
  return stored.isObject() ? stored : Value::object();
}

void keep(const Value& owed) {
  common::IMVCActor::session()->playerStorage()->setProperty(kProperty, owed);
}

}  // namespace

OwedRewards::OwedRewards() : AbstractMediator(NAME) {
  respond(rest::RestWebSocketProxy::REST_CONNECTED, &OwedRewards::claimAgain);
}

void OwedRewards::claim(const QString& method, const Value& params, const Callback& onAnswer) {
  const auto self = coreFacade()->retrieveMediator<OwedRewards>(NAME);
  const Value all = owed();
  all.set(method, params);
  keep(all);
  self->onAnswer_.insert(method, onAnswer);
  self->send(method);
}

Value OwedRewards::claimed(const QString& method) { return owed()[method]; }

void OwedRewards::claimAgain() {
  for (const QString& method : owed().keys()) {
    if (!sent_.contains(method)) send(method);
  }
}

void OwedRewards::send(const QString& method) {
  sent_ += method;
  const auto answered = [this, method](const Value& result) {
    end(method, true);
    onAnswer_.value(method)(result);
  };
  const auto failed = [this, method](const Value& fault) {
    end(method, rest::LobbyServerRequest::isRefusal(fault));
  };
  sendAndRoute(rest::RestNotifications::REST_REQUEST,
               make<rest::LobbyServerRequest>(method, callback(this, answered), owed()[method],
                                              callback(this, failed)));
}

void OwedRewards::end(const QString& method, bool isAnswered) {
  sent_.removeOne(method);
  if (!isAnswered || sent_.contains(method)) return;
  const Value all = owed();
  all.remove(method);
  keep(all);
}

}  // namespace der2::core
