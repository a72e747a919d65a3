/*
 * Turns amounts into texts. The shortening functions find the group of three powers of ten that a
 * value belongs to, through exponentOf and groupOf, divide by that power, let cut trim the text of
 * the quotient and append the name of the group. formatValue goes its own way and rounds.
 * getPrefixForValue yields just the name and also covers sizes below 1.
 */
#include "devlibs/devlib/formatters/NumberFormatter.h"

#include <QStringList>
#include <cmath>

#include "devlibs/devlib/math/ExtMath.h"
#include "platform/Clock.h"
#include "platform/Numbers.h"

namespace devlib::formatters {

namespace {

const QStringList POSTFIXES{"", "k", "M", "G", "T"};
const QStringList SI_PREFIXES{"", "k", "M", "G", "T", "P", "E", "Z", "Y"};
const QStringList SI_PREFIXES_NEGATIVE{"m", "µ", "n", "p", "f", "a", "z", "y"};

// Natural logarithms come out a little too small for 1000, 1000000 and so on. That is wanted: 1000
// stays "1000", and 1001 becomes "1.00k".
int exponentOf(double value) {
  // The logarithm of 0 is minus infinity, which has no int value, so 0 is handled apart. The cast
  // drops the fraction towards zero: 12345 gives 4.09 and so 4.
  return value == 0 ? 0 : static_cast<int>(math::ExtMath::log(10, value));
}

// The clamp keeps values below 1 in group 0 and values beyond the last name in the last group, so
// the index always fits `names`.
int groupOf(double value, const QStringList& names) {
  return std::clamp(exponentOf(value) / 3, 0, static_cast<int>(names.size()) - 1);
}

// The value with at most `digits` decimals, not rounded. With `keepPoint`, the point stays even if
// `digits` is 0.
QString cut(double value, int digits, bool keepPoint) {
  const QString text = platform::toText(value);
  const qsizetype point = text.indexOf(u'.');
  if (point < 0) return text;
  return text.left(point + (digits > 0 || keepPoint ? 1 + std::max(digits, 0) : 0));
}

}  // namespace

QString NumberFormatter::formatValue(double value, int digitsAfterComa) {
  if (std::isnan(value)) return "0";
  // A negative number of digits counts as 0. For 1.25 and one digit, 12.5 is rounded to 13 and
  // divided back to 1.3.
  const double factor = std::pow(10, std::max(digitsAfterComa, 0));
  return platform::toText(platform::roundHalfUp(value * factor) / factor);
}

QString NumberFormatter::formatBigNumber(double input, int digitsAfterComa) {
  // The sign is taken off for the logarithm and put back in front of the text. 12345 has exponent
  // 4 and group 1, so 12.345 is cut to "12.34" and gets "k".
  const double value = std::isfinite(input) ? std::abs(input) : 0;
  const int group = groupOf(value, POSTFIXES);
  return (input < 0 ? "-" : "") + cut(value / std::pow(10, 3 * group), digitsAfterComa, false) +
         POSTFIXES[group];
}

QString NumberFormatter::formatNumber(double input, int digitsAfterComa) {
  const double value = std::isfinite(input) ? input : 0;
  // Zero and negative values stay in group 0, so -12345 is not shortened here, unlike in
  // formatBigNumber.
  const int group = value > 0 ? groupOf(value, SI_PREFIXES) : 0;
  return cut(value / std::pow(10, 3 * group), digitsAfterComa, true) + SI_PREFIXES[group];
}

QString NumberFormatter::getPrefixForValue(double value) {
  if (value == 0 || !std::isfinite(value)) return {};
  const double size = std::abs(value);
  const int exponent = exponentOf(size);
  platform::trace("orderOfMagnitude " + platform::toText(value) + "," +
                  platform::toText(math::ExtMath::log(10, size)) + "," + QString::number(exponent));
  if (size < 1) {
    // The negative exponent is turned into an index: 0.0005 has a logarithm of about -3.3, cut to
    // -3, so index 1 and "µ". Sizes too small for the list take its last prefix.
    return SI_PREFIXES_NEGATIVE.value(
        std::min<qsizetype>(-exponent / 3, SI_PREFIXES_NEGATIVE.size() - 1));
  }
  return SI_PREFIXES[groupOf(size, SI_PREFIXES)];
}

}  // namespace devlib::formatters
