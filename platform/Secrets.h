#pragma once

#include "platform/Value.h"

namespace platform {

// For log lines: the same value with session ids, e-mail addresses, device ids, tokens, receipts and
// bonus keys blanked, however deep.
Value masked(const Value& value);

}  // namespace platform
