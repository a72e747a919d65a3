/*
 * Passes events to the web analytics tracker and spaces them by the time of the last send.
 * `trackEvent` decides by the session whether an event goes out; `forceTrackEvent` sends it or
 * puts it off. Without a tracker, events are still timed and logged.
 */
#include "client/common/GoogleAnalyticsProxy.h"

#include "client/common/Session.h"
#include "devlibs/logger/Logger.h"
#include "platform/Runtime.h"

namespace der2::common {

namespace {
constexpr double kSpacing = 1000;  // milliseconds
}

void GoogleAnalyticsProxy::initTracker(const Ref<platform::Container>& displayObject,
                                       const QString& trackerId) {
  platform::WebAnalytics& service = *platform::Runtime::current().services().webAnalytics;
  if (service.isSupported()) {
    tracker_ = service.createTracker(displayObject.get(), trackerId, "bridge", false);
  }
  displayObject->setVisible(false);
}

void GoogleAnalyticsProxy::forceTrackEvent(const QString& category, const QString& action,
                                           const Value& label, double value) {
  const double now = platform::now();
  if (now - sentAt_ < kSpacing) {
    // An early event tries again with the same arguments after a full second, and may have to wait
    // once more: after a send at 0, events from 300 and 400 go out at 1300 and 2400.
    platform::after(kSpacing, callback(this, [this, category, action, label, value] {
                      forceTrackEvent(category, action, label, value);
                    }));
    return;
  }
  sentAt_ = now;
  if (tracker_) tracker_->trackEvent(category, action, label, value);
  logger::Logger::getChannel("google analytics")
      ->debug("track category = " + category + ", action = " + action);
}

void GoogleAnalyticsProxy::trackEvent(const QString& category, const QString& action,
                                      const Value& label, double value) {
  // Without a session, the player doesn't count as a newcomer.
  if (session() && session()->isNoob) return forceTrackEvent(category, action, label, value);
  if (std::exchange(stopped_, true)) return;
  forceTrackEvent(category, "NotNoob_AnalyticsStopped", label, value);
  forceTrackEvent("AND_NoobCheck", "not noob sent");
}

}  // namespace der2::common
