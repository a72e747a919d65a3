#pragma once

#include "Sources.h"

namespace art {

// Draws pictures side by side on one PNG, to look at. The arguments are those of --show.
void showPictures(const Sources& sources, const QList<Picture>& pictures, QStringList arguments);

}  // namespace art
