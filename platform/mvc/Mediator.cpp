/*
 * Calls the handler stored under the notification's name and ignores names without one.
 */
#include "platform/mvc/Mediator.h"

namespace platform {

void Mediator::handleNotification(const Notification& notification) {
  const auto handler = handlers_.value(notification.name());
  if (handler) handler(notification);
}

}  // namespace platform
