#pragma once

#include <exception>

#include "platform/Event.h"

namespace platform {

// Sent to the document, on a later turn, for every exception that escapes from a call into the
// client.
class UncaughtErrorEvent : public Event {
 public:
  explicit UncaughtErrorEvent(std::exception_ptr error)
      : Event(QStringLiteral("uncaughtError"), true), error(std::move(error)) {}
  Ref<Event> clone() const override { return make<UncaughtErrorEvent>(error); }

  const std::exception_ptr error;
};

// The text of whatever was thrown.
QString errorText(const std::exception_ptr& error);

// Writes the text to the log, and keeps it for tools and tests.
void noteFailure(const QString& text);
// All texts that were noted in this run.
const QStringList& failures();

// Notes the error and reports it as "uncaughtError".
void reportUncaught(const std::exception_ptr& error);

// For every call that the runtime makes into the client: exceptions are reported, and the runtime
// goes on.
template <class Function>
void guarded(const Function& function) {
  try {
    function();
  } catch (...) {
    reportUncaught(std::current_exception());
  }
}

}  // namespace platform
