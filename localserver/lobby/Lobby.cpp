/*
 * Looks up each request's method by its "template", runs it with the session's account and sends
 * one answer, either a result or a refusal code.
 */
#include "localserver/lobby/Lobby.h"

namespace localserver {

namespace {

Value answerTo(const Value& message, bool success, const Value& result) {
  return Value::object(
      {{"requestId", message["requestId"]}, {"success", success}, {"result", result}});
}

}  // namespace

Lobby::Lobby(World& world, Rooms& rooms) : world_(world), rooms_(rooms) {
  for (const Methods& methods :
       {accountMethods(), tableMethods(), rewardMethods(), storeMethods(), friendMethods()}) {
    methods_.insert(methods);
  }
}

void Lobby::hear(Line& line, const Value& message) {
  try {
    // The result is computed before anything is sent, so a method that throws leads to the refusal
    // alone.
    line.send(answerTo(message, true, resultOf(message)));
  } catch (const Refusal& refusal) {
    this->refuse(line, message, refusal.message());
  }
}

void Lobby::refuse(Line& line, const Value& message, const QString& code) {
  line.send(answerTo(message, false, Value::list({code})));
}

Value Lobby::resultOf(const Value& message) {
  // Without the flag a client would stay on its maintenance screen.
  const Value result = Value::object({{"maintenanceMode", false}});
  const Method method = methods_.value(message["template"].toText());
  // An unknown template gives a null pointer and still succeeds.
  if (!method) return result;
  Account* account =
      world_.accounts.inSession(message["userId"].toText(), message["sessionId"].toText(QString()));
  const Value own = method({world_, rooms_, message, account});
  // The method's keys are added last and replace a default of the same name.
  for (const QString& key : own.keys()) result.set(key, own[key]);
  if (account) world_.accounts.changed();
  return result;
}

}  // namespace localserver
