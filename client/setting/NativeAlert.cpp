/*
 * Hands messages and questions to the native service. The answer to a question returns as a
 * GOT_RESULT event, and the callback that the service gives back is kept for withdraw().
 */
#include "client/setting/NativeAlert.h"

#include "platform/Runtime.h"

namespace der2::setting {

void NativeAlert::alert(const QString& message) {
  platform::Runtime::current().services().native->messageBox(message);
}

void NativeAlert::confirm(const QString& message) {
  const platform::Callback answered = callback(this, [this](bool yes) {
    dispatchEvent(make<NativeAlertEvent>(NativeAlertEvent::GOT_RESULT, yes));
  });
  withdraw_ = platform::Runtime::current().services().native->question(message, answered.held());
}

}  // namespace der2::setting
