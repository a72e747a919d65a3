#pragma once

#include "Screen.h"

namespace driver {

// What is wrong with the places of the texts that can be seen now, a line for each text: cut off,
// larger than its field, broken inside a word, beside the plate or button below it, on a line of
// the picture below it or off the stage.
QStringList misfits(const Screen& screen);

}  // namespace driver
