#pragma once

#include <limits>

#include "kit/analyticsSolutions/ReportFacts.h"

namespace kit::analyticsSolutions {

// Writes reports to the kit's debug log while that is enabled. All functions but `transaction` take
// the same arguments as those of `Zorva`.
class FlowLogger {
 public:
  inline static const QString VERSION = QStringLiteral("1.0.1");

  // Events of web analytics are not logged.
  static void trackEvent(const QString& /*category*/, const QString& /*action*/,
                         const QString& /*label*/ = {},
                         double /*value*/ = std::numeric_limits<double>::quiet_NaN()) {}
  static void social(const QString& networkType, const QString& networkId, const QString& eventType,
                     const QString& param1 = {}, const QString& param2 = {});
  static void user(const QStringList& texts);
  static void tutorial(const QString& lessonId, const QString& sectionId, const QString& eventType);
  static void application(const QStringList& texts);
  // `texts` holds the type, sub-type, change and balance of the first currency, then of the second,
  // source platform, transaction id at the source and real-money value.
  static void transaction(const QStringList& texts);
  static void click(const QString& buttonId, const QString& state, double x, double y,
                    const QString& screenName);
  static void screen(const QString& source, const QString& target, const QString& seconds);
  static void customEvent(const QString& category, const QString& action, const QString& label,
                          const QString& value);
};

}  // namespace kit::analyticsSolutions
