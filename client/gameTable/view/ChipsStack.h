#pragma once

#include "client/assets/BouncingTextField.h"
#include "client/gameElements/GuiTextField.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clock.h"

namespace der2::gameTable {

class Chip : public kit::guiModule::gui::GuiBitmap {
 public:
  Chip();
};

// The mark of a doubled stake. Phones have neither a picture for it nor a button to double the
// stake, so it shows nothing.
class DoubleAnimation : public platform::Container {
 public:
  void selectFrame(int /*frame*/) {}
  void playFromFrame(int /*frame*/) {}
};

// The origin is that of the lowest chip.
class ChipStackAssets : public platform::Container {
 public:
  ChipStackAssets();

  const double valueTextOrgX;
  const Ref<platform::Container> pile;
  // For chips that fly to this pile.
  const Ref<platform::Container> animationContainer;
  const Ref<platform::Bitmap> valueBg;
  const Ref<gameElements::GuiTextField> valueTxt;
  const Ref<kit::guiModule::gui::GuiTextQuick> newValueTxt;
  const Ref<assets::ValueChangeAnim> change;
  const Ref<DoubleAnimation> doubleAnimation;
};

// A seat's pile of chips above the player's sum. The pile's height does not depend on the sum.
class ChipsStack : public devlib::display::ViewController<ChipStackAssets> {
 public:
  static constexpr int MAX = 20;

  // `margin` is the distance from one chip to the next, in design pixels.
  explicit ChipsStack(const Ref<ChipStackAssets>& view, double margin = 2.5);
  // The number of chips in the pile at the start of each game.
  static constexpr int USUAL = 10;
  static Ref<Chip> createChip() { return make<Chip>(); }

  // Shows the player's sum, or nothing for 0 or less.
  void showValue(std::int64_t value);
  // Shows a gain or a loss that rises from the pile.
  void showChange(std::int64_t value) { view().change->showValueChange(value); }
  // Changes the pile at once or, with a duration, chip by chip. `duration` is the time in seconds
  // that a pile takes to grow from nothing. Removes the mark of a doubled stake.
  void setSize(int wanted = 1, double duration = 0);
  // Brings a smaller pile back to its usual size.
  void refill();
  // Does nothing if the pile is full.
  void push();
  // Returns a new chip if the pile is empty.
  Ref<Chip> pop();

  // `nextVirtualSlotXY` returns where the next chip that flies here lands, in the coordinates of
  // `animationContainer`. `startVirtualSlots` begins again at the pile's top.
  void startVirtualSlots() { arrivals_ = 0; }
  QPointF nextVirtualSlotXY();
  platform::Container& animationContainer() const { return *view().animationContainer; }
  void clearAnimationContainer();

  // Marks the doubled stake. With `onlyIfVisible` it only replays a mark that is already there.
  void showDoubleIndicatior(bool onlyIfVisible);

 private:
  int size() const { return view().pile->childCount(); }
  double heightOf(int chips) const;
  void placeDoubleIndicator();

  const double margin_;
  std::int64_t value_ = 0;
  int arrivals_ = 0;
  platform::TimerHandle growth_ = 0;
  platform::TimerHandle replay_ = 0;
};

}  // namespace der2::gameTable
