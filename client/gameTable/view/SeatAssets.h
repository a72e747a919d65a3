#pragma once

#include "client/assets/AvatarAssets.h"
#include "client/gameTable/view/ChipsStack.h"

namespace der2::gameTable {

// How many cards a player has left.
class CardsNumAssets : public platform::Container {
 public:
  CardsNumAssets();
  // Hidden for 0.
  void setCount(int count);

 private:
  Ref<kit::guiModule::gui::GuiTextQuick> number_;
};

// What every seat's layout has.
class AbstractPlayerAssets : public kit::guiModule::gui::GuiElement {
 public:
  AbstractPlayerAssets();

  const Ref<ChipStackAssets> chips;
  const Ref<CardsNumAssets> cards;
};

// An opponent's seat. Its origin is the top left corner of the avatar.
class OpponentAssets : public AbstractPlayerAssets {
 public:
  enum class Kind { Left, Top, Right };
  explicit OpponentAssets(Kind kind);

  const Kind kind;
  const Ref<kit::guiModule::gui::GuiTextQuick> nickF;
  const Ref<kit::guiModule::gui::GuiTextQuick> statusF;
};

}  // namespace der2::gameTable
