#pragma once

#include "kit/guiModule/screens/transitions/Moving.h"

namespace kit::guiModule::screens {

using Fade = Moving<ITransition, Movement{Movement::ALPHA}>;
using SweepDown = Moving<ITransition, Movement{Movement::Y, -1}>;
using SweepLeft = Moving<ITransition, Movement{Movement::X, 1}>;
using SweepRight = Moving<ITransition, Movement{Movement::X, -1}>;
using SweepUp = Moving<ITransition, Movement{Movement::Y, 1}>;
using BounceDown = Moving<ITransition, Movement{Movement::Y, -1, Movement::BOUNCE}>;
using BounceLeft = Moving<ITransition, Movement{Movement::X, 1, Movement::BOUNCE}>;
using BounceRight = Moving<ITransition, Movement{Movement::X, -1, Movement::BOUNCE}>;

// Tilts one screen away, and then the next one in.
class Skew : public ITransition {
 public:
  void In(const platform::Ref<platform::DisplayObject>& target, double time,
          const platform::Callback& onComplete = {}) const override;
  void Out(const platform::Ref<platform::DisplayObject>& target, double time,
           const platform::Callback& onComplete = {}) const override;
};

// For the GPU layer. Its fade keeps to its own ease.
using Fade3D = Moving<IStrTransition, Movement{Movement::ALPHA, 0, Movement::OWN}>;
using SweepDown3D = Moving<IStrTransition, Movement{Movement::Y, -1}>;
using SweepLeft3D = Moving<IStrTransition, Movement{Movement::X, 1}>;
using SweepRight3D = Moving<IStrTransition, Movement{Movement::X, -1}>;
using SweepUp3D = Moving<IStrTransition, Movement{Movement::Y, 1}>;
using BounceDown3D = Moving<IStrTransition, Movement{Movement::Y, -1, Movement::BOUNCE}>;
using BounceLeft3D = Moving<IStrTransition, Movement{Movement::X, 1, Movement::BOUNCE}>;
using BounceRight3D = Moving<IStrTransition, Movement{Movement::X, -1, Movement::BOUNCE}>;

}  // namespace kit::guiModule::screens
