#pragma once

#include <memory>

#include "kit/utils/GUID.h"

namespace kit::analyticsSolutions {

// The permanent id of the device: from the native extension, else from its network interface, else
// a generated one.
class HardwareIDGenerator {
 public:
  static HardwareIDGenerator& instance();
  QString getHardwareID();

 private:
  QString id_;
};

// The user's id in reports: that of the device, unless the application sets one.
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
