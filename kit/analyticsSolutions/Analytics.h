#pragma once

#include <QStringList>
#include <limits>

#include "platform/Stage.h"
#include "platform/Value.h"

namespace kit::analyticsSolutions {

struct AnalyticsEnum {
  inline static const QString APP_START = QStringLiteral("AppStart");
  inline static const QString CLICK = QStringLiteral("Click");
  inline static const QString DOUBLE_CLICK = QStringLiteral("DoubleClick");
  inline static const QString ON = QStringLiteral("On");
  inline static const QString OFF = QStringLiteral("Off");
};

// An engine for web analytics.
class IAnalytics : public platform::Object {
 public:
  virtual void init(const QString& trackerId, platform::Stage* stage, bool debug) = 0;
  virtual bool isReady() const = 0;
  virtual void trackEvent(const QString& category, const QString& action, const QString& label,
                          double value) = 0;
};

// The kit firm's own engine.
class IBrisloAnalytics : public platform::Object {
 public:
  virtual void init(const QString& token) = 0;
  virtual bool isReady() const = 0;
  virtual void application(const QStringList& texts) = 0;
  virtual void error(const QString& description, const QString& stack, const QString& screenId) = 0;
  virtual void click(const QString& buttonID, const QString& state, double x, double y,
                     const QString& screenName) = 0;
};

// Writes what happens into the kit's debug log, while that is kept.
class FlowLogger {
 public:
  static void click(const QString& buttonID, const QString& state, double x, double y,
                    const QString& screenName);
  // Ten texts, as for `IBrisloAnalytics::application`; empty ones are left out.
  static void application(const QStringList& texts);
};

// Where the kit reports to. Without an engine nothing is reported.
class Analytics {
 public:
  // Makes the engines that the settings file switches on.
  struct Engines {
    std::function<platform::Ref<IAnalytics>()> web;
    std::function<platform::Ref<IBrisloAnalytics>()> brislo;
    // The id of the screen that the kit's screen manager shows.
    std::function<QString()> screenId = [] { return QString(); };
  };
  static Engines& engines();

  static void setAnalyticsEngine(const platform::Ref<IAnalytics>& engine);
  // None while it is not ready.
  static platform::Ref<IBrisloAnalytics> brisloAnalytics();
  static void setBrisloAnalytics(const platform::Ref<IBrisloAnalytics>& engine);
  static bool isReady();
  static void trackEvent(const QString& category, const QString& action, const QString& label = {},
                         double value = std::numeric_limits<double>::quiet_NaN());
};

}  // namespace kit::analyticsSolutions
