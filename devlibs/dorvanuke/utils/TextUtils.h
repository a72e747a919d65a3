#pragma once

#include <QString>

namespace dorvanuke::utils {

class TimeUtil {
 public:
  // "01:02:03". Each part wraps at the next larger one, whether that is shown or not.
  static QString toTimerString(double milliseconds, bool showDays, bool showHours, bool showMinutes,
                               bool showSeconds, bool showHunderdsOfSeconds);
};

class StringUtil {
 public:
  // "1,234,567".
  static QString addComas(const QString& input, int everyChar = 3);
  // Zeros in front, up to that many digits.
  static QString zerolize(const QString& text, int numDigits);
};

}  // namespace dorvanuke::utils
