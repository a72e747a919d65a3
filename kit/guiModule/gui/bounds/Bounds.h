#pragma once

#include <limits>

#include "platform/DisplayObject.h"

namespace kit::guiModule::gui {

// A box on the stage whose sides may each be open. If it is open on one axis only, it spans the
// stage there.
class Bounds {
 public:
  static constexpr double kOpen = std::numeric_limits<double>::quiet_NaN();
  using Object = platform::DisplayObject;

  explicit Bounds(double left = kOpen, double right = kOpen, double top = kOpen,
                  double bottom = kOpen);
  // The room between four objects.
  static Bounds fromBoundingObjects(const Object& top, const Object& bottom, const Object& left,
                                    const Object& right);

  double width() const;
  double height() const;
  double getLeft() const { return left_; }
  double getRight() const { return right_; }
  double getTop() const { return top_; }
  double getBottom() const { return bottom_; }
  void setLeft(const Object& object);
  void setRight(const Object& object);
  void setTop(const Object& object);
  void setBottom(const Object& object);
  void setLeftStageCoord(double value) { left_ = value; }
  void setRightStageCoord(double value) { right_ = value; }
  void setTopStageCoord(double value) { top_ = value; }
  void setBottomStageCoord(double value) { bottom_ = value; }
  QString toString() const;

 private:
  double left_;
  double right_;
  double top_;
  double bottom_;
};

class LiquidUtils {
 public:
  static double getBoundedScaling(const platform::DisplayObject& dobj, const Bounds& bounds,
                                  double scale = Bounds::kOpen);
  // The factor that fits a size into a box. One dimension of the box may be `kOpen`.
  static double getScalingFactor(double origWidth, double origHeight, double newWidth,
                                 double newHeight);
};

}  // namespace kit::guiModule::gui
