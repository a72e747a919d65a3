#pragma once

#include "devlibs/logger/Log.h"
#include "platform/Value.h"

namespace logger {

// A record as one line: "[day/month time] [LEVEL] message".
class LogFormatter {
 public:
  static QString format(const Log& log, bool html = true);
  // A readable dump for the log, with ids and credentials of players masked.
  static QString dump(const platform::Value& value);
};

}  // namespace logger
