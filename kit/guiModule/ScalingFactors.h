#pragma once

namespace kit::guiModule {

// Design pixels into screen pixels.
class ScalingFactors {
 public:
  // Cut to whole pixels, before and after.
  static int getScaleNum(double value);
  static double getScaleRealNum(double value);
  // Forget the results kept so far; a new factor does it too.
  static void init();
  static void reset();
};

}  // namespace kit::guiModule
