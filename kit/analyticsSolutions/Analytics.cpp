#include "kit/analyticsSolutions/Analytics.h"

#include <cmath>

#include "platform/PerRun.h"

namespace kit::analyticsSolutions {

using platform::Ref;

namespace {

struct State {
  Analytics::Engines engines;
  Ref<IAnalytics> web;
  Ref<Zorva> brislo;
  Ref<Zorva> brisloNative;
  double startedAt = std::numeric_limits<double>::quiet_NaN();

  void start() {
    if (std::isnan(startedAt)) startedAt = platform::now();
  }
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

IAnalytics& readyEngine() {
  if (!Analytics::isReady()) {
    throw platform::Error("Analytics must be supplied an INITIATED analytics engine before usage");
  }
  return *state().web;
}

}  // namespace

Analytics::Engines& Analytics::engines() { return state().engines; }

void Analytics::setAnalyticsEngine(const Ref<IAnalytics>& engine) {
  state().web = engine;
  state().start();
}

void Analytics::setBrisloAnalytics(const Ref<Zorva>& engine) {
  state().brislo = engine;
  state().start();
}

Ref<Zorva> Analytics::brisloAnalytics() {
  const Ref<Zorva>& engine = state().brislo;
  return engine && engine->isReady() ? engine : nullptr;
}

Ref<Zorva>& Analytics::brisloAnalyticsNative() { return state().brisloNative; }

bool Analytics::isReady() { return state().web && state().web->isReady(); }

void Analytics::trackPageview(const QString& url) { readyEngine().trackPageview(url); }

void Analytics::trackEvent(const QString& category, const QString& action, const QString& label,
                           double value) {
  readyEngine().trackEvent(category, action, label, value);
}

void Analytics::reportApplicationUsage() {
  if (!isReady()) return;
  const double seconds = (platform::now() - state().startedAt) / 1000;
  trackEvent(AnalyticsEnum::APP_CLOSE, "usage time in seconds", {}, seconds);
}

}  // namespace kit::analyticsSolutions
