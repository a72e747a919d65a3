/*
 * Looks alert codes up in the localization and holds the maintenance callback, which is returned
 * by reference so that callers can set it.
 */
#include "client/rest/StaticServerResponse.h"

#include "client/core/Localization.h"
#include "platform/PerRun.h"

namespace der2::rest {

platform::Callback& StaticServerResponse::MAINTENANCE_MODE_HANDLER() {
  static platform::PerRun<platform::Callback> handler;
  return *handler;
}

// An unknown code gives an empty text instead of the code itself.
QString StaticServerResponse::alertText(const QString& code) const {
  return localization()->hasText(code) ? localization()->getText(code) : QString();
}

}  // namespace der2::rest
