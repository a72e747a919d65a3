/*
 * Handles what is special in lobby answers: the API version, the maintenance flag, keys with a
 * registered action, and alert texts with variables. The two handlers and the action table are
 * shared by all responses through static accessors, so they must be set before the answers they
 * are meant for arrive.
 */
#include "client/rest/LobbyServerResponse.h"

#include "client/core/Localization.h"
#include "platform/PerRun.h"

namespace der2::rest {

using platform::Callback;

namespace {

QHash<QString, PropertyAction>& actions() {
  static platform::PerRun<QHash<QString, PropertyAction>> table;
  return *table;
}

}  // namespace

Callback& LobbyServerResponse::MAINTENANCE_MODE_HANDLER() {
  static platform::PerRun<Callback> handler;
  return *handler;
}

Callback& LobbyServerResponse::API_VERSION_HANDLER() {
  static platform::PerRun<Callback> handler;
  return *handler;
}

void LobbyServerResponse::registerPropertyAction(const QString& fieldName,
                                                 const PropertyAction& action) {
  actions()[fieldName] = action;
}

void LobbyServerResponse::readResult(const Value& result) {
  API_VERSION_HANDLER()(result["version"]);
  // A value that is no flag leaves the maintenance state alone. The handler gets a number: 1 for
  // true, 0 for false.
  const Value& maintenance = result["maintenanceMode"];
  if (maintenance.isFlag()) MAINTENANCE_MODE_HANDLER()(maintenance.toFlag() ? 1 : 0);
}

void LobbyServerResponse::handleProperties(const Value& result) {
  for (const QString& key : result.keys()) {
    // A key without a registered action yields an empty function and is skipped. A registered one
    // must return an action, since the result is executed unchecked.
    const PropertyAction action = actions().value(key);
    if (action) action(result[key])->execute();
  }
}

QString LobbyServerResponse::alertText(const QString& code) const {
  const QString name = nameOf(code);
  if (!localization()->hasText(name)) return {};
  const Value variables = Value::object();
  // For "FULL?max=5&x" the name is "FULL" and the rest "max=5&x". This sets max to "5" and skips
  // "x", which has no value. A code without "?" sets no variables.
  for (const QString& pair : code.section(u'?', 1).split(u'&')) {
    const QStringList parts = pair.split(u'=');
    if (parts.size() == 2) variables.set(parts[0], parts[1]);
  }
  return localization()->getTextExt(name, variables);
}

}  // namespace der2::rest
