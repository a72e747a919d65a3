#include "kit/analyticsSolutions/Reporters.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/log/DebugLogger.h"
#include "kit/utils/GeometricTools.h"
#include "platform/Clock.h"
#include "platform/PerRun.h"

namespace kit::analyticsSolutions {

ScreenProxyReporter& ScreenProxyReporter::instance() {
  static platform::PerRun<platform::Ref<ScreenProxyReporter>> reporter;
  if (!*reporter) *reporter = platform::make<ScreenProxyReporter>();
  return **reporter;
}

void ScreenProxyReporter::reportScreen(const QString& screenName) {
  const double seconds = (platform::now() - std::exchange(since_, platform::now())) / 1000;
  log::DebugLogger::appendText(QString("[FlowLogger] >> [screen]: \"%1\" -> \"%2\" after %3 s")
                                   .arg(current_, screenName)
                                   .arg(seconds));
  previous_ = std::exchange(current_, screenName);
}

void ScreenProxyReporter::reportBackToPrevScreen() { reportScreen(previous_); }

void ButtonProxyReporter::applyAnalyticsOnClick(
    const platform::Ref<platform::DisplayObject>& object, const QString& id,
    const QString& screenName) {
  if (!object) throw platform::Error("display object must be not null");
  if (id.isEmpty()) throw platform::Error("id must be specified");
  object->addEventListener("click", platform::callback([self = object.get(), id, screenName] {
                             reportClick(*self, id, screenName);
                           }));
}

void ButtonProxyReporter::reportClick(const platform::DisplayObject& object, const QString& id,
                                      const QString& screenName) {
  const double x = utils::GeometricTools::getStageX(object);
  const double y = utils::GeometricTools::getStageY(object);
  FlowLogger::click(id, AnalyticsEnum::CLICK, x, y, screenName);
  if (Analytics::isReady()) Analytics::trackEvent(AnalyticsEnum::CLICK, AnalyticsEnum::CLICK, id);
  if (const auto engine = Analytics::brisloAnalytics()) {
    engine->click(id, AnalyticsEnum::CLICK, x, y, screenName);
  }
}

}  // namespace kit::analyticsSolutions
