#include "devlibs/logger/LoggerChannel.h"

namespace logger {

void LoggerChannel::logObject(const platform::Value& target, unsigned level) {
  log(level, target.dump());
}

void LoggerChannel::log(unsigned level, const QString& message) {
  dispatchEvent(platform::make<LogEvent>(Log{id_, level, platform::Date(), message}));
}

}  // namespace logger
