#pragma once

#include <QString>
#include <cstdint>

// The number conversions of the whole project. Every floating-point number from outside goes
// through these: a plain cast of one that does not fit is undefined behaviour.
namespace platform {

// Truncated, then wrapped to 32 bits; 0 for infinity and NaN.
std::int32_t toInt(double number);
std::uint32_t toUint(double number);
// Truncated, and clamped to 64 bits; 0 for NaN.
std::int64_t toInt64(double number);

// The shortest decimal that reads back the same: "5", "0.5", "1000000"; "NaN", "Infinity".
QString toText(double number);
// Reads a decimal number, a "0x" hex one or "Infinity", with blanks around it. "" is 0, anything
// else NaN.
double parseNumber(QStringView text);
// The number at the front of a text ("12px" is 12), or NaN.
double parseLeadingNumber(QStringView text);

// Halves go up, also below zero: -2.5 gives -2.
double roundHalfUp(double number);

}  // namespace platform
