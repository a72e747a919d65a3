#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

class ChipStackAssets : public platform::Container {
 public:
  ChipStackAssets();
  const Ref<kit::guiModule::gui::GuiTextQuick> valueTxt;
};

// A seat's pile of chips, with the sum that the player owns below it.
class ChipsStack : public devlib::display::ViewController<ChipStackAssets> {
 public:
  explicit ChipsStack(const Ref<ChipStackAssets>& view) : ViewController(view) {}

  // The player's chips; nothing for 0 or less.
  void showValue(std::int64_t value);
  // Lets a change of them rise from the pile.
  void showChange(std::int64_t value);
  // Brings the pile to that many chips, and ends the sign of a doubled stake.
  void setSize(int size);
  void showDoubleIndicatior(bool onlyIfVisible);
};

}  // namespace der2::gameTable
