#pragma once

#include "platform/DisplayObject.h"

namespace kit::guiModule::gpuLayer {

// Converts positions between an object's parent and the stage. Truncates to whole pixels at each
// level, and ignores scaling and rotation.
class GeomTools {
 public:
  static int getStageX(const platform::DisplayObject& object);
  static int getStageY(const platform::DisplayObject& object);
  // The object's position in its parent for a position on the stage. Also moves the object to a
  // whole pixel.
  static int getObjX(int stageX, platform::DisplayObject& object);
  static int getObjY(int stageY, platform::DisplayObject& object);
};

}  // namespace kit::guiModule::gpuLayer
