#pragma once

#include <QString>

namespace devlib::formatters {

// Formats amounts as short texts: 12345 is "12.34k". Digits are cut, not rounded. Exact thousands
// and millions stay in the lower group, as players are used to: "1000", "1000k".
class NumberFormatter {
 public:
  // Unlike the other functions, this one rounds and does not shorten: 12345.6 is "12346".
  static QString formatValue(double value, int digitsAfterComa = 0);
  static QString formatBigNumber(double input, int digitsAfterComa = 2);
  static QString formatNumber(double input, int digitsAfterComa = 2);
  static QString getPrefixForValue(double value);
  static QString separator() { return "."; }
};

}  // namespace devlib::formatters
