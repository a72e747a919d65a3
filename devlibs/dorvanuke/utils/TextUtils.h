#pragma once

#include <QString>

namespace dorvanuke::utils {

class TimeUtil {
 public:
  // "01:02:03". Each part wraps at the next larger unit, even if that one is not shown.
  static QString toTimerString(double milliseconds, bool showDays, bool showHours, bool showMinutes,
                               bool showSeconds, bool showHunderdsOfSeconds);
};

class StringUtil {
 public:
  // "1,234,567".
  static QString addComas(const QString& input, int everyChar = 3);
  // Pads the text with leading zeros to `numDigits` characters.
  static QString zerolize(const QString& text, int numDigits);
  // XORs each character with the repeated key, then adds `push`.
  static QString xorText(const QString& text, const QString& key, int push = 0);
};

}  // namespace dorvanuke::utils
