#pragma once

#include "kit/guiModule/screens/ITransition.h"

namespace kit::guiModule::screens {

// A transition that the GPU layer takes.
class IStrTransition : public ITransition {};

}  // namespace kit::guiModule::screens
