/*
 * Keeps the GPU layer's screen manager and the background that it shows. `Instance` fills the slot
 * that `isSupported` tests, so `takeBackground` can refuse without creating a manager.
 */
#include "kit/guiModule/gpuLayer/screens/StrScreenManager.h"

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"

namespace kit::guiModule::gpuLayer {

using platform::Ref;

// Stores the manager first, because handing over the background calls `Instance` again.
StrScreenManager& StrScreenManager::Instance() {
  Ref<ScreenManagerCore>& instance = managerOf(GPU);
  if (!instance) {
    instance = platform::make<StrScreenManager>(LKR());
    BrisloGuiModule::convertToGpuLayer();
  }
  return static_cast<StrScreenManager&>(*instance);
}

void StrScreenManager::setBackground(const Ref<platform::DisplayObject>& background) {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  // A stage 801.6 wide counts as 801, so a background 400 wide gets x = 200.5.
  background->moveTo((std::trunc(stage.width()) - background->width()) * 0.5,
                     (std::trunc(stage.height()) - background->height()) * 0.5);
  // Clears the layer first, so that a new background replaces the old one.
  backgroundLayer()->removeChildren();
  backgroundLayer()->addChild(background);
}

bool StrScreenManager::takeBackground(const Ref<platform::Bitmap>& background) {
  // `Instance` must come second, as it would create the manager.
  if (!isSupported() || Instance().backgroundLayer()->childCount() > 0) return false;
  Instance().setBackground(background);
  return true;
}

}  // namespace kit::guiModule::gpuLayer
