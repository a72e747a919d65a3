/*
 * Collects the reports of trackers as lines of text in one shared list, in the order in which they
 * come.
 */
#pragma once

#include "platform/services/Device.h"

namespace simulated {

// Web analytics that only record their reports: "category/action/label/value".
class RecordingAnalytics : public platform::WebAnalytics {
 public:
  QStringList reports;

  bool isSupported() const override { return true; }
  platform::Ref<platform::Tracker> createTracker(platform::Object*, const QString&, const QString&,
                                                 bool) override {
    return platform::make<Recorder>(this);
  }

 private:
  class Recorder : public platform::Tracker {
   public:
    explicit Recorder(RecordingAnalytics* all) : all_(all) {}
    bool isReady() const override { return true; }
    void trackPageview(const QString& page) override { all_->reports += page; }
    void trackEvent(const QString& category, const QString& action, const platform::Value& label,
                    const platform::Value& value) override {
      QStringList parts{category, action};
      // A label or value that is none is left out together with its slash: no label and a value of
      // 3 give "category/action/3".
      for (const platform::Value& part : {label, value}) {
        if (!part.isNone()) parts += part.toText();
      }
      all_->reports += parts.join(u'/');
    }

   private:
    // A tracker writes into the list of the object that made it, and this reference keeps that
    // object alive as long as the tracker.
    platform::Ref<RecordingAnalytics> all_;
  };
};

}  // namespace simulated
