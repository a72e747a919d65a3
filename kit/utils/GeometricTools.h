#pragma once

#include "platform/DisplayObject.h"
#include "platform/Stage.h"

namespace kit::utils {

// Converts positions between an object's parent and the stage. The two directions agree only while
// no ancestor is scaled. Rotation is ignored.
class GeometricTools {
 public:
  static double DistanceSqure(const QPointF& p0, const QPointF& p1);
  static double getStageX(const platform::DisplayObject& object);
  static double getStageY(const platform::DisplayObject& object);
  // The object's position in its parent for a position on the stage.
  static double getObjX(double stageX, const platform::DisplayObject& object);
  static double getObjY(double stageY, const platform::DisplayObject& object);
  static double getStageBoundsY(const platform::DisplayObject& object, platform::Stage& stage);
};

}  // namespace kit::utils
