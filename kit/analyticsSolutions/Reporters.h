#pragma once

#include "platform/DisplayObject.h"

namespace kit::analyticsSolutions {

// Remembers which screen is shown. Reports each change to another, with the time for which the
// previous one was shown.
class ScreenProxyReporter : public platform::Object {
 public:
  static ScreenProxyReporter& instance();

  void reportScreen(const QString& screenName);
  void reportBackToPrevScreen();

 private:
  QString current_;
  QString previous_;
  std::optional<double> since_;
};

// Reports every click on an object under an id.
class ButtonProxyReporter {
 public:
  // Reports the position of the object that was hit, which may be a child.
  static void applyAnalyticsOnClick(const platform::Ref<platform::DisplayObject>& object,
                                    const QString& id, const QString& screenName);
  // Reports a single click, for objects whose id changes.
  static void reportClick(const platform::DisplayObject& object, const QString& id,
                          const QString& screenName);
};

}  // namespace kit::analyticsSolutions
