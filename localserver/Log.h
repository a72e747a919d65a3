#pragma once

#include <QString>
#include <functional>

#include "platform/Secrets.h"

namespace localserver {

// Receives the lines of the server's log. If it is empty, nothing is logged.
using Log = std::function<void(const QString& line)>;

using platform::masked;

}  // namespace localserver
