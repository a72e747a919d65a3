#pragma once

#include "platform/TextField.h"

namespace devlib::controls::scrollbar {

// What a scroll bar moves: a value between two limits. Sends "change" when its target has scrolled.
class AbstractScroller : public platform::EventDispatcher {
 public:
  explicit AbstractScroller(double step = 0, bool snapping = false)
      : step_(step > 0 || step < 0 ? step : 30), snapping_(snapping) {}

  virtual double value() const { return 0; }
  virtual double minValue() const { return 0; }
  virtual double maxValue() const { return 0; }
  double valueSpread() const { return maxValue() - minValue(); }
  void setValue(double value, bool noSnapping = false, bool dragging = false);
  void scrollUp(int multiplyer = 1) { setValue(value() - step_ * multiplyer); }
  void scrollDown(int multiplyer = 1) { setValue(value() + step_ * multiplyer); }
  void update() { setValue(value()); }
  virtual void updateValues() {}
  virtual void setEnabled(bool enabled) { enabled_ = enabled; }
  void setScrollStep(double step) { step_ = step; }
  void setSnapping(bool snapping);

 protected:
  virtual void updateTargetScroll(double /*value*/, bool /*dragging*/) {}
  bool enabled() const { return enabled_; }

 private:
  double step_;
  bool snapping_;
  bool enabled_ = true;
};

// Scrolls a text by lines.
class TextFieldScroller : public AbstractScroller {
 public:
  explicit TextFieldScroller(const platform::Ref<platform::TextField>& target);

  double value() const override { return field_->scrollV(); }
  double minValue() const override { return 1; }
  double maxValue() const override { return field_->maxScrollV(); }

 protected:
  void updateTargetScroll(double value, bool dragging) override;

 private:
  void onFieldChange();

  platform::Ref<platform::TextField> field_;
  // Whether to ignore the field's next event: it would move the dragged thumb under the pointer.
  bool swallows_ = false;
};

}  // namespace devlib::controls::scrollbar
