#pragma once

#include <QString>
#include <functional>

#include "platform/Secrets.h"

namespace localserver {

// Takes the lines of the server's log. None: nothing is logged.
using Log = std::function<void(const QString& line)>;

using platform::masked;

}  // namespace localserver
