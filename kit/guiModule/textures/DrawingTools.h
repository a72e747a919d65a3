#pragma once

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/utils/BitmapTools.h"

namespace kit::guiModule::textures {

// Takes pictures of objects, smoothed as the settings say.
class DrawingTools {
 public:
  static platform::Ref<platform::Bitmap> CreateBitmap(const platform::DisplayObject& object,
                                                      double xPad = 0, double yPad = 0) {
    return utils::BitmapTools::createBitmap(object, xPad, yPad,
                                            GuiModuleSettings::get().USE_SMOOTHING);
  }
};

}  // namespace kit::guiModule::textures
