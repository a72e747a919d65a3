#pragma once

#include <functional>

#include "platform/Bitmap.h"
#include "platform/Container.h"
#include "platform/FrameView.h"

namespace platform {

// A container that shows one of several pictures, its frames. Frames count from 1; fractions are
// rounded. The property "frame" can be tweened. `scale` applies to the pictures only, for frames
// that are stored larger than they are shown.
class Clip : public Container, public FrameView {
 public:
  explicit Clip(const QList<Ref<Pixels>>& frames = {}, double scale = 1);

  int totalFrames() const;
  int currentFrame() const { return frame_; }
  void showFrame(double frame);

  void selectFrame(const Value& frame) override { showFrame(frame.toNumber()); }

  bool hasNumber(QStringView name) const override;
  double number(QStringView name) const override;
  void setNumber(QStringView name, double value) override;

 private:
  QList<Ref<Pixels>> frames_;
  Ref<Bitmap> picture_;
  int frame_ = 1;
};

}  // namespace platform
