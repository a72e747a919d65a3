#pragma once

#include "client/gameElements/TitledGuiButton.h"

namespace der2::gameTable {

// The log, and below it the row for the player's own lines, which a phone does not show.
class ChatInputAssets : public platform::Container {
 public:
  ChatInputAssets();

  const platform::Ref<kit::guiModule::gui::GuiBitmap> upArrow;
  const platform::Ref<kit::guiModule::gui::GuiBitmap> downArrow;
  const platform::Ref<gameElements::GuiTextField> textF;
  const platform::Ref<gameElements::TitledGuiButton> send;
  const platform::Ref<gameElements::GuiTextField> inputF;
};

// Its origin is the top left corner of the button.
class ChatAssets : public platform::Container {
 public:
  ChatAssets();

  const platform::Ref<kit::guiModule::gui::GuiBitmap> toogle;
  const platform::Ref<ChatInputAssets> input;
};

}  // namespace der2::gameTable
