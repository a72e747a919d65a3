/*
 * Limits and snaps each requested value before passing it to the target, here a text field whose
 * own scroll events come back as "change".
 */
#include "devlibs/devlib/controls/scrollbar/Scrollers.h"

#include <cmath>

#include "platform/Numbers.h"

namespace devlib::controls::scrollbar {

void AbstractScroller::setValue(double value, bool noSnapping, bool dragging) {
  value = maxValue() > minValue() ? std::clamp(value, minValue(), maxValue()) : 0;
  if (snapping_ && !noSnapping) {
    // With a step of 30, 50 leaves 20, more than half a step, and becomes 60, while 40 becomes 30.
    const double over = std::fmod(value, step_);
    value += (over > step_ / 2 ? step_ : 0) - over;
  }
  updateTargetScroll(value, dragging);
}

void AbstractScroller::setSnapping(bool snapping) {
  snapping_ = snapping;
  // Sets the current value again, so that snapping takes effect at once.
  update();
}

TextFieldScroller::TextFieldScroller(const platform::Ref<platform::TextField>& target)
    : AbstractScroller(1), field_(target) {
  field_->addEventListener("scroll", callback(this, &TextFieldScroller::onFieldChange));
  field_->addEventListener("textInput", callback(this, &TextFieldScroller::onFieldChange));
}

void TextFieldScroller::updateTargetScroll(double value, bool dragging) {
  swallows_ = dragging;
  field_->setScrollV(platform::toInt(platform::roundHalfUp(value)));
}

void TextFieldScroller::onFieldChange() {
  // The flag is cleared as it is read, so one event is ignored at most.
  if (!std::exchange(swallows_, false)) dispatchEvent("change");
}

}  // namespace devlib::controls::scrollbar
