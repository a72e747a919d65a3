/*
 * Offers stateless helpers for display objects: colour filters, a readable path for an object, and
 * drawing of wedges and dashed lines. The drawing helpers only add path commands, so the caller
 * sets fill and line first.
 */
#include "devlibs/devlib/display/GraphicUtils.h"

#include <QLineF>
#include <QStringList>
#include <cmath>

#include "devlibs/devlib/math/ExtMath.h"
#include "platform/Stage.h"

namespace devlib::display {

using math::ExtMath;

// Each row of five makes one output channel from red, green, blue, alpha and an offset. The three
// equal rows give grey, and their weights add up to 1, so white stays white.
const platform::ColourMatrix GraphicUtils::GRAYSCALE_MATRIX{
    {0.3086, 0.6094, 0.082, 0, 0, 0.3086, 0.6094, 0.082, 0, 0,
     0.3086, 0.6094, 0.082, 0, 0, 0,      0,      0,     1, 0}};
const platform::ColourMatrix GraphicUtils::SEPIA_MTX{
    {0.393, 0.769, 0.189, 0, 0, 0.349, 0.686, 0.168, 0, 0,
     0.272, 0.534, 0.131, 0, 0, 0,     0,     0,     1, 0}};

void GraphicUtils::makeGrayscale(platform::DisplayObject& target) {
  target.setFilters({GRAYSCALE_MATRIX});
}
void GraphicUtils::makeSepia(platform::DisplayObject& target) { target.setFilters({SEPIA_MTX}); }

QString GraphicUtils::getDisplayObjectTree(const platform::DisplayObject& target) {
  QStringList names;
  for (const platform::DisplayObject* object = &target; object; object = object->parent()) {
    names.prepend(object == object->stage() ? "stage" : object->name());
  }
  return names.join(u'/');
}

void GraphicUtils::drawWedge(platform::Graphics& graphics, double x, double y, double radius,
                             double fromAngleDegrees, double toAngleDegrees) {
  // From 350 to 10 degrees becomes 350 to 370, a slice of 20 degrees. The radian version does not
  // wrap: an end before the start draws only a line out and back.
  if (toAngleDegrees < fromAngleDegrees) toAngleDegrees += 360;
  drawWedgeRadians(graphics, x, y, radius, fromAngleDegrees * ExtMath::PI_DIV_180,
                   toAngleDegrees * ExtMath::PI_DIV_180);
}

void GraphicUtils::drawWedgeRadians(platform::Graphics& graphics, double x, double y, double radius,
                                    double fromAngle, double toAngle) {
  const auto at = [&](double angle, double distance) {
    return QPointF(x + std::cos(angle) * distance, y + std::sin(angle) * distance);
  };
  // One curve bends at most an eighth of a turn.
  const int steps = static_cast<int>(std::ceil((toAngle - fromAngle) / (ExtMath::PI / 4) - 1e-9));
  const double step = steps > 0 ? (toAngle - fromAngle) / steps : 0;
  graphics.moveTo(x, y);
  const QPointF first = at(fromAngle, radius);
  graphics.lineTo(first.x(), first.y());
  for (int i = 1; i <= steps; ++i) {
    const double angle = fromAngle + step * i;
    // The control point lies where the tangents at both ends of the curve cross. For a step of 45
    // degrees and a radius of 100 that is about 108.2 from the centre.
    const QPointF control = at(angle - step / 2, radius / std::cos(step / 2));
    const QPointF end = at(angle, radius);
    graphics.curveTo(control.x(), control.y(), end.x(), end.y());
  }
  graphics.lineTo(x, y);
}

void GraphicUtils::drawDashedLine(platform::Graphics& graphics, const QPointF& from,
                                  const QPointF& to, double dash, double gap) {
  const QLineF line(from, to);
  // With a dash and gap of 0 the loop below would never advance.
  if (dash <= 0 || gap < 0) return;
  for (double at = 0; at < line.length(); at += dash + gap) {
    const QPointF begin = line.pointAt(at / line.length());
    // The last dash is cut at the end of the line: a length of 9 with dash 4 and gap 2 gives 0 to
    // 4 and 6 to 9.
    const QPointF end = line.pointAt(std::min((at + dash) / line.length(), 1.0));
    graphics.moveTo(begin.x(), begin.y());
    graphics.lineTo(end.x(), end.y());
  }
}

}  // namespace devlib::display
