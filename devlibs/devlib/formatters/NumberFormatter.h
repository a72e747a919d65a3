#pragma once

#include <QString>

namespace devlib::formatters {

// Amounts as short texts: 12345 is "12.34k". Digits are cut, never rounded. As players
// know them, exact thousands and millions stay in the lower group: "1000", "1000k".
class NumberFormatter {
 public:
  static QString formatValue(double value, int digitsAfterComa = 0);
  static QString formatBigNumber(double input, int digitsAfterComa = 2);
  static QString formatNumber(double input, int digitsAfterComa = 2);
  static QString getPrefixForValue(double value);
  static QString separator() { return "."; }
};

}  // namespace devlib::formatters
