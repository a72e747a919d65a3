#pragma once

#include "platform/Container.h"

namespace devlib::display {

class GraphicUtils {
 public:
  static const platform::ColourMatrix GRAYSCALE_MATRIX;
  static const platform::ColourMatrix SEPIA_MTX;

  // Both replace all filters of the object.
  static void makeGrayscale(platform::DisplayObject& target);
  static void makeSepia(platform::DisplayObject& target);
  // The names from the stage down to the object, joined by "/".
  static QString getDisplayObjectTree(const platform::DisplayObject& target);

  // Draws a slice of a pie with the current fill and line.
  static void drawWedge(platform::Graphics& graphics, double x, double y, double radius,
                        double fromAngleDegrees, double toAngleDegrees);
  static void drawWedgeRadians(platform::Graphics& graphics, double x, double y, double radius,
                               double fromAngle, double toAngle);
  static void drawDashedLine(platform::Graphics& graphics, const QPointF& from, const QPointF& to,
                             double dash, double gap);
};

}  // namespace devlib::display
