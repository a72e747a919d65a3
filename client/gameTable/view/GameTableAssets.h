#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/gameElements/WaitingSign.h"
#include "client/gameTable/view/ChatView.h"
#include "client/gameTable/view/HelpView.h"
#include "client/gameTable/view/PlayerAssets.h"
#include "client/gameTable/view/TableCards.h"

namespace der2::gameTable {

// The parts of the table's screen, laid out along the `TableLines`.
class GameTableAssets : public platform::Container {
 public:
  GameTableAssets();

  // Shows the picture of the table's atlas that has the path's file name, or else the default one.
  void setBackground(const QString& path);

  // The main view puts it below the header.
  const Ref<platform::Container> background;
  const Ref<CardValueAssets> cardValue;
  const Ref<TableCards> tableCards;
  const Ref<kit::guiModule::gui::GuiBitmap> leaveTable;
  const Ref<assets::CheckBoxAssets> leaveTableOnGameEnd;
  const Ref<kit::guiModule::gui::GuiTextQuick> leaveTableOnGameEndLabelF;
  const Ref<PlayerAssets> player;
  const Ref<OpponentAssets> opponent0;
  const Ref<OpponentAssets> opponent1;
  const Ref<OpponentAssets> opponent2;
  const Ref<ChatAssets> chat;
  // For the first-time balloons.
  const Ref<platform::Container> ftueContainer;
  // Its origin is where the chips gather.
  const Ref<platform::Container> resultAnimation;
  const Ref<platform::Container> levelUpAnimation;
  const Ref<kit::guiModule::gui::GuiTextQuick> countdown;
  // Visible while the room is silent.
  const Ref<gameElements::WaitingSign> waiting;
  const Ref<HelpAssets> help;

 private:
  void dropOldBackground();

  QString backgroundName_;
};

}  // namespace der2::gameTable
