#pragma once

#include "platform/Container.h"

namespace kit::guiModule::gui {

// The framework's splash: its logo on a bright background.
class SpSc : public platform::Container {
 public:
  static constexpr double FADE = 0.7;   // seconds
  static constexpr double TIME = 1000;  // milliseconds

  SpSc();
};

}  // namespace kit::guiModule::gui
