#pragma once

#include <QStringList>
#include <exception>

#include "platform/Value.h"

namespace der2::common {

// A log of the start and of later failures. Each fatal line sends all lines since the last one to
// the log gateway, where developers can see why a start failed.
class StartupMonitor : public platform::Object {
 public:
  static StartupMonitor& getInstance();

  // The name under which the gateway files the lines.
  void init(const QString& sessionId) { sessionId_ = sessionId; }
  void info(const QString& message);
  void warning(const QString& message);
  void fatal(const QString& message, bool isConnectionTest = false);
  void logError(const std::exception_ptr& error, const QString& additionalData);
  // Logs whether a policy file can be read.
  void testCrossdomain(const QString& crossdomainUrl);

 private:
  void write(const QString& tag, const QString& message);
  void post(const QString& path);

  QString sessionId_;
  QStringList lines_;
};

}  // namespace der2::common
