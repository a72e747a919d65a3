#pragma once

#include <exception>

#include "platform/Event.h"

namespace platform {

// Sent to the document object, on a turn of its own, for whatever escaped a call that the runtime
// made into the client. Cancelling its default marks it handled.
class UncaughtErrorEvent : public Event {
 public:
  explicit UncaughtErrorEvent(std::exception_ptr error)
      : Event(QStringLiteral("uncaughtError"), true, true), error(std::move(error)) {}
  Ref<Event> clone() const override { return make<UncaughtErrorEvent>(error); }

  const std::exception_ptr error;
};

// The text of whatever was thrown.
QString errorText(const std::exception_ptr& error);

// Writes what went wrong to the debug output, and keeps it for tools and tests.
void noteFailure(const QString& text);
// All of this run.
const QStringList& failures();

// Notes the error and reports it as "uncaughtError".
void reportUncaught(const std::exception_ptr& error);

// Every call that the runtime makes into the client goes through this: what it throws is reported,
// and the runtime goes on.
template <class Function>
void guarded(const Function& function) {
  try {
    function();
  } catch (...) {
    reportUncaught(std::current_exception());
  }
}

}  // namespace platform
