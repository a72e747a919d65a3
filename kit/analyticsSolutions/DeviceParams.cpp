#include "kit/analyticsSolutions/DeviceParams.h"

#include "platform/Runtime.h"

namespace kit::analyticsSolutions {

using platform::Value;

namespace {

platform::Services& services() { return platform::Runtime::current().services(); }

}  // namespace

ZorvaController::ZorvaController() : isSupported_(services().deviceParameters->isSupported()) {}

Value ZorvaController::call(const QString& name, const QList<Value>& arguments) const {
  if (!isSupported_) return {};
  return services().deviceParameters->call("com.brislo.zorva", name, arguments);
}

void ZorvaController::initDataProvider(const Value& configuration) {
  call("initDataProvider", {configuration});
}

std::optional<DeviceParams> ZorvaController::getDeviceParams() {
  const Value record = call("getDeviceParams");
  if (!record.isObject()) return std::nullopt;
  const auto text = [&](const char* name) { return record[name].toText(QString()); };
  DeviceParams params{text("deviceModel"),
                      text("deviceBrand"),
                      text("deviceHardware"),
                      text("deviceManufacturer"),
                      record["deviceWidth"].toInt(),
                      record["deviceHeight"].toInt(),
                      record["deviceXPPI"].toNumber(),
                      record["deviceYPPI"].toNumber(),
                      record["devicePixelRatio"].toNumber(),
                      record.has(u"batteryLevel") ? record["batteryLevel"].toInt() : -1,
                      text("deviceUniqueID"),
                      text("appVersion"),
                      text("appPackage"),
                      text("opSys")};
  if (params.deviceUniqueID == services().deviceIdentity->id()) params.deviceUniqueID.clear();
  return params;
}

ZorvaNativeAndroidController::ZorvaNativeAndroidController() {
  zorvaController = platform::make<ZorvaController>();
  isSupported = true;
}

std::optional<DeviceParams> ZorvaNativeAndroidController::getDeviceParams() {
  return zorvaController->getDeviceParams();
}

}  // namespace kit::analyticsSolutions
