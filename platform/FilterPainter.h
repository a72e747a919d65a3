#pragma once

#include <QImage>
#include <QMargins>

#include "platform/Filter.h"

namespace platform {

// The room that a filter needs around a picture.
QMargins filterMargins(const Filter& filter);
// Works on a premultiplied picture that has that room.
void applyFilter(QImage& picture, const Filter& filter);

}  // namespace platform
