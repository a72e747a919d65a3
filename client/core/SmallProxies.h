#pragma once

#include "client/rest/LobbyServerRequest.h"
#include "client/rest/RestableProxy.h"
#include "devlibs/logger/LogFormatter.h"
#include "platform/Clock.h"

namespace der2::core {

// For superusers: makes the server forget everything about a player.
class DebugProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("DebugProxy");
  DebugProxy() : RestableProxy(NAME) {}

  void resetPlayer(const QString& id) {
    sendRequest(make<rest::LobbyServerRequest>(
        "debug.resetPlayer",
        callback([](const Value& result) { platform::trace(logger::LogFormatter::dump(result)); }),
        Value::object({{"id", id}})));
  }
};

// Advertisers' conversions: the phone edition has none to report.
class ConversionProxy : public rest::RestableProxy {
 public:
  inline static const QString NAME = QStringLiteral("ConversionsProxy");
  ConversionProxy() : RestableProxy(NAME) {}

  void setConversionDone(const QString& /*id*/) {}
  void handleConversion(const QString& /*html*/) {}
};

}  // namespace der2::core
