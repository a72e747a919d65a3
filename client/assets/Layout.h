#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/ScalingFactors.h"
#include "platform/DisplayObject.h"

namespace der2 {

// Design pixels as whole screen pixels. Views name all their sizes and places in design pixels, and
// convert each once, where it is used.
inline double s(double designPixels) {
  return kit::guiModule::ScalingFactors::getScaleNum(designPixels);
}

// Into the middle of its parent's width.
inline void centre(platform::DisplayObject& part, double parentWidth) {
  part.setX((parentWidth - part.width()) / 2);
}

}  // namespace der2
