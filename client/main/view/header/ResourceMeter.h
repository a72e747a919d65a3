#pragma once

#include <optional>

#include "client/main/view/header/ValuablesAssets.h"
#include "devlibs/devlib/display/ViewController.h"

namespace der2::main::view::header {

// Shows a balance. Counts to each new value, and shows the difference.
class ResourceMeter : public devlib::display::ViewController<valuableLineAssets> {
 public:
  using ViewController::ViewController;

  std::int64_t value() const { return value_; }
  void setValue(std::int64_t value);
  // The next balance counts up from 0.
  void reset();

  // Tweens animate "shown", the number on display.
  bool hasNumber(QStringView name) const override { return name == u"shown"; }
  double number(QStringView) const override { return shown_.value_or(0); }
  void setNumber(QStringView, double value) override { show(value); }

 private:
  void show(double value);

  std::int64_t value_ = 0;
  // Empty before the first balance, which is shown without counting.
  std::optional<double> shown_;
};

}  // namespace der2::main::view::header
