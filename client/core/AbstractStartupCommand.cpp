#include "client/core/AbstractStartupCommand.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/core/CoreNotifications.h"

namespace der2::core {

void AbstractStartupCommand::progress(double value) {
  sendAndRoute(CoreNotifications::CORE_INIT_PROGRESS, value);
}
void AbstractStartupCommand::debug(const QString& text) {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, text);
}

void AbstractStartupCommand::fatal(const QString& errorCode, const QString& debugInfo) {
  common::StartupMonitor::getInstance().fatal("startup Fatal error [# " + errorCode + "] " +
                                              debugInfo);
  debug(debugInfo);
  if (session() && session()->maintenanceMode) return;
  sendAndRoute(CoreNotifications::SHOW_ALERT,
               platform::make<common::AlertFeedVO>("An error occured, try again later (#" +
                                                   errorCode + ")"));
}

}  // namespace der2::core
