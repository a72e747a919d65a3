#include "devlibs/logger/LoggerChannel.h"

#include "devlibs/logger/LogFormatter.h"

namespace logger {

void LoggerChannel::logObject(const platform::Value& target, unsigned level) {
  log(level, LogFormatter::dump(target));
}

void LoggerChannel::log(unsigned level, const QString& message) {
  dispatchEvent(platform::make<LogEvent>(Log{id_, level, platform::Date(), message}));
}

}  // namespace logger
