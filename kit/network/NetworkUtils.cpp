/*
 * Reads the platform's list of network interfaces to get a hardware address and to tell whether a
 * known kind of connection is active. The list is requested anew on each call.
 */
#include "kit/network/NetworkUtils.h"

#include <algorithm>

#include "platform/Runtime.h"

namespace kit::network {

using platform::Value;

namespace {

Value interfaces() { return platform::Runtime::current().services().native->networkInterfaces(); }

}  // namespace

QString NetworkUtils::getHardwareID() {
  const QString address = interfaces().at(0)["hardwareAddress"].toText(QString());
  // Also true for an empty address. "00:00:00" gives a null text, while "00:1A:00" is returned
  // unchanged.
  const bool tellsNothing = std::all_of(address.begin(), address.end(), [](QChar sign) {
    return sign == u'0' || sign == u':' || sign == u'-';
  });
  return tellsNothing ? QString() : address;
}

bool NetworkUtils::isOnline() {
  const QList<Value> all = interfaces().items();
  return std::any_of(all.begin(), all.end(), [](const Value& line) {
    const QString name = line["name"].toText(QString()).toLower();
    // The name is compared in lower case, the display name exactly.
    return line["active"].toFlag() && (name == "wifi" || name == "mobile" ||
                                       line["displayName"].toText() == "Local Area Connection");
  });
}

}  // namespace kit::network
