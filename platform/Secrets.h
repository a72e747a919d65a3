#pragma once

#include "platform/Value.h"

namespace platform {

// For log lines: a copy with session ids, e-mail addresses, device ids, tokens, receipts and bonus
// keys blanked at any depth.
Value masked(const Value& value);
// For reports and log lines: an address or path without the access token in its query.
QString withoutToken(const QString& address);

}  // namespace platform
