/*
 * Creates loggers on first request and hands out the same one for later requests with the same
 * key. Classes and names have separate tables, so a class and an equal name do not share a logger.
 * Purging moves both tables aside instead of destroying the loggers.
 */
#include "kit/log/LoggerFactory.h"

#include <QHash>

#include "platform/PerRun.h"

namespace kit::log {

namespace {

using Loggers = QHash<QString, platform::Ref<Logger>>;

struct State {
  Loggers byClass;
  Loggers byName;
  // Kept because callers may still refer to purged loggers.
  QList<Loggers> purged;
  Printout printout;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

Logger& find(Loggers& loggers, const QString& name, const QString& exceptionLevel,
             const QString& traceLevel) {
  // Adds a null entry for a new key, which the next line fills. The reference returned is to the
  // logger itself, so it stays valid when the table grows.
  platform::Ref<Logger>& logger = loggers[name];
  if (!logger) logger = platform::make<Logger>('[' + name + ']', exceptionLevel, traceLevel);
  return *logger;
}

}  // namespace

Logger& LoggerFactory::fromClass(const std::type_info& type, const QString& exceptionLevel,
                                 const QString& traceLevel) {
  Logger& logger = find(state().byClass, platform::qualifiedName(type), exceptionLevel, traceLevel);
  // Set on each call, since the logger may be older than the current printout.
  logger.setGlobalPrintout(state().printout);
  return logger;
}

Logger& LoggerFactory::fromName(const QString& name, const QString& exceptionLevel,
                                const QString& traceLevel) {
  return find(state().byName, name, exceptionLevel, traceLevel);
}

void LoggerFactory::purgeLoggers() {
  // The exchange leaves empty tables behind, while the list keeps the old references.
  state().purged += {std::exchange(state().byClass, {}), std::exchange(state().byName, {})};
}

void LoggerFactory::setGlobalPrintout(const Printout& printout) { state().printout = printout; }

}  // namespace kit::log
