#pragma once

#include <QHash>
#include <functional>
#include <limits>

#include "kit/analyticsSolutions/DeviceParams.h"
#include "kit/network/URLBatchLoader.h"

namespace kit::analyticsSolutions {

// Settings that the kit vendor's service sends.
struct ReportsConfiguration {
  // Reports that `object` does not mention are off.
  static ReportsConfiguration fromObject(const platform::Value& object);
  bool wants(const QString& servlet) const { return !off.contains(servlet); }

  QStringList off;
  int PingIntervalSecs = 10;
  // In milliseconds; NaN while unknown.
  double CurrentServerTimeStamp = std::numeric_limits<double>::quiet_NaN();
};

// Sends reports to the kit vendor's own service. They wait until the service's settings and time
// have arrived.
class Zorva : public platform::Object {
 public:
  inline static const QString VERSION = QStringLiteral("1.1.0");

  // `address` is the service's URL, without the names of its servlets.
  explicit Zorva(const QString& address);
  ~Zorva() override;

  // `configuration` may contain a "userID".
  void init(const QString& token, const platform::Value& configuration = {});
  bool isReady() const { return initialized_; }
  void config();
  void purgeQueue();
  void flush();
  void setToken(const QString& token);
  static void setUserID(const QString& id);
  // `printout` receives every line that is logged.
  static void setPrintout(const std::function<void(const QString&)>& printout);

  // The device's native extension, or null.
  const platform::Ref<ZorvaNativeController>& zorvaNative() const { return native_; }
  void initNative();
  void initDataProvider();

  // The reports. `ReportFacts.h` describes the lists of texts.
  void social(const QString& networkType, const QString& networkId, const QString& eventType,
              const QString& param1 = {}, const QString& param2 = {});
  void ad(const QString& providerId, const QString& providerName, const QString& adPlatform,
          const QString& adType, const QString& adEvent);
  void user(const QStringList& texts);
  void tutorial(const QString& lessonId, const QString& sectionId, const QString& eventType);
  void application(const QStringList& texts);
  // `texts` holds the type, sub-type, change and balance of the first currency, then of the second,
  // source platform, transaction id at the source, transaction id, original transaction id,
  // receipt, real-money value and error message.
  void transaction(const QStringList& texts);
  void click(const QString& buttonId, const QString& state, double x, double y,
             const QString& screenName);
  virtual void error(const QString& description, const QString& stackTrace,
                     const QString& screenName);
  void screen(const QString& source, const QString& target, const QString& seconds);
  void customEvent(const QString& category, const QString& action, const QString& label,
                   const QString& value);
  void reportDeviceParams(int deviceWidth, int deviceHeight);
  // Adds user, session and time to the object and sends it.
  void objectEvent(const platform::Value& object);

 private:
  struct Held {
    QString servlet;
    platform::Value report;
  };

  void ask(const QString& servlet, const std::function<void(const QString& body)>& answered,
           const std::function<void()>& failed);
  void configure(const QString& body);
  void useDefaults();
  void startClock();
  void awaitTime();
  void askTime();
  void setTime(const QString& body);
  bool knowsTime() const;
  platform::Value time() const;

  void report(const QString& servlet, const std::function<platform::Value()>& facts);
  void send(const QString& servlet, const platform::Value& report);
  void submit(const Held& held);
  void sendDeviceParams(int deviceWidth, int deviceHeight);
  std::optional<DeviceParams> nativeParams() const;

  QString address_;
  QString token_;
  bool initialized_ = false;
  bool sends_ = false;
  std::optional<ReportsConfiguration> configuration_;
  double clockReference_ = 0;
  platform::TimerHandle clockPoll_ = 0;
  double clockWait_ = 0;
  platform::Ref<ZorvaNativeController> native_;
  QList<Held> held_;
  QHash<QString, platform::Ref<network::URLBatchLoader>> loaders_;
};

}  // namespace kit::analyticsSolutions
