#pragma once

#include "platform/DisplayObject.h"

namespace kit::guiModule::gpuLayer {

// Positions between an object's parent and the stage, in whole pixels: every sum on the way is cut.
// Scales and turns do not count.
class GeomTools {
 public:
  static int getStageX(const platform::DisplayObject& object);
  static int getStageY(const platform::DisplayObject& object);
  // The place in its parent that puts the object there on the stage. The object itself moves to a
  // whole pixel.
  static int getObjX(int stageX, platform::DisplayObject& object);
  static int getObjY(int stageY, platform::DisplayObject& object);
};

}  // namespace kit::guiModule::gpuLayer
