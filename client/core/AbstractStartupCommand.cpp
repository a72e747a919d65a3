#include "client/core/AbstractStartupCommand.h"

#include "client/common/AlertFeedVO.h"
#include "client/common/Session.h"
#include "client/common/StartupMonitor.h"
#include "client/core/CoreNotifications.h"
#include "devlibs/logger/LogFormatter.h"

namespace der2::core {

void AbstractStartupCommand::progress(double value) {
  sendAndRoute(CoreNotifications::CORE_INIT_PROGRESS, value);
}
void AbstractStartupCommand::debug(const QString& text) {
  sendAndRoute(CoreNotifications::CORE_INIT_DEBUG, text);
}

void failStart(const QString& errorCode, const Value& fault) {
  using common::IMVCActor;
  const QString what = fault.isObject() ? logger::LogFormatter::dump(fault) : fault.toText();
  common::StartupMonitor::getInstance().fatal("startup Fatal error [# " + errorCode + "] " + what);
  IMVCActor::sendAndRouteFromCore(CoreNotifications::CORE_INIT_DEBUG, what);
  const common::Session* player = IMVCActor::session();
  if (player && player->maintenanceMode) return;
  const QString message = fault["error"].toText() == "ioError"
                              ? StartupErrors::NO_ANSWER
                              : "An error occurred, try again later (#" + errorCode + ")";
  IMVCActor::sendAndRouteFromCore(CoreNotifications::SHOW_ALERT,
                                  make<common::AlertFeedVO>(message));
}

}  // namespace der2::core
