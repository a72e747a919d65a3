/*
 * Moves the container and works out the direction first, while the old position is still known;
 * the callback comes last and sees both updated.
 */
#include "kit/guiModule/gui/scrollers/ScrollList.h"

namespace kit::guiModule::gui {

void ScrollList::setX(double x) {
  direction_ = (x > this->x()) - (x < this->x());
  Container::setX(x);
  if (updateX_) updateX_();
}

void ScrollList::setY(double y) {
  direction_ = (y > this->y()) - (y < this->y());
  Container::setY(y);
  if (updateY_) updateY_();
}

}  // namespace kit::guiModule::gui
