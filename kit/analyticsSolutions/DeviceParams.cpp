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

void ZorvaController::init(const QString& token, double scalingFactor, const Value& configuration) {
  call("init", {token, scalingFactor, configuration});
}

void ZorvaController::social(const QString& networkType, const QString& networkId,
                             const QString& eventType, const QString& param1,
                             const QString& param2) {
  call("social", {networkType, networkId, eventType, param1, param2});
}

void ZorvaController::error(const QString& description, const QString& stackTrace) {
  call("error", {description, stackTrace});
}

void ZorvaController::ad(const QString& providerId, const QString& providerName,
                         const QString& platform, const QString& type, const QString& event) {
  call("ad", {providerId, providerName, platform, type, event});
}

void ZorvaController::user(const QString& firstName, const QString& lastName, const QString& email,
                           const QString& locale, const QString& gender, const QString& networkType,
                           const QString& networkId) {
  call("user", {firstName, lastName, email, locale, gender, networkType, networkId});
}

void ZorvaController::tutorial(const QString& lessonId, const QString& sectionId,
                               const QString& eventType) {
  call("tutorial", {lessonId, sectionId, eventType});
}

void ZorvaController::click(const QString& buttonId, const QString& state, int x, int y,
                            const QString& screen) {
  call("click", {buttonId, state, x, y, screen});
}

void ZorvaController::screen(const QString& source, const QString& target,
                             const QString& visitSeconds) {
  call("screen", {source, target, visitSeconds});
}

void ZorvaController::application(const QString& eventType, const QString& hardwareId,
                                  const QString& sdkVersion, const QString& opSystem,
                                  const QString& browser, double scalingFactor, int designWidth,
                                  int designHeight, int deviceWidth, int deviceHeight) {
  call("application", {eventType, hardwareId, sdkVersion, opSystem, browser, scalingFactor,
                       designWidth, designHeight, deviceWidth, deviceHeight});
}

void ZorvaController::transaction(const QString& type, const QString& subType, int currency1Delta,
                                  int currency1Balance, int currency2Delta, int currency2Balance,
                                  const QString& sourcePlatform, const QString& sourceId,
                                  int realMoneyValue) {
  call("transaction", {type, subType, currency1Delta, currency1Balance, currency2Delta,
                       currency2Balance, sourcePlatform, sourceId, realMoneyValue});
}

void ZorvaController::customEvent(const QString& category, const QString& action,
                                  const QString& label, const QString& value) {
  call("customEvent", {category, action, label, value});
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
