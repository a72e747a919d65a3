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
  // Each character's code, exclusive-or that of the key, which repeats, plus `push`.
  static QString xorText(const QString& text, const QString& key, int push = 0);
};

}  // namespace dorvanuke::utils
