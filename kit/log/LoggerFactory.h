#pragma once

#include "kit/log/Logger.h"

namespace kit::log {

// One logger for each class or name. The levels apply only when it is created.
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
  // From then on, each class and name gets a new logger.
  static void purgeLoggers();
  // The logger of a class gets the new printout with the next call of `fromClass`.
  static void setGlobalPrintout(const Printout& printout);
};

}  // namespace kit::log
