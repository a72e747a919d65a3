#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::common::model::premium {

// Writes the answer of a store or social network about a payment in the form that the lobby server
// reads: one line per field, sorted by name. Not for logs: only passwords are left out.
QString dumpText(const Value& value);

}  // namespace der2::common::model::premium
