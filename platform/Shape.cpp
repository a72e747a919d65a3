/*
 * Leaves measuring, painting and hit tests to its graphics and the drawing in them.
 */
#include "platform/Shape.h"

#include "platform/Drawing.h"

namespace platform {

Shape::Shape() : graphics_(*this) {}

QRectF Shape::contentBounds() const { return graphics_.bounds(); }
QRectF Shape::paintedBounds() const { return graphics_.drawing().paintedBounds(); }
void Shape::paint(QPainter& painter) const { graphics_.drawing().paint(painter); }
// The drawing decides, not the bounds; a miss gives null.
DisplayObject* Shape::hit(const QPointF& point) {
  return graphics_.drawing().covers(point) ? this : nullptr;
}

}  // namespace platform
