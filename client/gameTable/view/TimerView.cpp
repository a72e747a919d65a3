/*
 * Drives the clip and the optional label of a turn's clock. Each call of `setTime` stops the
 * previous tween, then either hides the clock or sets the label and moves the clip to the frame
 * for the time left.
 */
#include "client/gameTable/view/TimerView.h"

#include <cmath>

#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "kit/animationUtils/TweenFactory.h"

namespace der2::gameTable {

using core::Localization;
using kit::animationUtils::TweenFactory;

TimerView::TimerView(const Ref<platform::Clip>& clip,
                     const Ref<kit::guiModule::gui::GuiTextQuick>& label)
    : ViewController(clip), label_(label) {
  setTime(0, 0);
}

void TimerView::setTime(int seconds, int total) {
  setVisible(seconds > 0);
  if (label_) label_->setVisible(seconds > 0);
  const Ref<platform::Clip> clip(&view());
  TweenFactory::removeTweensOf(clip.get(), false);
  if (seconds <= 0) return;
  if (label_) {
    Localization::setText(label_, QString::number(seconds), Localization::FONT_FAT);
    label_->setX(x() + (width() - label_->width()) / 2);
    // Digits lie a little below the middle of their line.
    label_->setY(y() + (height() - label_->height()) / 2 - s(1));
  }
  // With 15 of 20 seconds left and 101 frames, this gives 0.75 and frame 26. A clip that is
  // already there or further on, as when a new turn starts, jumps back at once; otherwise it
  // glides for a second.
  const double left = std::min(1.0, static_cast<double>(seconds) / total);
  const double frame = std::round(1 + (clip->totalFrames() - 1) * (1 - left));
  if (frame <= clip->currentFrame()) return clip->showFrame(frame);
  TweenFactory::tweenTo(clip, 1, Value::object({{"frame", frame}}));
}

}  // namespace der2::gameTable
