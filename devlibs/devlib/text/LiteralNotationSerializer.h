#pragma once

#include "platform/Value.h"

namespace devlib::text {

// Writes a value as an object literal: like JSON, but keys of plain objects stand without quotes.
class LiteralNotationSerializer {
 public:
  static QString serialize(const platform::Value& value);
};

}  // namespace devlib::text
