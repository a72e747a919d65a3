/*
 * Shows a seat's pile of chips, the sum below it and the mark of a doubled stake. The children of
 * `pile` are the only record of its size, and the mark moves with the top chip. Chips in flight
 * live in `animationContainer` and don't count towards the size; `arrivals_` gives each of them
 * its own landing height. One timer grows the pile step by step, another replays the mark.
 */
#include "client/gameTable/view/ChipsStack.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/core/Localization.h"
#include "devlibs/devlib/formatters/NumberFormatter.h"
#include "kit/animationUtils/TweenFactory.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using assets::ValueChangeAnim;
using core::Localization;
using kit::animationUtils::TweenFactory;
using kit::guiModule::gui::GuiTextQuick;
using kit::guiModule::textures::AssetsManager;

namespace {

constexpr double kReplay = 15000;  // milliseconds

const QString& atlas() { return EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS; }

}  // namespace

Chip::Chip() : GuiBitmap("players/enemy/otherChip", atlas()) {}

// `change` is built from `newValueTxt`, so that member has to be declared before it in the class.
ChipStackAssets::ChipStackAssets()
    : valueTextOrgX(-s(7)),
      pile(make<Container>()),
      animationContainer(make<Container>()),
      valueBg(AssetsManager::getImg("players/enemy/chipbg", atlas())),
      valueTxt(assets::GlobalAssets::getNewTextField(20, 80, 28, "center")),
      newValueTxt(
          make<GuiTextQuick>(QString(), 46, 0xFFFFFF, EmbeddedAssets::KOZGOPRO_HEAVY, 0, 2)),
      change(make<ValueChangeAnim>(newValueTxt, ValueChangeAnim::kValue, 1.5)),
      doubleAnimation(make<DoubleAnimation>()) {
  change->setGold();
  valueBg->moveTo(valueTextOrgX, s(15));
  valueTxt->moveTo(valueTextOrgX, s(15));
  // The animated change appears behind the sum.
  add(change, pile, animationContainer, valueBg, valueTxt, doubleAnimation);
}

ChipsStack::ChipsStack(const Ref<ChipStackAssets>& view, double margin)
    : ViewController(view), margin_(margin) {
  setSize(USUAL);
}

void ChipsStack::showValue(std::int64_t value) {
  // `value_` starts at 0, so a first call with 0 writes nothing.
  if (std::exchange(value_, value) == value) return;
  using devlib::formatters::NumberFormatter;
  Localization::setText(view().valueTxt,
                        value > 0 ? NumberFormatter::formatBigNumber(value, 1) : QString(),
                        Localization::FONT_FAT);
}

// The pile.

void ChipsStack::setSize(int wanted, double duration) {
  // A growth still under way would go on towards its old size and work against this one.
  platform::cancel(growth_);
  platform::cancel(replay_);
  view().doubleAnimation->setVisible(false);
  view().doubleAnimation->selectFrame(1);
  // Also lets the loop below end: `push` stops at `MAX` and `pop` at 0, so a size outside that
  // range would never be reached.
  wanted = std::clamp(wanted, 0, MAX);
  const auto change = [this, wanted] {
    // Moves one chip per call, and stops the timer in the same call that reaches the size.
    if (size() < wanted) push();
    if (size() > wanted) pop();
    if (size() == wanted) platform::cancel(growth_);
  };
  if (duration > 0 && wanted > 0) {
    // The interval is the duration divided by the full size, not by the missing chips. `refill`
    // with 4 chips waits 1000 * 0.5 / 10 = 50 ms for each of the 6 that are missing, 300 ms in
    // all. Size 0 takes the other branch, which avoids a division by zero.
    growth_ = platform::every(1000 * duration / wanted, callback(this, change));
  } else {
    while (size() != wanted) change();
  }
}

void ChipsStack::refill() {
  if (size() < USUAL) setSize(USUAL, 0.5);
}

void ChipsStack::push() {
  if (size() == MAX) return;
  const Ref<Chip> chip = createChip();
  // The size before the chip is added is the number of chips below it: the first one lands at 0.
  chip->setY(heightOf(size()));
  view().pile->addChild(chip);
  placeDoubleIndicator();
}

Ref<Chip> ChipsStack::pop() {
  if (size() == 0) return createChip();
  const auto chip = as<Chip>(view().pile->removeChildAt(size() - 1));
  placeDoubleIndicator();
  return chip;
}

// Negative is up. With the default margin, 4 chips give 10 design pixels and 20 give 50; any more
// stay at 50, so surplus arrivals land on top of a full pile.
double ChipsStack::heightOf(int chips) const { return -s(margin_ * std::min(MAX, chips)); }

// Chips that fly here.

QPointF ChipsStack::nextVirtualSlotXY() { return {0, heightOf(size() + arrivals_++)}; }

void ChipsStack::clearAnimationContainer() {
  for (int i = 0; i < animationContainer().childCount(); ++i) {
    // Stops the movement before the chips are removed, or the tweens would keep working on chips
    // that have left the screen.
    TweenFactory::removeTweensOf(animationContainer().childAt(i).get(), false);
  }
  animationContainer().removeChildren();
}

// The doubled stake.

void ChipsStack::placeDoubleIndicator() { view().doubleAnimation->setY(heightOf(size()) + s(2)); }

void ChipsStack::showDoubleIndicatior(bool onlyIfVisible) {
  DoubleAnimation& mark = *view().doubleAnimation;
  if (!onlyIfVisible) mark.setVisible(true);
  // Restarts the 15 seconds, so that a call between two replays doesn't leave two timers running.
  platform::cancel(replay_);
  if (!mark.visible()) return;
  const auto play = [&mark] { mark.playFromFrame(2); };
  play();
  replay_ = platform::every(kReplay, callback(this, play));
}

}  // namespace der2::gameTable
