#pragma once

#include "devlibs/logger/Log.h"

namespace logger {

// Receives all records of an enabled logger.
class ILoggerListener {
 public:
  virtual ~ILoggerListener() = default;
  virtual void onLog(const Log& log) = 0;
};

}  // namespace logger
