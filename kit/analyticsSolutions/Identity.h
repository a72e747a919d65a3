#pragma once

#include <memory>

#include "kit/utils/GUID.h"

namespace kit::analyticsSolutions {

// One id for the device, kept for all later runs: that of the extension, else that of its network,
// else a new one.
class HardwareIDGenerator {
 public:
  static HardwareIDGenerator& instance();
  QString getHardwareID();

 private:
  QString id_;
};

// Who the reports are about: the device, unless the application names somebody.
class UserIDGenerator {
 public:
  static UserIDGenerator& instance();
  QString getUserID();
  void setUserID(const QString& id) { id_ = id; }
  void setUseridProvider(const std::shared_ptr<utils::IIDGen>& provider) { provider_ = provider; }

 private:
  QString id_;
  std::shared_ptr<utils::IIDGen> provider_;
};

// One id for this run.
class SessionIDGenerator {
 public:
  static SessionIDGenerator& instance();
  const QString& getSessionID();

 private:
  QString id_;
};

}  // namespace kit::analyticsSolutions
