#pragma once

#include <QImage>
#include <QMargins>

#include "platform/Filter.h"

namespace platform {

// The room that a filter needs around a picture.
QMargins filterMargins(const Filter& filter);
// The picture must be premultiplied and have the room that the filter needs.
void applyFilter(QImage& picture, const Filter& filter);

}  // namespace platform
