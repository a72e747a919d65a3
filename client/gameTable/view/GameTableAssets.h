#pragma once

#include "client/assets/ScrollAssets.h"
#include "client/gameTable/view/ChatView.h"
#include "client/gameTable/view/HelpView.h"
#include "client/gameTable/view/PlayerAssets.h"
#include "client/gameTable/view/TableCards.h"

namespace der2::gameTable {

// The table's screen, from bottom to top. Its parts are laid out along the `TableLines`.
class GameTableAssets : public platform::Container {
 public:
  GameTableAssets();

  // Only the file's name counts: it names a picture of the table's atlas. For any other the present
  // one stays.
  void setBackground(const QString& path);

  // The main view puts it below the header.
  const platform::Ref<platform::Container> background;
  const platform::Ref<CardValueAssets> cardValue;
  const platform::Ref<TableCards> tableCards;
  const platform::Ref<kit::guiModule::gui::GuiBitmap> leaveTable;
  const platform::Ref<assets::CheckBoxAssets> leaveTableOnGameEnd;
  const platform::Ref<kit::guiModule::gui::GuiTextQuick> leaveTableOnGameEndLabelF;
  const platform::Ref<PlayerAssets> player;
  const platform::Ref<OpponentAssets> opponent0;
  const platform::Ref<OpponentAssets> opponent1;
  const platform::Ref<OpponentAssets> opponent2;
  const platform::Ref<ChatAssets> chat;
  // For the first-time balloons.
  const platform::Ref<platform::Container> ftueContainer;
  // Its origin is where the chips gather.
  const platform::Ref<platform::Container> resultAnimation;
  const platform::Ref<platform::Container> levelUpAnimation;
  const platform::Ref<kit::guiModule::gui::GuiTextQuick> countdown;
  const platform::Ref<HelpAssets> help;

 private:
  void addAt(const platform::Ref<DisplayObject>& part, double x, double y);

  QString backgroundName_;
};

}  // namespace der2::gameTable
