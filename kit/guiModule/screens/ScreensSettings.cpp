/*
 * Hands out the settings by reference, so callers can change them for later readers.
 */
#include "kit/guiModule/screens/ScreensSettings.h"

#include "platform/PerRun.h"

namespace kit::guiModule::screens {

ScreensSettings& ScreensSettings::get() {
  static platform::PerRun<ScreensSettings> settings;
  return *settings;
}

}  // namespace kit::guiModule::screens
