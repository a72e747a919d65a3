#pragma once

#include "client/gameElements/GuiTextField.h"
#include "client/gameTable/view/BoostsList.h"
#include "client/gameTable/view/CombinationsList.h"
#include "client/gameTable/view/DoubleStakeButton.h"
#include "client/gameTable/view/SeatAssets.h"
#include "client/gameTable/view/TableLines.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clip.h"

namespace der2::gameTable {

// The player's own side of the table, in the stage's coordinates.
class PlayerAssets : public AbstractPlayerAssets {
 public:
  using Button = Ref<kit::guiModule::gui::GuiBitmap>;
  using ButtonText = Ref<gameElements::GuiTextField>;

  PlayerAssets();

  const Button actionPass;
  const Button actionPlay;
  const Button actionSort;
  // Shows where Pass and Play are while they are disabled.
  const Ref<platform::Bitmap> buttonsBg;
  const ButtonText actionPassLabelF;
  const ButtonText actionPlayLabelF;
  const Ref<BoostsAssets> boosts;
  const Ref<platform::Container> pocketCards;
  const Ref<platform::Container> pocketCardsArea;
  const Ref<CombinationsAssets> combinations;
  // Never on the screen: phones have no button to double the stake.
  const Ref<DoubleStakeAssets> doubleStake;

 private:
  void addStrip(const TableLines& lines);
  void addHand(const TableLines& lines);
  void addActions(const TableLines& lines);
};

}  // namespace der2::gameTable
