#pragma once

#include "devlibs/logger/Log.h"
#include "platform/EventDispatcher.h"

namespace logger {

// A named source of records. Channels come from `Logger::getChannel`.
class LoggerChannel : public platform::EventDispatcher {
 public:
  explicit LoggerChannel(const QString& id) : id_(id) {}

  const QString& id() const { return id_; }
  void debug(const QString& message) { log(Log::DEBUG, message); }
  void info(const QString& message) { log(Log::INFO, message); }
  void warning(const QString& message) { log(Log::WARNING, message); }
  void error(const QString& message) { log(Log::ERROR, message); }
  void fatal(const QString& message) { log(Log::FATAL, message); }
  // Logs a readable dump of the value, with secrets masked.
  void logObject(const platform::Value& target, unsigned level = Log::DEBUG);
  void log(unsigned level, const QString& message);

 private:
  QString id_;
};

}  // namespace logger
