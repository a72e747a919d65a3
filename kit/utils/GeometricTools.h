#pragma once

#include "platform/DisplayObject.h"
#include "platform/Stage.h"

namespace kit::utils {

// Positions between an object's parent and the stage. Each level is scaled by its
// own parent only, not by the scales further up; turns do not count.
class GeometricTools {
 public:
  static double DistanceSqure(const QPointF& p0, const QPointF& p1);
  static double getStageX(const platform::DisplayObject& object);
  static double getStageY(const platform::DisplayObject& object);
  // The place in its parent that puts the object at the stage position.
  static double getObjX(double stageX, const platform::DisplayObject& object);
  static double getObjY(double stageY, const platform::DisplayObject& object);
  static double getStageBoundsY(const platform::DisplayObject& object, platform::Stage& stage);
};

}  // namespace kit::utils
