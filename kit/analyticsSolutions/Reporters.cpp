#include "kit/analyticsSolutions/Reporters.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/utils/GeometricTools.h"
#include "platform/Clock.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace kit::analyticsSolutions {

ScreenProxyReporter& ScreenProxyReporter::instance() {
  static platform::PerRun<platform::Ref<ScreenProxyReporter>> reporter;
  if (!*reporter) *reporter = platform::make<ScreenProxyReporter>();
  return **reporter;
}

void ScreenProxyReporter::reportScreen(const QString& screenName) {
  const double visit = platform::now() - since_.value_or(platform::now());
  const QString seconds = platform::toText(platform::roundHalfUp(visit / 1000));
  // Null stands for "no screen".
  const QString source = current_.isEmpty() ? QString() : current_;
  FlowLogger::screen(source, screenName, seconds);
  if (const auto engine = Analytics::brisloAnalytics()) engine->screen(source, screenName, seconds);
  previous_ = source;
  current_ = screenName;
  since_ = platform::now();
}

void ScreenProxyReporter::reportBackToPrevScreen() { reportScreen(std::exchange(previous_, {})); }

void ButtonProxyReporter::applyAnalyticsOnClick(
    const platform::Ref<platform::DisplayObject>& object, const QString& id,
    const QString& screenName) {
  if (!object) throw platform::Error("display object must be not null");
  if (id.isEmpty()) throw platform::Error("id must be specified");
  object->addEventListener("click", platform::callback([id, screenName](platform::Event& event) {
                             const auto* hit = event.targetAs<platform::DisplayObject>();
                             if (hit) reportClick(*hit, id, screenName);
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
