#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/controls/tooltip/ToolTip.h"
#include "platform/TextField.h"

namespace der2::gameElements {

// Shows a text beside the pointer. Uses the symbol "common.StringTooltipView" if a library has one,
// otherwise a plain box.
class StringTooltip : public devlib::controls::tooltip::AbstractToolTipView {
 public:
  explicit StringTooltip(double maxWidth = 200);
  bool setData(const Value& value) override;

 protected:
  void flip() override { view_->setX(-(width() - 40)); }
  void unflip() override { view_->setX(25); }
  QRectF localBounds() const override { return {0, 0, width() + 34, height() + 36}; }

 private:
  double maxWidth_;
  Ref<platform::Container> view_;
  Ref<platform::TextField> label_;
  Ref<platform::Container> background_;
  QPointF place_;
};

}  // namespace der2::gameElements
