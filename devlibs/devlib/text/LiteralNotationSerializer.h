#pragma once

#include "platform/Value.h"

namespace devlib::text {

// Writes a value as an object literal: like JSON, but without quotes around keys.
class LiteralNotationSerializer {
 public:
  static QString serialize(const platform::Value& value);
};

}  // namespace devlib::text
