#pragma once

#include "platform/Value.h"

namespace platform::json {

// Keys keep their order. Throws an `Error` that names the place. A character that a server has cut
// in half reads as U+FFFD.
Value parse(const QByteArray& utf8);
Value parse(const QString& text);
// Parses a whole file; the error also names its path. Absent when the file can't be opened.
Value read(const QString& path);
// Compact. Absent members are left out; NaN, callbacks and references become null. Throws if a
// value is nested too deeply or contains itself.
QString write(const Value& value);

}  // namespace platform::json
