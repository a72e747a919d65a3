#pragma once

#include "platform/Value.h"

namespace der2::lobby {

// A table of the lobby, from the server's record.
class TableDefinitionVO : public platform::Object {
 public:
  explicit TableDefinitionVO(const platform::Value& data = {}) : rawData(data) {}
  const platform::Value rawData;
};

}  // namespace der2::lobby
