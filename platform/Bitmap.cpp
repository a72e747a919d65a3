/*
 * Draws a `Pixels` picture and stays listed in its `viewers_` for as long as it holds it. The
 * constructor goes through `setPixels`, so joining the list happens in one place.
 */
#include "platform/Bitmap.h"

#include <QImage>

#include "platform/Renderer.h"

namespace platform {

Bitmap::Bitmap(const Ref<Pixels>& pixels, bool smoothing) : smoothing_(smoothing) {
  setPixels(pixels);
}

Bitmap::~Bitmap() {
  if (pixels_) std::erase(pixels_->viewers_, this);
}

void Bitmap::setPixels(const Ref<Pixels>& pixels) {
  if (pixels_ == pixels) return;
  // The old list must be left before `pixels_` is replaced, or it would keep a pointer to this
  // bitmap.
  if (pixels_) std::erase(pixels_->viewers_, this);
  pixels_ = pixels;
  if (pixels_) pixels_->viewers_.push_back(this);
  invalidateBounds();
}

void Bitmap::setSmoothing(bool smoothing) {
  if (smoothing_ == smoothing) return;
  smoothing_ = smoothing;
  invalidatePicture();
}

QRectF Bitmap::contentBounds() const {
  return pixels_ ? QRectF(0, 0, pixels_->width(), pixels_->height()) : QRectF();
}

// Without pixels there is nothing to wait for, so the answer is true.
bool Bitmap::prepare(bool hasTime) const { return !pixels_ || pixels_->prepare(hasTime); }

void Bitmap::paint(QPainter& painter) const {
  // A bitmap can still hold pixels that were disposed; it then paints nothing.
  if (pixels_ && !pixels_->isDisposed()) {
    Renderer::paintPicture(painter, QPoint(), pixels_->image(), smoothing_);
  }
}

}  // namespace platform
