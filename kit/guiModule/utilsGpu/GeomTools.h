#pragma once

#include "platform/DisplayObject.h"

namespace kit::guiModule::utilsGpu {

// Places of the GPU layer, in whole pixels: each step up the tree is cut. Scales do not count.
class GeomTools {
 public:
  static int getStageX(const platform::DisplayObject& object);
  static int getStageY(const platform::DisplayObject& object);
  // The place in its parent that puts the object at the stage position.
  static int getObjX(int stageX, const platform::DisplayObject& object);
  static int getObjY(int stageY, const platform::DisplayObject& object);
};

}  // namespace kit::guiModule::utilsGpu
