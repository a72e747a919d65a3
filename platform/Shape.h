#pragma once

#include "platform/DisplayObject.h"
#include "platform/Graphics.h"

namespace platform {

// A drawing without children. Pointer events go to its container, never to the shape itself.
class Shape : public DisplayObject {
 public:
  Shape();

  Graphics& graphics() { return graphics_; }
  const Graphics& graphics() const { return graphics_; }

 protected:
  QRectF contentBounds() const override;
  QRectF paintedBounds() const override;
  void paint(QPainter& painter) const override;
  DisplayObject* hit(const QPointF& point) override;
  bool isTarget() const override { return false; }

 private:
  Graphics graphics_;
};

}  // namespace platform
