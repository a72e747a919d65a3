#pragma once

#include "client/common/Names.h"
#include "platform/Value.h"

namespace der2::common::model::premium {

// The form in which the lobby server reads what a store or a social network has said about a
// payment: a line for each field, by name. Not for logs: it tells all but passwords.
QString dumpText(const Value& value);

}  // namespace der2::common::model::premium
