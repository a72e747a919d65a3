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

// Marks a pile whose stake counts twice. A phone has no picture for it, as it has no button to
// double the stake: the place is there, and what would be seen of it.
class DoubleAnimation : public platform::Container {
 public:
  void selectFrame(int /*frame*/) {}
  void playFromFrame(int /*frame*/) {}
};

// Its origin is that of the lowest chip.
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

// A seat's pile of chips, with the sum that the player owns below it. The pile's height says
// nothing about the sum.
class ChipsStack : public devlib::display::ViewController<ChipStackAssets> {
 public:
  static constexpr int MAX = 20;

  // The margin lies between two chips, in design pixels.
  explicit ChipsStack(const Ref<ChipStackAssets>& view, double margin = 2.5);
  // As many lie there at the start of each game.
  static constexpr int USUAL = 10;
  static Ref<Chip> createChip() { return make<Chip>(); }

  // The player's chips; nothing for 0 or less.
  void showValue(std::int64_t value);
  // Lets a change of them rise from the pile.
  void showChange(std::int64_t value) { view().change->showValueChange(value); }
  // At once, or chip by chip: as many as the pile is to have would take that many seconds. Ends the
  // mark of a doubled stake.
  void setSize(int wanted = 1, double duration = 0);
  // Whoever has paid takes out new chips for the next game.
  void refill();
  // Nothing happens on a full pile.
  void push();
  // An empty pile gives a chip too.
  Ref<Chip> pop();

  // Chips that fly here each have a place to land at, in the container's coordinates; it is where
  // they will lie.
  void startVirtualSlots() { arrivals_ = 0; }
  QPointF nextVirtualSlotXY();
  platform::Container& animationContainer() const { return *view().animationContainer; }
  void clearAnimationContainer();

  // Marks the doubled stake, or only plays a mark that is there once more.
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
