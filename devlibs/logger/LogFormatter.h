#pragma once

#include "devlibs/logger/Log.h"
#include "platform/Value.h"

namespace logger {

// A record as one line: "[day/month time] [LEVEL] message".
class LogFormatter {
 public:
  static QString format(const Log& log, bool html = true);
  // A readable dump for log lines: what identifies or admits a player is masked.
  static QString dump(const platform::Value& value);
};

}  // namespace logger
