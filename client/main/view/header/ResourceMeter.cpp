/*
 * Animates a balance by tweening "shown" towards the latest value, with `show` writing each step
 * as text.
 */
#include "client/main/view/header/ResourceMeter.h"

#include <cmath>

#include "devlibs/dorvanuke/utils/TextUtils.h"
#include "kit/animationUtils/TweenFactory.h"

namespace der2::main::view::header {

using kit::animationUtils::TweenFactory;

namespace {

// In seconds. Counting takes `kWholeBalance` times the change's share of the balance, but at most
// `kLongest`.
constexpr double kLongest = 2;
// The limit of 2 seconds applies once the change reaches 2/7 of the new balance.
constexpr double kWholeBalance = 7;

}  // namespace

void ResourceMeter::setValue(std::int64_t value) {
  const std::int64_t change = value - std::exchange(value_, value);
  if (!shown_) return show(value);
  if (change == 0) return;
  view().change->showValueChange(change);
  // The share is of the new balance: from 1000 to 1100 it is 100/1100, which gives about 0.64
  // seconds. A balance of 0 would divide by zero, so it counts as a full change.
  const double part = value == 0 ? 1 : std::abs(static_cast<double>(change) / value);
  // An unfinished count is dropped, and the new one goes on from the number on display.
  TweenFactory::removeTweensOf(this, false);
  TweenFactory::tweenTo(Ref<ResourceMeter>(this), std::min(kLongest, kWholeBalance * part),
                        Value::object({{"shown", value}}));
}

void ResourceMeter::reset() {
  TweenFactory::removeTweensOf(this, false);
  value_ = 0;
  // Leaves `shown_` at 0 and not empty, so that the next balance is counted.
  show(0);
}

void ResourceMeter::show(double value) {
  shown_ = value;
  view().setValue(dorvanuke::utils::StringUtil::addComas(QString::number(std::llround(value))));
}

}  // namespace der2::main::view::header
