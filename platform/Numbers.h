#pragma once

#include <QString>
#include <cstdint>

// The number rules of the whole house. Every real that comes from outside goes through these:
// a plain cast of a real that does not fit is undefined behaviour.
namespace platform {

// The fraction cut off, wrapped to 32 bits; 0 for infinite and not a number.
std::int32_t toInt(double number);
std::uint32_t toUint(double number);
// The fraction cut off, held within the range of 64 bits; 0 for not a number.
std::int64_t toInt64(double number);

// The shortest decimal that reads back the same: "5", "0.5", "1000000"; "NaN", "Infinity".
QString toText(double number);
// Trimmed, then decimal or "0x" hex; "" is 0; anything else is not a number.
double parseNumber(QStringView text);
// The number at the front of a text ("12px" is 12), or not a number.
double parseLeadingNumber(QStringView text);

// Halves go up, also below zero: -2.5 gives -2.
double roundHalfUp(double number);

}  // namespace platform
