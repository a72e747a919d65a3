#pragma once

#include <QFont>

#include "platform/Fonts.h"

namespace platform::fonts {

// The font of that name at a size in pixels. Embedded text needs a registered one: without it there
// are no glyphs, and this returns nothing.
std::optional<QFont> face(const QString& name, double size, bool embedded, bool bold);

}  // namespace platform::fonts
