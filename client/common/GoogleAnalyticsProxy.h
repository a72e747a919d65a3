#pragma once

#include "client/common/AbstractProxy.h"
#include "platform/Container.h"
#include "platform/services/Device.h"

namespace der2::common {

// Sends the game's events to web analytics, at least a second apart. `trackEvent` only sends the
// events of newcomers. For other players, its first call reports that tracking has stopped, and
// further calls do nothing.
class GoogleAnalyticsProxy : public AbstractProxy {
 public:
  inline static const QString NAME = QStringLiteral("GoogleAnalyticsProxy");

  GoogleAnalyticsProxy() : AbstractProxy(NAME) {}

  void initTracker(const Ref<platform::Container>& displayObject, const QString& trackerId);
  void forceTrackEvent(const QString& category, const QString& action, const Value& label = {},
                       double value = 0);
  void trackEvent(const QString& category, const QString& action, const Value& label = {},
                  double value = 0);

 private:
  Ref<platform::Tracker> tracker_;
  bool stopped_ = false;
  double sentAt_ = 0;
};

}  // namespace der2::common
