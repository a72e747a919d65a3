/*
 * Shows a short text that shrinks from three times its size with a bounce, waits and fades. White
 * or coloured text uses the label passed in, and gold text uses a second field made on first use;
 * just one of them is visible at a time. Both ways end in `bounce`, which restarts the animation,
 * so a new text can replace one that is still showing. Value changes are formatted first and then
 * take one of these two ways.
 */
#include "client/assets/BouncingTextField.h"

#include <cmath>

#include "client/core/Localization.h"
#include "client/effects/GoldText.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "kit/animationUtils/Eases.h"
#include "kit/animationUtils/TweenFactory.h"

namespace der2::assets {

using core::Localization;
using kit::animationUtils::TweenFactory;

namespace {

constexpr double kLarge = 3;
constexpr double kBounce = 1.2;  // seconds
constexpr double kFading = 0.2;

// Interpolates the scale exponentially. A linear bounce would shrink the text to a dot.
double elasticScale(double t, double b, double c, double d) {
  const double way = kit::animationUtils::Elastic::out(t, 0, 1, d);
  // For a scale from 3 to 1, b is 3 and c is -2, and the result is 3 to the power of 1 - way.
  // Halfway gives about 1.73, and an overshoot to 1.3 gives about 0.72, where a linear change
  // would give 0.4.
  return b + c * (kLarge - std::pow(kLarge, 1 - way)) / (kLarge - 1);
}

}  // namespace

BouncingTextField::BouncingTextField(const Label& label, double displayTime)
    : label_(label), goldSize_(label->size()), displayTime_(displayTime) {
  // Reads the label's position before `show` changes it to one relative to this container.
  moveTo(label->x() + label->width() / 2, label->y() + label->height() / 2);
  addChild(label);
  setTakesPointer(false);
  setChildrenTakePointer(false);
  setVisible(false);
}

void BouncingTextField::show(const QString& text, bool withColor) {
  label_->setTextColor(0xFFFFFF);
  Localization::setText(label_, text, Localization::FONT_FAT, withColor);
  label_->moveTo(-label_->width() * anchor_, -label_->height() / 2);
  label_->setVisible(true);
  if (gold_) gold_->setVisible(false);
  bounce();
}

void BouncingTextField::showGold(const QString& text) {
  if (!gold_) {
    // The size is read only when the field is made, so `setGoldSize` must come before the first
    // gold text.
    const auto size = static_cast<int>(goldSize_);
    gold_ = effects::goldText(size, {0, 0, 12.0 * size, 2.0 * size});
    addChild(gold_);
  }
  effects::setGold(gold_, text);
  // The field is wider than its text, so the anchor applies to the text's width. With anchor 0 and
  // a text 100 wide, the field's middle lies at 50 and the centred text starts at the position.
  gold_->moveTo((0.5 - anchor_) * gold_->textWidth() - gold_->width() / 2, -gold_->height() / 2);
  gold_->setVisible(true);
  label_->setVisible(false);
  bounce();
}

void BouncingTextField::bounce() {
  // Otherwise the fading of the previous text, still waiting for its delay, would hide the new
  // one.
  TweenFactory::removeTweensOf(this, false);
  setVisible(true);
  setAlpha(1);
  setScale(kLarge);
  const Ref<BouncingTextField> self(this);
  TweenFactory::tweenTo(
      self, kBounce,
      Value::object({{"scaleX", 1}, {"scaleY", 1}, {"ease", callback(&elasticScale)}}));
  // Both tweens start together, so the delay includes the bounce: by default the fading runs from
  // 1.9 to 2.1 seconds.
  TweenFactory::tweenTo(self, kFading,
                        Value::object({{"alpha", 0},
                                       {"delay", kBounce + displayTime_},
                                       {"onComplete", callback(this, &BouncingTextField::hide)}}));
}

void BouncingTextField::hide() {
  TweenFactory::removeTweensOf(this, false);
  setVisible(false);
}

QString ValueChangeAnim::format(std::int64_t value, const QString& textTemplate) {
  if (value == 0) return {};
  // Converting before `std::abs` avoids an overflow for the lowest 64-bit value. The sign is added
  // separately below.
  const QString amount =
      devlib::formatters::NumberFormatter::formatBigNumber(std::abs(static_cast<double>(value)), 1);
  QString text = textTemplate;
  text.replace(kValue, (value > 0 ? u'+' : u'-') + amount);
  return value > 0 ? text : "<font color=\"" + kLoss + "\">" + text + "</font>";
}

void ValueChangeAnim::showValueChange(std::int64_t change) {
  if (change == 0) return;
  if (isGold_ && change > 0) return showGold(format(change, template_));
  show(format(change, template_), true);
}

}  // namespace der2::assets
