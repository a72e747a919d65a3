#pragma once

#include "localserver/World.h"
#include "platform/Error.h"

namespace localserver {

class Rooms;

// Thrown by a method: the answer is a failure with this code.
using Refusal = platform::Error;

// One request of a client, with all that a method may need.
struct Request {
  World& world;
  Rooms& rooms;
  const Value& parameters;
  Account* account = nullptr;

  // Throws a `Refusal` if the client has not logged in.
  Account& player() const {
    if (!account) throw Refusal("gametable_loginExpired");
    return *account;
  }
  // A text parameter; empty if it is missing.
  QString text(const char* name) const { return parameters[name].toText(QString()); }
  // The items of a comma-separated text parameter.
  QStringList ids(const char* name) const { return text(name).split(',', Qt::SkipEmptyParts); }
};

// Returns the result: an object without the keys that every answer has.
using Method = Value (*)(const Request& request);
using Methods = QHash<QString, Method>;

// The methods by subject. Requests for any other method succeed with an empty result.
Methods accountMethods();
Methods tableMethods();
Methods rewardMethods();
Methods storeMethods();
Methods friendMethods();

}  // namespace localserver
