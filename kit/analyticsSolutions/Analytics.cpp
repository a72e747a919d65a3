#include "kit/analyticsSolutions/Analytics.h"

#include <cmath>

#include "kit/log/DebugLogger.h"
#include "platform/Error.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace kit::analyticsSolutions {

using platform::Ref;

namespace {

struct State {
  Analytics::Engines engines;
  Ref<IAnalytics> web;
  Ref<IBrisloAnalytics> brislo;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

void report(const QString& name, const QList<std::pair<QString, QString>>& fields) {
  if (!log::DebugLogger::CACHE_LOG()) return;
  QStringList pairs;
  for (const auto& [field, value] : fields) {
    if (!value.isEmpty()) pairs += field + u':' + value;
  }
  log::DebugLogger::appendText("[FlowLogger] >> [action]: \"" + name + "\" [data]: \"{" +
                               pairs.join(", ") + "}\"");
}

}  // namespace

void FlowLogger::click(const QString& buttonID, const QString& state, double x, double y,
                       const QString& screenName) {
  report("Clicks", {{"ButtonID", buttonID},
                    {"XCoord", platform::toText(std::floor(x))},
                    {"YCoord", platform::toText(std::floor(y))},
                    {"ButtonState", state},
                    {"ScreenID", screenName}});
}

void FlowLogger::application(const QStringList& texts) {
  static const QStringList names{"EventType",  "HardwareID",    "Version",     "OS",
                                 "Browser",    "ScalingFactor", "DesignWidth", "DesignHeight",
                                 "StageWidth", "StageHeight"};
  QList<std::pair<QString, QString>> fields;
  for (qsizetype i = 0; i < std::min(names.size(), texts.size()); ++i) {
    fields.append({names[i], texts[i]});
  }
  report("Applications", fields);
}

Analytics::Engines& Analytics::engines() { return state().engines; }
void Analytics::setAnalyticsEngine(const Ref<IAnalytics>& engine) { state().web = engine; }
void Analytics::setBrisloAnalytics(const Ref<IBrisloAnalytics>& engine) { state().brislo = engine; }

Ref<IBrisloAnalytics> Analytics::brisloAnalytics() {
  const Ref<IBrisloAnalytics>& engine = state().brislo;
  return engine && engine->isReady() ? engine : nullptr;
}

bool Analytics::isReady() { return state().web && state().web->isReady(); }

void Analytics::trackEvent(const QString& category, const QString& action, const QString& label,
                           double value) {
  if (!isReady()) {
    throw platform::Error("Analytics must be supplied an INITIATED analytics engine before usage");
  }
  state().web->trackEvent(category, action, label, value);
}

}  // namespace kit::analyticsSolutions
