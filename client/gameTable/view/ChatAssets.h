#pragma once

#include "client/gameElements/TitledGuiButton.h"

namespace der2::gameTable {

// The chat log and, below it, the row for the player's input. Phones don't show this row, but it
// takes what the player types.
class ChatInputAssets : public platform::Container {
 public:
  ChatInputAssets();

  const Ref<kit::guiModule::gui::GuiBitmap> upArrow;
  const Ref<kit::guiModule::gui::GuiBitmap> downArrow;
  const Ref<gameElements::GuiTextField> textF;
  const Ref<gameElements::TitledGuiButton> send;
  const Ref<gameElements::GuiTextField> inputF;
};

// The chat button and the log that it opens. The origin is the top left corner of the button.
class ChatAssets : public platform::Container {
 public:
  ChatAssets();

  const Ref<kit::guiModule::gui::GuiBitmap> toogle;
  const Ref<ChatInputAssets> input;
};

}  // namespace der2::gameTable
