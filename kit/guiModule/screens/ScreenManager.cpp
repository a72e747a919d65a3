/*
 * Creates the display list's manager on first request and keeps it in the base class's slot.
 * Asking for the current screen ID creates nothing.
 */
#include "kit/guiModule/screens/ScreenManager.h"

namespace kit::guiModule::screens {

ScreenManager& ScreenManager::Instance() {
  platform::Ref<ScreenManagerCore>& instance = managerOf(DISPLAY_LIST);
  if (!instance) instance = platform::make<ScreenManager>(LKR());
  return static_cast<ScreenManager&>(*instance);
}

QString ScreenManager::globalCurrentScreenID() {
  const ScreenManagerCore* manager = present();
  return manager ? manager->currentScreenID() : QString();
}

}  // namespace kit::guiModule::screens
