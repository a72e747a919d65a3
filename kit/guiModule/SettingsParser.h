#pragma once

#include "platform/Callback.h"
#include "platform/Xml.h"

namespace kit::guiModule {

// Reads the `guiSettings` section of the settings file, computes the scaling for the screen and
// starts the analytics that the settings switch on.
class SettingsParser {
 public:
  static void SettingsParse(const platform::Xml& section, const platform::Callback& onComplete);
  // Stores and returns the largest factor at which the whole design fits the screen.
  static double recalculateScaling();
};

}  // namespace kit::guiModule
