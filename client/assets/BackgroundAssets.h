#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::assets {

// What stands behind the lobby: the stage's background, the hostesses and the logo.
class BackgroundAssets : public platform::Container {
 public:
  BackgroundAssets();
  // Shows the logo of a language word, once a run.
  void selectFrame(const QString& language);

  Ref<kit::guiModule::gui::GuiBitmap> logo;
  Ref<kit::guiModule::gui::GuiBitmap> girls;

 private:
  void onAdded();
};

// The label with the number of players.
class PlayersOnlineAssets : public kit::guiModule::gui::GuiElement {
 public:
  PlayersOnlineAssets();
  Ref<gameElements::GuiTextField> playersOnlineTxt;
};

}  // namespace der2::assets
