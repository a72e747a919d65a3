/*
 * Defines the ready transitions, nearly all as `Moving` with a fixed `Movement`. The side is where
 * a screen enters: `SweepLeft` has side 1, so it comes in from the right and leaves at the left.
 * `For` reuses a movement with the GPU interface, so a change to `SweepDown` also changes
 * `SweepDown3D`.
 */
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
  // The wait takes `time` and the tween back to full scale takes `time` again, so `onComplete`
  // runs after about twice `time`.
  void In(const platform::Ref<platform::DisplayObject>& target, double time,
          const platform::Callback& onComplete = {}) const override;
  // Starts from scale 1, and hides the target before calling `onComplete`.
  void Out(const platform::Ref<platform::DisplayObject>& target, double time,
           const platform::Callback& onComplete = {}) const override;
};

// For the GPU layer, whose fade ignores the ease of the settings.
using Fade3D = Moving<IStrTransition, Movement{Movement::ALPHA, 0, Movement::OWN}>;
using SweepDown3D = SweepDown::For<IStrTransition>;
using SweepLeft3D = SweepLeft::For<IStrTransition>;
using SweepRight3D = SweepRight::For<IStrTransition>;
using SweepUp3D = SweepUp::For<IStrTransition>;
using BounceDown3D = BounceDown::For<IStrTransition>;
using BounceLeft3D = BounceLeft::For<IStrTransition>;
using BounceRight3D = BounceRight::For<IStrTransition>;

}  // namespace kit::guiModule::screens
