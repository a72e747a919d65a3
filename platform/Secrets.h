#pragma once

#include "platform/Value.h"

namespace platform {

// For log lines: the same value with session ids, e-mail addresses, device ids, tokens, receipts
// and bonus keys blanked, however deep.
Value masked(const Value& value);
// For reports and log lines: an address or path without the access token in its query.
QString withoutToken(const QString& address);

}  // namespace platform
