#pragma once

#include <cmath>
#include <functional>

#include "platform/Numbers.h"

// Functions that read the settings file. Each reads a value into a field, and returns the text for
// the log.
namespace kit::guiModule {

inline QString wordOf(bool flag) { return flag ? "true" : "false"; }

inline QString readText(QString& field, const QString& value) { return field = value; }
inline QString readTrueOnly(bool& field, const QString& value) {
  return wordOf(field = value == "true");
}
inline QString readFalseOnly(bool& field, const QString& value) {
  return wordOf(field = value != "false");
}
inline QString readInteger(std::uint32_t& field, const QString& value) {
  return QString::number(field = platform::toUint(platform::parseNumber(value)));
}
inline QString readSigned(std::int32_t& field, const QString& value) {
  return QString::number(field = platform::toInt(platform::parseNumber(value)));
}
inline QString readReal(double& field, const QString& value) {
  return platform::toText(field = platform::parseNumber(value));
}
// Ignores a value that is not a number.
inline QString readTime(double& field, const QString& value) {
  if (const double time = platform::parseNumber(value); !std::isnan(time)) field = time;
  return platform::toText(field);
}

template <class Settings>
using SettingReader = std::function<QString(Settings&, const QString&)>;

// For a table: `{"fontSize", settingReader<&Settings::TEXT_SIZE, readInteger>()}`.
template <auto Field, auto Read>
auto settingReader() {
  return [](auto& settings, const QString& value) { return Read(settings.*Field, value); };
}

}  // namespace kit::guiModule
