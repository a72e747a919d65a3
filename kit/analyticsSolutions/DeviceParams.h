#pragma once

#include <QString>
#include <limits>
#include <optional>

#include "platform/Value.h"

namespace kit::analyticsSolutions {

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

// The kit vendor's native extension. It could also send reports itself, but `Zorva` only reads the
// device's parameters from it.
class ZorvaController : public platform::Object {
 public:
  ZorvaController();

  bool isSupported() const { return isSupported_; }
  void initDataProvider(const platform::Value& configuration);
  void init(const QString& token, double scalingFactor, const platform::Value& configuration);
  void social(const QString& networkType, const QString& networkId, const QString& eventType,
              const QString& param1, const QString& param2);
  void error(const QString& description, const QString& stackTrace);
  void ad(const QString& providerId, const QString& providerName, const QString& platform,
          const QString& type, const QString& event);
  void user(const QString& firstName, const QString& lastName, const QString& email,
            const QString& locale, const QString& gender, const QString& networkType,
            const QString& networkId);
  void tutorial(const QString& lessonId, const QString& sectionId, const QString& eventType);
  void click(const QString& buttonId, const QString& state, int x, int y, const QString& screen);
  void screen(const QString& source, const QString& target, const QString& visitSeconds);
  void application(const QString& eventType, const QString& hardwareId, const QString& sdkVersion,
                   const QString& opSystem, const QString& browser, double scalingFactor,
                   int designWidth, int designHeight, int deviceWidth, int deviceHeight);
  void transaction(const QString& type, const QString& subType, int currency1Delta,
                   int currency1Balance, int currency2Delta, int currency2Balance,
                   const QString& sourcePlatform, const QString& sourceId, int realMoneyValue);
  void customEvent(const QString& category, const QString& action, const QString& label,
                   const QString& value);
  // Empty if the extension does not answer with an object. Leaves out the device id if guests log
  // in with the same id, because reports may be intercepted.
  std::optional<DeviceParams> getDeviceParams();

 private:
  platform::Value call(const QString& name, const QList<platform::Value>& arguments = {}) const;

  bool isSupported_;
};

// Holds the native extension for `Zorva`. This base class has none.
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
