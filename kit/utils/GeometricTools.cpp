/*
 * Walks up the chain of parents to turn local positions into stage positions and back, one axis at
 * a time. It just reads the objects.
 */
#include "kit/utils/GeometricTools.h"

#include "platform/Container.h"

namespace kit::utils {

using platform::DisplayObject;

// Stays squared, which spares a root when distances are merely compared.
double GeometricTools::DistanceSqure(const QPointF& p0, const QPointF& p1) {
  const QPointF way = p0 - p1;
  return QPointF::dotProduct(way, way);
}

double GeometricTools::getStageX(const DisplayObject& object) {
  const DisplayObject* parent = object.parent();
  // An object at 10 in a top-level parent at 5 with scale 2 gives 10 * 2 + 5 = 25.
  return parent ? object.x() * parent->scaleX() + getStageX(*parent) : object.x();
}

double GeometricTools::getStageY(const DisplayObject& object) {
  const DisplayObject* parent = object.parent();
  return parent ? object.y() * parent->scaleY() + getStageY(*parent) : object.y();
}

double GeometricTools::getObjX(double stageX, const DisplayObject& object) {
  for (const DisplayObject* at = object.parent(); at; at = at->parent()) {
    stageX -= at->x() * at->scaleX();
  }
  return stageX;
}

double GeometricTools::getObjY(double stageY, const DisplayObject& object) {
  for (const DisplayObject* at = object.parent(); at; at = at->parent()) {
    stageY -= at->y() * at->scaleY();
  }
  return stageY;
}

double GeometricTools::getStageBoundsY(const DisplayObject& object, platform::Stage& stage) {
  // Measures the topmost ancestor, or the object itself if it has no parent.
  const DisplayObject* top = &object;
  while (top->parent()) top = top->parent();
  return top->getBounds(&stage).top();
}

}  // namespace kit::utils
