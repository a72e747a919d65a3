/*
 * Blanks private data before it is logged: structured values by the names of their keys, addresses
 * by a pattern.
 */
#include "platform/Secrets.h"

#include <QRegularExpression>
#include <QStringList>

namespace platform {

namespace {

bool isSecret(const QString& key) {
  // Entries must be lower case without underscores, as keys are compared in that form:
  // "Session_ID" becomes "sessionid".
  static const QStringList secrets{
      "sessionid", "email",          "hardwareid",    "uniquehardwareid", "guestid",
      "deviceid",  "token",          "receipt",       "signature",        "receiptsignature",
      "jsondata",  "responseobject", "signedrequest", "accesstoken",      "bonuskey"};
  return secrets.contains(QString(key).remove(u'_').toLower());
}

}  // namespace

Value masked(const Value& value) {
  if (value.isList()) {
    const Value list = Value::list();
    for (const Value& item : value.items()) list.append(masked(item));
    return list;
  }
  if (!value.isObject()) return value;
  const Value object = Value::object();
  for (const QString& key : value.keys()) {
    // A secret key loses its whole value, even a list or an object.
    object.set(key, isSecret(key) ? Value("***") : masked(value[key]));
  }
  return object;
}

QString withoutToken(const QString& address) {
  // Stops before the next "&", so "access_token=ab&x=1" becomes "access_token=***&x=1".
  static const QRegularExpression token(QStringLiteral("(access_token=)[^&]*"));
  return QString(address).replace(token, QStringLiteral("\\1***"));
}

}  // namespace platform
