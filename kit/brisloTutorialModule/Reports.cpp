/*
 * Sends one event to two independent services, each skipped while it is unavailable; the first
 * gets the label, the second the lesson and section instead.
 */
#include "kit/brisloTutorialModule/Reports.h"

#include "kit/analyticsSolutions/Zorva.h"

namespace kit::brisloTutorialModule {

void report(const QString& event, const QString& label, const QString& lesson,
            const QString& section) {
  using analyticsSolutions::Analytics;
  if (Analytics::isReady()) Analytics::trackEvent("TUTORIAL_EVENT", event, label);
  if (const auto engine = Analytics::brisloAnalytics()) engine->tutorial(lesson, section, event);
}

}  // namespace kit::brisloTutorialModule
