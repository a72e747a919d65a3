#pragma once

#include "kit/animationUtils/Eases.h"

namespace kit::guiModule::screens {

// Settings of screen managers and transitions. The duration of transitions is in `Settings`.
struct ScreensSettings {
  // The look of the veils, read when each is first made.
  double LOADING_ALPHA = 0.5;
  std::uint32_t LOADING_FADE_COLOR = 0;
  // Milliseconds before the ads of a change, and again before its transition.
  int SCREEN_BUILD_DELAY = 200;
  platform::Callback TRANSITION_EASE = animationUtils::Cubic::easeInOut;

  static ScreensSettings& get();
};

}  // namespace kit::guiModule::screens
