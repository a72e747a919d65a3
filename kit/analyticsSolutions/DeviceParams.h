#pragma once

#include <QString>
#include <limits>
#include <optional>

#include "platform/Value.h"

namespace kit::analyticsSolutions {

// What a device says of itself.
struct DeviceParams {
  QString deviceModel;
  QString deviceBrand;
  QString deviceHardware;
  QString deviceManufacturer;
  int deviceWidth = 0;
  int deviceHeight = 0;
  double deviceXPPI = std::numeric_limits<double>::quiet_NaN();
  double deviceYPPI = std::numeric_limits<double>::quiet_NaN();
  double devicePixelRatio = std::numeric_limits<double>::quiet_NaN();
  int batteryLevel = -1;  // -1: not known
  QString deviceUniqueID;
  QString appVersion;
  QString appPackage;
  QString opSys;
};

// The kit firm's own extension on the device.
class ZorvaController : public platform::Object {
 public:
  ZorvaController();

  bool isSupported() const { return isSupported_; }
  void initDataProvider(const platform::Value& configuration);
  // None where the extension answers with anything but a record. An id that also opens a guest's
  // account is left out of it: reports may be read on their way.
  std::optional<DeviceParams> getDeviceParams();

 private:
  platform::Value call(const QString& name, const QList<platform::Value>& arguments = {}) const;

  bool isSupported_;
};

// Holds the extension for the engine. This one has none.
class ZorvaNativeController : public platform::Object {
 public:
  virtual std::optional<DeviceParams> getDeviceParams() { return std::nullopt; }

  platform::Ref<ZorvaController> zorvaController;
  bool isSupported = false;
  bool initiated = false;
};

class ZorvaNativeAndroidController : public ZorvaNativeController {
 public:
  ZorvaNativeAndroidController();
  std::optional<DeviceParams> getDeviceParams() override;
};

}  // namespace kit::analyticsSolutions
