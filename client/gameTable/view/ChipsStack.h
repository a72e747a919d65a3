#pragma once

#include "client/assets/BouncingTextField.h"
#include "client/gameElements/GuiTextField.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::gameTable {

class Chip : public kit::guiModule::gui::GuiBitmap {
 public:
  Chip();
};

// Its origin is that of the lowest chip.
class ChipStackAssets : public platform::Container {
 public:
  ChipStackAssets();

  const Ref<platform::Container> pile;
  // Those that fly to this pile.
  const Ref<platform::Container> arriving;
  const Ref<gameElements::GuiTextField> valueTxt;
  const Ref<assets::ValueChangeAnim> change;
};

// A seat's pile of chips, with the sum that the player owns below it. The pile's height says
// nothing about the sum.
class ChipsStack : public devlib::display::ViewController<ChipStackAssets> {
 public:
  static constexpr int MAX = 20;

  explicit ChipsStack(const Ref<ChipStackAssets>& view);

  // The player's chips; nothing for 0 or less.
  void showValue(std::int64_t value);
  // Lets a change of them rise from the pile.
  void showChange(std::int64_t value) { view().change->showValueChange(value); }
  void setSize(int size);
  // Nothing happens on a full pile.
  void push();
  // An empty pile gives a chip too.
  Ref<Chip> pop();
  // Where the chip will lie that lands after so many others, in the view's coordinates.
  QPointF landingPlace(int others) const;

 private:
  int size() const { return view().pile->childCount(); }

  std::int64_t value_ = 0;
};

}  // namespace der2::gameTable
