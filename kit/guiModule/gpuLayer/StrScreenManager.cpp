/*
 * Creates the GPU layer's screen manager on demand and centres a background on the stage for it.
 */
#include "kit/guiModule/gpuLayer/StrScreenManager.h"

namespace kit::guiModule::gpuLayer {

using platform::Bitmap;
using platform::Ref;

StrScreenManager& StrScreenManager::Instance() {
  Ref<screens::ScreenManagerCore>& instance = managerOf(GPU);
  if (!instance) {
    instance = platform::make<StrScreenManager>(LKR());
    // The manager is already stored, so a call of `Instance` from here finds it.
    BrisloGuiModule::convertToGpuLayer();
  }
  return static_cast<StrScreenManager&>(*instance);
}

void StrScreenManager::setBackground(const Ref<Bitmap>& background) {
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  // A background 1000 wide on a stage 800 wide gets x = -100.
  background->setX((stage.width() - background->width()) * 0.5);
  background->setY((stage.height() - background->height()) * 0.5);
  backgroundLayer()->removeChildren();
  backgroundLayer()->addChild(background);
}

bool StrScreenManager::takeBackground(const Ref<Bitmap>& background) {
  // `isSupported` comes first because `Instance` would create the manager.
  if (!isSupported() || Instance().backgroundLayer()->childCount() > 0) return false;
  Instance().setBackground(background);
  return true;
}

}  // namespace kit::guiModule::gpuLayer
