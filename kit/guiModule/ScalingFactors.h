#pragma once

namespace kit::guiModule {

// Converts design pixels to screen pixels.
class ScalingFactors {
 public:
  // Truncates to whole pixels, before and after scaling.
  static int getScaleNum(double value);
  static double getScaleRealNum(double value);
  // Both clear the cached results. A new factor does so too.
  static void init();
  static void reset();
};

}  // namespace kit::guiModule
