#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/ScalingFactors.h"
#include "platform/DisplayObject.h"

namespace der2 {

// Converts design pixels to screen pixels, and cuts off the fractions of both. Views define all
// sizes and positions in design pixels, and convert each one once, where it is used.
inline double s(double designPixels) {
  return kit::guiModule::ScalingFactors::getScaleNum(designPixels);
}

// Centres the part horizontally in its parent.
inline void centre(platform::DisplayObject& part, double parentWidth) {
  part.setX((parentWidth - part.width()) / 2);
}

}  // namespace der2
