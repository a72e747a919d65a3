#pragma once

#include "platform/DisplayObject.h"
#include "platform/Pixels.h"

namespace platform {

// Shows a picture. Pointer events go to its container, never to the bitmap itself.
class Bitmap : public DisplayObject {
 public:
  explicit Bitmap(const Ref<Pixels>& pixels = nullptr, bool smoothing = false);

  const Ref<Pixels>& pixels() const { return pixels_; }
  void setPixels(const Ref<Pixels>& pixels);
  // Whether the picture is smoothed when it is scaled or rotated.
  void setSmoothing(bool smoothing);

  ~Bitmap() override;

 protected:
  QRectF contentBounds() const override;
  bool prepare(bool hasTime) const override;
  void paint(QPainter& painter) const override;
  bool isTarget() const override { return false; }

 private:
  friend class Pixels;

  Ref<Pixels> pixels_;
  bool smoothing_;
};

}  // namespace platform
