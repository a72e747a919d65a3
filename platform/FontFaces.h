#pragma once

#include <QFont>

#include "platform/Fonts.h"

namespace platform::fonts {

// The face of a name at a size in pixels. Without a registered face of that name an embedded text
// has no glyphs, and this gives none.
std::optional<QFont> face(const QString& name, double size, bool embedded, bool bold);

}  // namespace platform::fonts
