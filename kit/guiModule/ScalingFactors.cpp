#include "kit/guiModule/ScalingFactors.h"

#include <QHash>

#include "kit/guiModule/GuiModuleSettings.h"
#include "platform/Numbers.h"
#include "platform/PerRun.h"

namespace kit::guiModule {

namespace {

// Screen pixels by design pixels, for the current factor.
QHash<int, int>& known() {
  static platform::PerRun<QHash<int, int>> instance;
  return *instance;
}

}  // namespace

int ScalingFactors::getScaleNum(double value) {
  const int design = platform::toInt(value);
  const auto found = known().constFind(design);
  if (found != known().constEnd()) return *found;
  const int scaled = platform::toInt(design * GuiModuleSettings::SCALING_FACTOR());
  known().insert(design, scaled);
  return scaled;
}

double ScalingFactors::getScaleRealNum(double value) {
  return value * GuiModuleSettings::SCALING_FACTOR();
}

void ScalingFactors::init() { reset(); }
void ScalingFactors::reset() { known().clear(); }

}  // namespace kit::guiModule
