#pragma once

#include "kit/guiModule/gpuLayer/OnGpuLayer.h"
#include "kit/guiModule/screens/ScreenCore.h"
#include "kit/guiModule/screens/transitions/ITransitionFactory.h"

namespace kit::guiModule::gpuLayer {

// A screen of the GPU layer. `transition` is a name, an `IStrTransition` or absent; "SKEW" throws.
class StrBasicScreen : public OnGpuLayer<screens::ScreenCore> {
 public:
  explicit StrBasicScreen(const QString& id, const QString& type = screens::ScreenType::SCREEN,
                          const platform::Value& transition = {})
      : OnGpuLayer(idFor(id), type, screens::ITransitionFactory::transition3D(transition)) {}
};

}  // namespace kit::guiModule::gpuLayer
