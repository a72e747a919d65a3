#pragma once

#include "client/common/Names.h"
#include "platform/EventDispatcher.h"

namespace der2::setting {

class NativeAlertEvent : public platform::Event {
 public:
  inline static const QString GOT_RESULT = QStringLiteral("got_result");

  explicit NativeAlertEvent(const QString& type, bool result = false, bool bubbles = false,
                            bool cancelable = false)
      : Event(type, bubbles, cancelable), result(result) {}
  Ref<Event> clone() const override {
    return make<NativeAlertEvent>(type(), result, bubbles(), cancelable());
  }

  const bool result;
};

// The operating system's message box and question, in plain text. A question lives until answered.
class NativeAlert : public platform::EventDispatcher {
 public:
  void alert(const QString& message);
  // Sends "got_result" once, with the answer.
  void confirm(const QString& message);
  // Closes the question; the answer is no.
  void withdraw() { withdraw_(); }

 private:
  platform::Callback withdraw_;
};

}  // namespace der2::setting
