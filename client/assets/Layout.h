#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/ScalingFactors.h"

namespace der2 {

// Design pixels as whole screen pixels. Views name all their sizes and places in design pixels, and
// convert each once, where it is used.
inline double s(double designPixels) {
  return kit::guiModule::ScalingFactors::getScaleNum(designPixels);
}

}  // namespace der2
