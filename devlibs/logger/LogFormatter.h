#pragma once

#include "devlibs/logger/Log.h"

namespace logger {

// A record as one line: "[day/month time] [LEVEL] message".
class LogFormatter {
 public:
  static QString format(const Log& log, bool html = true);
};

}  // namespace logger
