/*
 * Converts doubles to integers and text, and text to doubles. The integer conversions bring a
 * number into range before they cast it. The readers of text measure for themselves which
 * characters form a decimal number, and hand only those to the library.
 */
#include "platform/Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace platform {

std::uint32_t toUint(double number) {
  if (!std::isfinite(number)) return 0;
  constexpr double kRange = 4294967296.0;
  // `fmod` keeps the sign, so -1 stays -1 and becomes 4294967295 by adding the range; 4294967301
  // becomes 5.
  const double wrapped = std::fmod(std::trunc(number), kRange);
  return static_cast<std::uint32_t>(wrapped < 0 ? wrapped + kRange : wrapped);
}

// The upper half of the unsigned range turns negative: 3000000000 gives -1294967296.
std::int32_t toInt(double number) { return static_cast<std::int32_t>(toUint(number)); }

std::int64_t toInt64(double number) {
  if (std::isnan(number)) return 0;
  // As a double this literal is rounded up to 2^63, which no longer fits. Hence ">=" and not ">".
  if (number >= 9223372036854775807.0) return std::numeric_limits<std::int64_t>::max();
  if (number <= -9223372036854775808.0) return std::numeric_limits<std::int64_t>::min();
  return static_cast<std::int64_t>(number);
}

QString toText(double number) {
  if (std::isnan(number)) return QStringLiteral("NaN");
  if (std::isinf(number)) {
    return number > 0 ? QStringLiteral("Infinity") : QStringLiteral("-Infinity");
  }
  // Negative zero also ends here and loses its sign.
  if (number == 0) return QStringLiteral("0");
  char text[400];
  const double size = std::abs(number);
  // 1e-6 is written as "0.000001", but 1e21 as "1e+21". Exponents have at least two digits, so the
  // replacement below leaves "e-10" alone.
  const bool plain = size >= 1e-6 && size < 1e21;
  const std::to_chars_result end =
      std::to_chars(text, text + sizeof text, number,
                    plain ? std::chars_format::fixed : std::chars_format::scientific);
  // Turns "1e-07" into "1e-7".
  return QString::fromLatin1(text, end.ptr - text).replace("e-0", "e-");
}

namespace {

double parseHex(QStringView digits) {
  double number = 0;
  for (const QChar digit : digits) {
    const ushort code = digit.unicode();
    const int value = code >= '0' && code <= '9'   ? code - '0'
                      : code >= 'a' && code <= 'f' ? code - 'a' + 10
                      : code >= 'A' && code <= 'F' ? code - 'A' + 10
                                                   : -1;
    if (value < 0) return std::nan("");
    // "1F" gives 1 * 16 + 15 = 31. Adding up in a double means that long numbers lose precision
    // instead of overflowing.
    number = number * 16 + value;
  }
  return digits.isEmpty() ? std::nan("") : number;
}

// How many characters at the front make a decimal number.
qsizetype decimalLength(QStringView text) {
  qsizetype at = 0;
  const auto digits = [&] {
    const qsizetype from = at;
    while (at < text.size() && text[at] >= u'0' && text[at] <= u'9') ++at;
    return at - from;
  };
  if (at < text.size() && (text[at] == u'-' || text[at] == u'+')) ++at;
  qsizetype count = digits();
  if (at < text.size() && text[at] == u'.') {
    ++at;
    count += digits();
  }
  // A sign or a point without any digit is no number, while ".5" and "5." are.
  if (count == 0) return 0;
  const qsizetype mantissa = at;
  if (at < text.size() && (text[at] == u'e' || text[at] == u'E')) {
    ++at;
    if (at < text.size() && (text[at] == u'-' || text[at] == u'+')) ++at;
    // An "e" without digits does not belong to the number: "3em" has length 1.
    if (digits() == 0) return mantissa;
  }
  return at;
}

double parseDecimal(QStringView text) { return text.toDouble(); }

}  // namespace

double parseNumber(QStringView text) {
  text = text.trimmed();
  if (text.isEmpty()) return 0;
  if (text.startsWith(u"0x") || text.startsWith(u"0X")) return parseHex(text.mid(2));
  if (text == u"Infinity") return std::numeric_limits<double>::infinity();
  if (text == u"-Infinity") return -std::numeric_limits<double>::infinity();
  return decimalLength(text) == text.size() ? parseDecimal(text) : std::nan("");
}

double parseLeadingNumber(QStringView text) {
  text = text.trimmed();
  // Hex is not recognised here: "0x10" gives 0, from its first digit. An empty text has length 0
  // and gives NaN, unlike in `parseNumber`.
  const qsizetype length = decimalLength(text);
  return length == 0 ? std::nan("") : parseDecimal(text.left(length));
}

double roundHalfUp(double number) { return std::floor(number + 0.5); }

}  // namespace platform
