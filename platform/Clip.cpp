/*
 * Shows one picture at a time by swapping the pixels of a single child bitmap; direct calls and
 * the property "frame" both end in `showFrame`.
 */
#include "platform/Clip.h"

#include <cmath>

#include "platform/Numbers.h"

namespace platform {

namespace {
const QString kFrame = QStringLiteral("frame");
}

Clip::Clip(const QList<Ref<Pixels>>& frames, double scale)
    : frames_(frames), picture_(make<Bitmap>(nullptr, true)) {
  picture_->setScale(scale);
  addChild(picture_);
  showFrame(1);
}

int Clip::totalFrames() const { return static_cast<int>(std::max<qsizetype>(frames_.size(), 1)); }

void Clip::showFrame(double frame) {
  if (std::isnan(frame)) return;
  // With 5 frames, 2.7 shows frame 3, 0 shows 1 and 9 shows 5.
  frame_ = std::clamp(toInt(roundHalfUp(frame)), 1, totalFrames());
  // Without frames, index 0 is out of range and `value` gives null.
  picture_->setPixels(frames_.value(frame_ - 1));
}

bool Clip::hasNumber(QStringView name) const {
  return name == kFrame || Container::hasNumber(name);
}
double Clip::number(QStringView name) const {
  return name == kFrame ? frame_ : Container::number(name);
}
void Clip::setNumber(QStringView name, double value) {
  if (name == kFrame)
    showFrame(value);
  else
    Container::setNumber(name, value);
}

}  // namespace platform
