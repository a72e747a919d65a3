/*
 * Converts positions by walking up the chain of parents. The way to the stage adds the object's
 * own position and those of its ancestors, while the way back subtracts only the ancestors'
 * positions.
 */
#include "kit/guiModule/utilsGpu/GeomTools.h"

#include "platform/Container.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gpuLayer {

using platform::DisplayObject;
using platform::toInt;

namespace {

using Axis = double (DisplayObject::*)() const;

// Adds or subtracts all positions from the object up to the root.
int walk(int from, const DisplayObject* object, Axis axis, int sign) {
  // Truncating after each step loses fractions per level: two nested objects at 0.6 give 0, not 1.
  for (; object; object = object->parent()) from = toInt(from + sign * (object->*axis)());
  return from;
}

}  // namespace

int GeomTools::getStageX(const DisplayObject& object) {
  return walk(0, &object, &DisplayObject::x, 1);
}
int GeomTools::getStageY(const DisplayObject& object) {
  return walk(0, &object, &DisplayObject::y, 1);
}

int GeomTools::getObjX(int stageX, DisplayObject& object) {
  object.setX(toInt(object.x()));
  return walk(stageX, object.parent(), &DisplayObject::x, -1);
}
int GeomTools::getObjY(int stageY, DisplayObject& object) {
  object.setY(toInt(object.y()));
  return walk(stageY, object.parent(), &DisplayObject::y, -1);
}

}  // namespace kit::guiModule::gpuLayer
