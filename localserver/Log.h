#pragma once

#include <QString>
#include <functional>

#include "platform/Value.h"

namespace localserver {

// Takes the lines of the server's log. None: nothing is logged.
using Log = std::function<void(const QString& line)>;

// The same with session ids, e-mail addresses and device ids blanked, however deep.
platform::Value masked(const platform::Value& value);

}  // namespace localserver
