#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::assets {

// The background of the lobby: the stage's picture, the hostesses and the logo.
class BackgroundAssets : public platform::Container {
 public:
  BackgroundAssets();
  // Adds the logo for the language. Called once per run.
  void selectFrame(const QString& language);

  Ref<kit::guiModule::gui::GuiBitmap> logo;
  Ref<kit::guiModule::gui::GuiBitmap> girls;

 private:
  void onAdded();
};

// The label with the number of players online.
class PlayersOnlineAssets : public kit::guiModule::gui::GuiElement {
 public:
  PlayersOnlineAssets();
  Ref<gameElements::GuiTextField> playersOnlineTxt;
};

}  // namespace der2::assets
