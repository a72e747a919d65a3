#pragma once

#include "client/gameElements/GuiTextField.h"
#include "client/gameTable/view/BoostsList.h"
#include "client/gameTable/view/CombinationsList.h"
#include "client/gameTable/view/SeatAssets.h"
#include "client/gameTable/view/TableLines.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "platform/Clip.h"

namespace der2::gameTable {

// The own side of the table, in the stage's coordinates.
class PlayerAssets : public AbstractPlayerAssets {
 public:
  using Button = platform::Ref<kit::guiModule::gui::GuiBitmap>;
  using Label = platform::Ref<gameElements::GuiTextField>;

  PlayerAssets();

  const Button actionPass;
  const Button actionPlay;
  const Button actionSort;
  // Shows where Pass and Play stand while they are switched off.
  const platform::Ref<platform::Bitmap> buttonsBg;
  const Label actionPassLabelF;
  const Label actionPlayLabelF;
  const platform::Ref<platform::Clip> timer;
  const platform::Ref<kit::guiModule::gui::GuiTextQuick> timerLabelF;
  const platform::Ref<BoostsAssets> boosts;
  const platform::Ref<platform::Container> pocketCards;
  const platform::Ref<platform::Container> pocketCardsArea;
  const platform::Ref<CombinationsAssets> combinations;
  // The server's doubled stakes have no button on a phone's screen.
  const platform::Ref<DoubleStakeAssets> doubleStake;

 private:
  void addStrip(const TableLines& lines);
  void addHand(const TableLines& lines);
  void addActions(const TableLines& lines);
  // Design pixels.
  void addAt(const platform::Ref<DisplayObject>& part, double x, double y);
};

}  // namespace der2::gameTable
