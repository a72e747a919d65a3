/*
 * Computes the room in a box on the stage and the scale that fits a display object into it. An
 * open side is NaN, and the code relies on NaN spreading through subtraction and failing
 * comparisons. Each size in Bounds looks at both axes, and LiquidUtils divides these sizes by the
 * object's own to get its factors.
 */
#include "kit/guiModule/gui/bounds/Bounds.h"

#include <cmath>

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/utils/GeometricTools.h"
#include "platform/Error.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gui {

using utils::GeometricTools;

namespace {

// The extent of one axis, or that of the stage if only this axis is open.
double extent(double from, double to, double otherFrom, double otherTo, double stage) {
  // One open side is enough to make size NaN: with left 100, right open, top 0 and bottom 50, the
  // width is the whole stage width, not the stage less 100.
  const double size = to - from;
  if (!std::isnan(size)) return size;
  return std::isnan(otherTo - otherFrom) ? Bounds::kOpen : stage;
}

}  // namespace

Bounds::Bounds(double left, double right, double top, double bottom)
    : left_(left), right_(right), top_(top), bottom_(bottom) {
  // A NaN size fails this comparison, so a fully open box passes. The setters store their values
  // without this check.
  if (width() <= 0) throw platform::Error("Bounds width cant be zero or negative!");
  if (height() <= 0) throw platform::Error("Bounds height cant be zero or negative!");
}

Bounds Bounds::fromBoundingObjects(const Object& top, const Object& bottom, const Object& left,
                                   const Object& right) {
  Bounds box;
  box.setTop(top);
  box.setBottom(bottom);
  box.setLeft(left);
  box.setRight(right);
  return box;
}

double Bounds::width() const {
  return extent(left_, right_, top_, bottom_, GuiModuleSettings::get().STAGE_WIDTH);
}
double Bounds::height() const {
  return extent(top_, bottom_, left_, right_, GuiModuleSettings::get().STAGE_HEIGHT);
}

void Bounds::setLeft(const Object& object) {
  // The object's far edge is the near side of the room: x 20 and width 50 give a left of 70.
  left_ = GeometricTools::getStageX(object) + object.width();
}
void Bounds::setRight(const Object& object) { right_ = GeometricTools::getStageX(object); }
void Bounds::setTop(const Object& object) {
  top_ = GeometricTools::getStageY(object) + object.height();
}
void Bounds::setBottom(const Object& object) { bottom_ = GeometricTools::getStageY(object); }

QString Bounds::toString() const {
  return platform::toText(left_) + platform::toText(right_) + platform::toText(top_) +
         platform::toText(bottom_);
}

double LiquidUtils::getBoundedScaling(const platform::DisplayObject& dobj, const Bounds& bounds,
                                      double scale) {
  const double fitted =
      getScalingFactor(dobj.width(), dobj.height(), bounds.width(), bounds.height());
  // With scale left at NaN the comparison is false and fitted is returned; std::min(scale, fitted)
  // would return NaN.
  return scale < fitted ? scale : fitted;
}

double LiquidUtils::getScalingFactor(double origWidth, double origHeight, double newWidth,
                                     double newHeight) {
  if (std::isnan(newWidth) && std::isnan(newHeight)) {
    throw platform::Error(
        "both newWidth & newHeight are NaN. either newWidth or newHeight must be a number!");
  }
  const double horizontal = newWidth / platform::toInt(origWidth);
  const double vertical = newHeight / platform::toInt(origHeight);
  if (std::isnan(newWidth)) return vertical;
  if (std::isnan(newHeight)) return horizontal;
  // A 200 by 100 object in a 100 by 80 box gives 0.5 and 0.8; taking 0.5 keeps both sides inside.
  return std::min(horizontal, vertical);
}

}  // namespace kit::guiModule::gui
