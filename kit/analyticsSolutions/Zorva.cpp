/*
 * Sends analytics reports to a web service, with one servlet for each kind. `init` asks for the
 * service's settings; the answer, or the defaults on failure, starts a clock that polls until the
 * server's time is known. Until then `send` holds reports back, and `purgeQueue` stamps and
 * releases them. `report` takes a function that builds the facts, so a kind that is switched off
 * is not even built once the settings are known. `submit` passes a report to the batch loader of
 * its servlet, made on first use.
 */
#include "kit/analyticsSolutions/Zorva.h"

#include <QRegularExpression>
#include <cmath>

#include "kit/analyticsSolutions/Identity.h"
#include "kit/analyticsSolutions/ReportFacts.h"
#include "kit/log/DebugLogger.h"
#include "kit/utils/SystemInformation.h"
#include "platform/Json.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"

namespace kit::analyticsSolutions {

using platform::callback;
using platform::make;
using platform::Value;

namespace {

constexpr int kAttempts = 3;
// Serves both as the first wait between clock requests and as an argument of the loader in `ask`,
// so a change here affects both.
constexpr double kClockPoll = 1000;  // milliseconds
// Five minutes. The waits start at 1000 and double up to 256000, then stay at this value.
constexpr double kLongestClockPoll = 300000;
constexpr double kDeviceReportDelay = 2000;  // milliseconds

using Printout = std::function<void(const QString&)>;
// Shared by all Zorva objects, since `setPrintout` is static. It is empty until then, and calling
// an empty function would throw, so `print` tests it first.
Printout& printout() {
  static platform::PerRun<Printout> instance;
  return *instance;
}

void print(const QString& text) {
  const QString line = "[Brislo Analytics] >>" + text;
  if (printout()) printout()(line);
  log::DebugLogger::appendText(line);
}

platform::NativeServices& native() { return *platform::Runtime::current().services().native; }

// The player type matters only off Android and iOS. One that is not named here gives an empty
// text, which goes into the report as it is.
QString platformWord() {
  const QString system = utils::SystemInformation::opSystem();
  if (system == utils::SystemInformation::ANDROID) return "android";
  if (system == utils::SystemInformation::IOS) return "ios";
  const QString player = native().playerType();
  if (player == "Desktop") return "desktop";
  return player == "PlugIn" || player == "ActiveX" ? "web" : QString();
}

}  // namespace

ReportsConfiguration ReportsConfiguration::fromObject(const Value& object) {
  // Pairs a key of the settings with the servlet that it switches. The second name must match the
  // one passed to `report` or `send` exactly, or the switch has no effect:
  // "AppPerformanceReportsEnabled", for instance, governs "Errors".
  static const QList<std::pair<const char*, const char*>> switches{
      {"ScreensReportsEnabled", "Screens"},
      {"TutorialsReportsEnabled", "Tutorials"},
      {"ApplicationsReportsEnabled", "Applications"},
      {"SocialsReportsEnabled", "Socials"},
      {"AdsReportsEnabled", "Advertisements"},
      {"UsersReportsEnabled", "Users"},
      {"ClicksReportsEnabled", "Clicks"},
      {"TransactionsReportsEnabled", "Transactions"},
      {"CustomEventsReportsEnabled", "Custom"},
      {"AppPerformanceReportsEnabled", "Errors"},
      {"DevicesInforeportsEnabled", "DeviceInfo"}};
  ReportsConfiguration configuration;
  for (const auto& [flag, servlet] : switches) {
    if (!object[flag].toFlag()) configuration.off += servlet;
  }
  // Without the key, the default of 10 stays.
  if (object.has(u"PingIntervalSecs")) {
    configuration.PingIntervalSecs = object["PingIntervalSecs"].toInt();
  }
  // If this is a number, `startClock` can release the reports at once. NaN makes it poll for the
  // time.
  configuration.CurrentServerTimeStamp = object["CurrentServerTimeStamp"].toNumber();
  return configuration;
}

Zorva::Zorva(const QString& address) : address_(address) {}

Zorva::~Zorva() { platform::cancel(clockPoll_); }

void Zorva::init(const QString& token, const Value& configuration) {
  token_ = token;
  initNative();
  // Set before the settings are requested. Reports copy the user id when they are made, so those
  // made before this call keep the earlier one.
  if (configuration.has(u"userID")) setUserID(configuration["userID"].toText());
  initialized_ = true;
  config();
}

void Zorva::initNative() {
  if (utils::SystemInformation::opSystem() != utils::SystemInformation::ANDROID) return;
  // Set even where the extension is unsupported, so `initDataProvider` does not try again.
  // `initiated` is set only after the provider has started, and `error` tests it before reading
  // device parameters.
  native_ = make<ZorvaNativeAndroidController>();
  if (!native_->zorvaController->isSupported()) return;
  native_->zorvaController->initDataProvider(Value::object({{"printToConsole", "true"}}));
  native_->initiated = true;
}

void Zorva::initDataProvider() {
  if (!native_) initNative();
}

void Zorva::setUserID(const QString& id) { UserIDGenerator::instance().setUserID(id); }

void Zorva::setPrintout(const Printout& function) { printout() = function; }

// Existing loaders were given the old token when they were made, so each is told. `ask` and new
// loaders read `token_` themselves.
void Zorva::setToken(const QString& token) {
  token_ = token;
  for (const auto& loader : loaders_) loader->setToken(token);
}

// Reaches only reports that were already passed to a loader. Those in `held_` still wait for the
// clock.
void Zorva::flush() {
  for (const auto& loader : loaders_) loader->flush();
}

// The service's settings and its clock.

void Zorva::ask(const QString& servlet, const std::function<void(const QString&)>& answered,
                const std::function<void()>& failed) {
  print("Fetching " + address_ + servlet);
  const auto loader = make<network::URLTimeoutLoader>(address_ + servlet + "?Token=" + token_,
                                                      kClockPoll, kAttempts);
  // Captures a plain pointer, since a Ref inside the loader's own listener would make the loader
  // keep itself alive.
  loader->addEventListener("complete", callback(this, [answered, loader = loader.get()] {
                             answered(loader->loader()->data());
                           }));
  loader->load({}, callback(this, failed));
}

void Zorva::config() {
  ask(
      "GetGameConfig", [this](const QString& body) { configure(body); }, [this] { useDefaults(); });
}

void Zorva::configure(const QString& body) {
  try {
    configuration_ = ReportsConfiguration::fromObject(platform::json::parse(body));
  } catch (const platform::Error& error) {
    print("ERROR: Cought an error during config process:" + error.message());
    // A body that cannot be parsed is treated like a failed request.
    return useDefaults();
  }
  startClock();
}

void Zorva::useDefaults() {
  print("unable to fetch config from server. using default configuration.");
  // The default has nothing in `off`, so all kinds are wanted, whereas a fetched object turns off
  // each kind that it does not mention. Its time is unknown, so polling follows.
  configuration_ = ReportsConfiguration();
  startClock();
}

void Zorva::startClock() {
  // Both callers have just set `configuration_`. If a timestamp came with the settings, this is
  // the local moment that belongs to it.
  clockReference_ = platform::now();
  if (knowsTime()) return purgeQueue();
  clockWait_ = kClockPoll;
  awaitTime();
}

// Doubles the interval each time, since the service may be down for a long time.
void Zorva::awaitTime() {
  platform::cancel(clockPoll_);
  clockPoll_ = platform::after(clockWait_, callback(this, &Zorva::askTime));
  clockWait_ = std::min(2 * clockWait_, kLongestClockPoll);
}

void Zorva::askTime() {
  // Schedules the next request before making this one, so polling goes on whatever becomes of the
  // answer. `setTime` ends it.
  awaitTime();
  ask(
      "GetSrvTime", [this](const QString& body) { setTime(body); },
      [this] {
        if (!knowsTime()) print("unable to get server Time");
      });
}

void Zorva::setTime(const QString& body) {
  // A slow answer can arrive after that of a later request. The first one counts, so the clock
  // does not jump.
  if (knowsTime()) return;
  Value time;
  try {
    time = platform::json::parse(body)["time"];
  } catch (const platform::Error& error) {
    print("ERROR: Cought an error during get server Time process:" + error.message());
    print("unable to get server Time");
  }
  // This also covers a parse error, which leaves `time` empty. The next poll is already scheduled,
  // so returning is enough.
  if (!time.isNumber()) return;
  // The stamp and the local reference must change together, as `time` combines them.
  configuration_->CurrentServerTimeStamp = time.toNumber();
  clockReference_ = platform::now();
  platform::cancel(std::exchange(clockPoll_, 0));
  purgeQueue();
}

bool Zorva::knowsTime() const {
  return configuration_ && !std::isnan(configuration_->CurrentServerTimeStamp);
}

// Adds the local time passed since the reference to the server's stamp: a stamp of 1000000 taken
// at local time 5000 gives 1002500 at 7500. Null while the server's time is unknown.
Value Zorva::time() const {
  if (!knowsTime()) return nullptr;
  return std::floor(configuration_->CurrentServerTimeStamp + platform::now() - clockReference_);
}

// Sending.

void Zorva::report(const QString& servlet, const std::function<Value()>& facts) {
  // Before the settings arrive, nothing is known to be off. The report is then built and held, and
  // `submit` tests it again.
  if (configuration_ && !configuration_->wants(servlet)) return;
  const Value report = facts();
  // The ids are those of the moment of the report, not of its sending.
  report.set("UserID", UserIDGenerator::instance().getUserID());
  report.set("SessionID", SessionIDGenerator::instance().getSessionID());
  report.set("EventTimeLong", time());
  send(servlet, report);
}

void Zorva::send(const QString& servlet, const Value& report) {
  if (sends_)
    submit({servlet, report});
  else
    held_.append({servlet, report});
}

void Zorva::purgeQueue() {
  // From here on, new reports bypass the queue. `held_` is emptied before the loop, so a second
  // call does not send the same reports again.
  sends_ = true;
  for (const Held& held : std::exchange(held_, {})) {
    // Replaces the null that `time` gave when the report was made, so held reports carry the time
    // of their release.
    held.report.set("EventTimeLong", time());
    submit(held);
  }
}

// Errors are logged, and never reach the caller of a report.
void Zorva::submit(const Held& held) {
  // Needed for reports that were held before the settings arrived, and for `objectEvent`, which
  // goes to `send` without a test.
  if (configuration_ && !configuration_->wants(held.servlet)) return;
  try {
    // A new servlet gets an empty entry here, which is filled at once. The loader then stays in
    // `loaders_`, where `flush` and `setToken` find it.
    auto& loader = loaders_[held.servlet];
    if (!loader) {
      loader = make<network::URLBatchLoader>(address_ + held.servlet, token_, nullptr, 1000, 1);
      loader->setPrintout(&print);
    }
    loader->submit(held.report);
  } catch (const platform::Error& error) {
    print(error.message());
  }
}

// The kinds of reports.

void Zorva::social(const QString& networkType, const QString& networkId, const QString& eventType,
                   const QString& param1, const QString& param2) {
  report("Socials",
         [&] { return facts::social(networkType, networkId, eventType, param1, param2); });
}

void Zorva::ad(const QString& providerId, const QString& providerName, const QString& adPlatform,
               const QString& adType, const QString& adEvent) {
  report("Advertisements", [&] {
    return facts::named({"AdsProviderID", "AdsProviderName", "Platform", "AdType", "AdEvent"},
                        {providerId, providerName, adPlatform, adType, adEvent});
  });
}

void Zorva::user(const QStringList& texts) {
  report("Users", [&] { return facts::user(texts); });
}

void Zorva::tutorial(const QString& lessonId, const QString& sectionId, const QString& eventType) {
  report("Tutorials", [&] { return facts::tutorial(lessonId, sectionId, eventType); });
}

void Zorva::application(const QStringList& texts) {
  report("Applications", [&] {
    const Value members = facts::application(texts);
    members.set("Platform", platformWord());
    // A hardware id from the caller is kept; otherwise the user id takes its place.
    if (!members.has(u"HardwareID")) {
      members.set("HardwareID", UserIDGenerator::instance().getUserID());
    }
    // `value` gives an empty text past the end of a short list, `toInt` makes it 0, and
    // `sendDeviceParams` leaves a 0 out. If "Applications" is off, this is not reached and no
    // device report follows.
    reportDeviceParams(texts.value(8).toInt(), texts.value(9).toInt());
    return members;
  });
}

void Zorva::transaction(const QStringList& texts) {
  report("Transactions", [&] {
    // The names follow the order in which the header lists the texts, so a change to one needs the
    // same change to the other.
    return facts::named(
        {"TranType", "TranSubType", "VirtualCur1Delta", "VirtualCur1Balance", "VirtualCur2Delta",
         "VirtualCur2Balance", "SourcePlatform", "SourceTranID", "TransactionId",
         "OriginalTransactionID", "ReceiptSignature", "RealMoneyValue", "ErrorMessage"},
        texts);
  });
}

void Zorva::click(const QString& buttonId, const QString& state, double x, double y,
                  const QString& screenName) {
  report("Clicks", [&] { return facts::click(buttonId, state, x, y, screenName); });
}

void Zorva::screen(const QString& source, const QString& target, const QString& seconds) {
  report("Screens", [&] { return facts::screen(source, target, seconds); });
}

void Zorva::customEvent(const QString& category, const QString& action, const QString& label,
                        const QString& value) {
  report("Custom", [&] { return facts::customEvent(category, action, label, value); });
}

void Zorva::objectEvent(const Value& object) {
  object.set("ZorvaUserID", UserIDGenerator::instance().getUserID());
  object.set("ZorvaSessionID", SessionIDGenerator::instance().getSessionID());
  object.set("ZorvaEventTimeLong", time());
  send("Custom", object);
}

void Zorva::error(const QString& description, const QString& stackTrace,
                  const QString& screenName) {
  report("Errors", [&] {
    // The service expects texts without their first "#".
    const auto withoutHash = [](QString text) {
      // "#a#b" becomes "a#b"; a text without the sign is returned unchanged.
      const qsizetype place = text.indexOf(u'#');
      return place < 0 ? text : text.remove(place, 1);
    };
    // Static, so the pattern is compiled once. It turns line breaks and indents into single
    // spaces, which puts the trace on one line.
    static const QRegularExpression spaces(QStringLiteral("\\s+"));
    const Value members =
        Value::object({{"ErrorDecriptios", withoutHash(description)},
                       {"StackTrace", withoutHash(stackTrace).replace(spaces, " ")},
                       {"Platform", platformWord()},
                       {"Opsys", utils::SystemInformation::opSystem()},
                       {"Browser", ""},
                       {"SourceScreen", screenName},
                       {"BatteryLevel", -1},
                       {"MemoryUsage", 0},
                       {"AppVersion", native().appVersion()},
                       {"DeviceModel", ""}});
    // The values above are fallbacks. The device's own value replaces one only if it is known,
    // that is, neither empty nor -1.
    if (const auto device = native_ && native_->initiated ? nativeParams() : std::nullopt) {
      if (!device->deviceModel.isEmpty()) members.set("DeviceModel", device->deviceModel);
      if (device->batteryLevel != -1) members.set("BatteryLevel", device->batteryLevel);
      if (!device->opSys.isEmpty()) members.set("Opsys", device->opSys);
      if (!device->appVersion.isEmpty()) members.set("AppVersion", device->appVersion);
    }
    return members;
  });
}

std::optional<DeviceParams> Zorva::nativeParams() const {
  try {
    return native_ ? native_->getDeviceParams() : std::nullopt;
  } catch (const platform::Error&) {
    return std::nullopt;  // the report is sent without these parameters
  }
}

void Zorva::reportDeviceParams(int deviceWidth, int deviceHeight) {
  if (configuration_ && !configuration_->wants("DeviceInfo")) return;
  // The sizes are captured by value, because the caller has returned by the time this runs. The
  // settings may arrive during the wait, so `report` tests them once more.
  platform::after(kDeviceReportDelay, callback(this, [this, deviceWidth, deviceHeight] {
                    sendDeviceParams(deviceWidth, deviceHeight);
                  }));
}

void Zorva::sendDeviceParams(int deviceWidth, int deviceHeight) {
  report("DeviceInfo", [&] {
    DeviceParams device;
    device.deviceWidth = deviceWidth;
    device.deviceHeight = deviceHeight;
    const QSize screen = native().screenResolution();
    device.deviceXPPI = screen.width();
    device.deviceYPPI = screen.height();
    device.devicePixelRatio = 1;
    // Replaces the whole struct, including the caller's width and height. The values above count
    // only if the extension gives nothing.
    if (const auto own = nativeParams()) device = *own;

    const Value members = facts::named(
        {"DeviceModel", "DeviceBrand", "DeviceHardware", "DeviceManufacturer", "UniqueHardwareID",
         "AppVersion", "AppPackage", "OpSys"},
        {device.deviceModel, device.deviceBrand, device.deviceHardware, device.deviceManufacturer,
         device.deviceUniqueID, device.appVersion, device.appPackage, device.opSys});
    // Leaves out a member whose number is NaN or equals its mark for "unknown": a width of 0 or a
    // battery level of -1 is not sent.
    const auto add = [&](const char* name, double number, double unknown) {
      if (!std::isnan(number) && number != unknown) members.set(name, number);
    };
    // No number equals NaN, so with this mark only the `isnan` test can leave a value out.
    constexpr double none = std::numeric_limits<double>::quiet_NaN();
    add("DeviceWidth", device.deviceWidth, 0);
    add("DeviceHeight", device.deviceHeight, 0);
    add("XDpi", device.deviceXPPI, none);
    add("YDpi", device.deviceYPPI, none);
    add("DevicePixelRatio", device.devicePixelRatio, none);
    add("BatteryLevel", device.batteryLevel, -1);
    return members;
  });
}

}  // namespace kit::analyticsSolutions
