#pragma once

#include "devlibs/devlib/display/DisplayObjectWrapper.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::gameTable {

class ChipStackAssets : public platform::Container {
 public:
  ChipStackAssets();
  const platform::Ref<kit::guiModule::gui::GuiTextQuick> valueTxt;
};

// A seat's pile of chips, with the sum that the player owns below it.
class ChipsStack : public devlib::display::DisplayObjectWrapper {
 public:
  explicit ChipsStack(const platform::Ref<ChipStackAssets>& view) : DisplayObjectWrapper(view) {}

  // The player's chips; nothing for 0 or less.
  void showValue(std::int64_t value);
  // Lets a change of them rise from the pile.
  void showChange(std::int64_t value);
  // Brings the pile to that many chips, and ends the sign of a doubled stake.
  void setSize(int size);
  void showDoubleIndicatior(bool onlyIfVisible);

 private:
  ChipStackAssets& view() const { return *viewAs<ChipStackAssets>(); }
};

}  // namespace der2::gameTable
