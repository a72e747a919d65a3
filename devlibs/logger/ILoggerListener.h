#pragma once

#include "devlibs/logger/Log.h"

namespace logger {

// Writes records somewhere.
class ILoggerListener {
 public:
  virtual ~ILoggerListener() = default;
  virtual void onLog(const Log& log) = 0;
};

}  // namespace logger
