#pragma once

#include <QString>

#include "platform/Date.h"
#include "platform/Event.h"

namespace logger {

// One record of a channel.
struct Log {
  static constexpr unsigned DEBUG = 1;
  static constexpr unsigned INFO = 2;
  static constexpr unsigned WARNING = 4;
  static constexpr unsigned ERROR = 8;
  static constexpr unsigned FATAL = 16;

  QString channelId;
  unsigned level = 0;
  platform::Date timestamp;
  QString message;
};

// "log": carries a record from its channel to the logger.
class LogEvent : public platform::Event {
 public:
  explicit LogEvent(const Log& log) : Event("log"), log(log) {}
  platform::Ref<platform::Event> clone() const override { return platform::make<LogEvent>(log); }

  const Log log;
};

}  // namespace logger
