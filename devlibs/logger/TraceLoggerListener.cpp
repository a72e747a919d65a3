#include "devlibs/logger/TraceLoggerListener.h"

#include "devlibs/logger/LogFormatter.h"
#include "platform/Clock.h"

namespace logger {

void TraceLoggerListener::onLog(const Log& log) {
  if (channelFilter_ && !channelFilter_->match(log.channelId).hasMatch()) return;
  platform::trace("[" + log.channelId + "] " + LogFormatter::format(log, false));
}

}  // namespace logger
