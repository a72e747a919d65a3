#pragma once

#include "kit/log/Logger.h"

namespace kit::log {

// One logger for each class or name. The levels count when it is made.
class LoggerFactory {
 public:
  template <class T>
  static Logger& fromClass(const QString& exceptionLevel = ExceptionLevels::NONE,
                           const QString& traceLevel = ExceptionLevels::ALL) {
    return fromClass(typeid(T), exceptionLevel, traceLevel);
  }
  static Logger& fromClass(const std::type_info& type, const QString& exceptionLevel,
                           const QString& traceLevel);
  static Logger& fromName(const QString& name,
                          const QString& exceptionLevel = ExceptionLevels::NONE,
                          const QString& traceLevel = ExceptionLevels::ALL);
  // Loggers are made anew from now on.
  static void purgeLoggers();
  // A class's logger gets it when it is next handed out.
  static void setGlobalPrintout(const Printout& printout);
};

}  // namespace kit::log
