#pragma once

#include "platform/Value.h"

namespace platform::json {

// Keys keep their order. Throws an `Error` that names the place. A sign that a
// server has cut in two reads as U+FFFD.
Value parse(const QByteArray& utf8);
Value parse(const QString& text);
// A whole file, which the error names too; absent when it can't be opened.
Value read(const QString& path);
// Compact; absent members are left out, not-a-number is null, callbacks and references too. Throws
// for what is nested without end.
QString write(const Value& value);

}  // namespace platform::json
