#pragma once

#include "kit/analyticsSolutions/Analytics.h"
#include "platform/services/Device.h"

namespace kit::analyticsSolutions {

// Web analytics by the platform's tracker. Drops reports until the tracker is ready.
class GoogleAnalytics : public IAnalytics {
 public:
  void init(const QString& id, platform::Stage* stage, bool debug) override;
  void trackPageview(const QString& url) override;
  void trackEvent(const QString& category, const QString& action, const QString& label,
                  double value) override;
  bool isReady() const override { return tracker_ && tracker_->isReady(); }
  platform::Tracker& tracker() const;

 private:
  platform::Ref<platform::Tracker> tracker_;
};

}  // namespace kit::analyticsSolutions
