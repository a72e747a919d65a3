#include "kit/brisloTutorialModule/Reports.h"

#include "kit/analyticsSolutions/Analytics.h"

namespace kit::brisloTutorialModule {

void report(const QString& event, const QString& label) {
  using analyticsSolutions::Analytics;
  if (Analytics::isReady()) Analytics::trackEvent("TUTORIAL_EVENT", event, label);
}

}  // namespace kit::brisloTutorialModule
