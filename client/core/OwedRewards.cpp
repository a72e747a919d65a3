#include "client/core/OwedRewards.h"

#include "client/common/Session.h"
#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestNotifications.h"

namespace der2::core {

using common::IMVCActor;
using platform::Callback;

namespace {

const QString kProperty = QStringLiteral("owedRewards");

// {method: parameters}
Value owed() {
  const Value stored = IMVCActor::session()->playerStorage()->getProperty(kProperty);
  return stored.isObject() ? stored : Value::object();
}

void keep(const Value& owed) {
  IMVCActor::session()->playerStorage()->setProperty(kProperty, owed);
}

}  // namespace

void OwedRewards::claim(const QString& method, const Value& params, const Callback& onAnswer) {
  const Value all = owed();
  all.set(method, params);
  keep(all);
  const auto end = [method, params] {
    const Value all = owed();
    // A later claim of the same method, with other parameters, stays.
    if (all[method] == params) all.remove(method);
    keep(all);
  };
  const auto answered = [end, onAnswer](const Value& result) {
    end();
    onAnswer(result);
  };
  IMVCActor::sendAndRouteFromCore(
      rest::RestNotifications::REST_REQUEST,
      make<rest::LastingRequest>(method, callback(answered), params, callback(end)));
}

void OwedRewards::claimAgain() {
  const Value all = owed();
  for (const QString& method : all.keys()) claim(method, all[method]);
}

Value OwedRewards::claimed(const QString& method) { return owed()[method]; }

}  // namespace der2::core
