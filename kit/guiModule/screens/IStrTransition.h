#pragma once

#include "kit/guiModule/screens/ITransition.h"

namespace kit::guiModule::screens {

// A transition that works on the GPU layer.
class IStrTransition : public ITransition {};

}  // namespace kit::guiModule::screens
