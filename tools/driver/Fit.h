#pragma once

#include "Screen.h"

namespace driver {

// Describes each visible text that does not fit, one per line: cut off, larger than its field,
// broken inside a word, over another text, beside its plate or button, on a line of the picture
// below it or off the stage.
QStringList misfits(const Screen& screen);

}  // namespace driver
