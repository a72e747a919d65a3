#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::assets {

// The background of the carousel of tables: the hall, the hostesses and the logo. The lobby's menu
// and the table cover it with backgrounds of their own.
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
