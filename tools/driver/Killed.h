#pragma once

#include <QString>
#include <functional>

namespace driver {

// Ends something of which nothing more reaches its folder, as when the system kills it.
void killed(const QString& folder, const std::function<void()>& end);

}  // namespace driver
