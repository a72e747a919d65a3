#include "kit/analyticsSolutions/GoogleAnalytics.h"

#include <cmath>

#include "kit/log/LoggerFactory.h"
#include "platform/Runtime.h"

namespace kit::analyticsSolutions {

using platform::Value;

void GoogleAnalytics::init(const QString& id, platform::Stage* stage, bool debug) {
  tracker_ = platform::Runtime::current().services().webAnalytics->createTracker(
      stage, id, "standalone", debug);
  log::LoggerFactory::fromClass<GoogleAnalytics>().info("Started google analytics");
}

platform::Tracker& GoogleAnalytics::tracker() const {
  if (!tracker_) {
    throw platform::Error(
        "GoogleAnalytics is not initialized. please run 'GoogleAnalytics.init()' method!");
  }
  return *tracker_;
}

void GoogleAnalytics::trackPageview(const QString& url) {
  if (isReady()) tracker().trackPageview(url);
}

void GoogleAnalytics::trackEvent(const QString& category, const QString& action,
                                 const QString& label, double value) {
  if (!isReady()) return;
  tracker().trackEvent(category, action, label.isNull() ? Value() : Value(label),
                       std::isnan(value) ? Value() : Value(value));
}

}  // namespace kit::analyticsSolutions
