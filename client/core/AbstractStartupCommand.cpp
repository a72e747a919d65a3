/*
 * Reports the progress of the start and its failure. A failure is told in three ways: the full
 * cause goes to the startup monitor, its text to a debug notification, and a short message with
 * the code to the loading screen, if there is one.
 */
#include "client/core/AbstractStartupCommand.h"

#include "client/common/LoadingHost.h"
#include "client/common/StartupMonitor.h"
#include "client/core/CoreNotifications.h"
#include "client/rest/AbstractServerResponse.h"
#include "devlibs/logger/LogFormatter.h"

namespace der2::core {

void AbstractStartupCommand::progress(double value) {
  sendAndRoute(CoreNotifications::CORE_INIT_PROGRESS, value);
}
void AbstractStartupCommand::debug(const QString& text) {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, text);
}

namespace {

// Mentions the connection only if the server was not reached.
QString messageFor(const QString& errorCode, const Value& fault) {
  const QString error = fault["error"].toText(QString());
  // An ioError with a status means that the server did answer, so the player gets the plain
  // message: code 12 gives "(#12)", while a refusal adds its error.
  const bool isRefusal = !error.isEmpty() && error != "ioError";
  if (error == "ioError" && !fault["status"].toFlag()) return StartupErrors::NO_ANSWER;
  return "An error occurred, try again later (#" + errorCode +
         (isRefusal ? ' ' + rest::AbstractServerResponse::shown(error) : QString()) + ')';
}

}  // namespace

void failStart(const QString& errorCode, const Value& fault, const QString& what) {
  using common::IMVCActor;
  const QString how = fault.isObject() ? logger::LogFormatter::dump(fault) : fault.toText();
  common::StartupMonitor::getInstance().fatal(what + " Fatal error [# " + errorCode + "] " + how);
  IMVCActor::sendAndRouteFromCore(CoreNotifications::CORE_INIT_DEBUG, how);
  if (common::LoadingHost* screen = common::LoadingHost::current())
    screen->showFailure(messageFor(errorCode, fault));
}

}  // namespace der2::core
