#include "kit/guiModule/utilsGpu/GeomTools.h"

#include "platform/Container.h"

namespace kit::guiModule::utilsGpu {

using platform::DisplayObject;

namespace {

using Place = double (DisplayObject::*)() const;

int sum(int start, int sign, const DisplayObject* from, Place place) {
  for (; from; from = from->parent()) {
    start = static_cast<int>(start + sign * (from->*place)());
  }
  return start;
}

}  // namespace

int GeomTools::getStageX(const DisplayObject& object) {
  return sum(0, 1, &object, &DisplayObject::x);
}
int GeomTools::getStageY(const DisplayObject& object) {
  return sum(0, 1, &object, &DisplayObject::y);
}
int GeomTools::getObjX(int stageX, const DisplayObject& object) {
  return sum(stageX, -1, object.parent(), &DisplayObject::x);
}
int GeomTools::getObjY(int stageY, const DisplayObject& object) {
  return sum(stageY, -1, object.parent(), &DisplayObject::y);
}

}  // namespace kit::guiModule::utilsGpu
