#pragma once

#include "client/common/StartupRows.h"
#include "client/gameElements/TitledGuiButton.h"
#include "client/main/view/header/ProfileAssets.h"
#include "client/main/view/header/RadiquelSpinAssets.h"
#include "client/main/view/header/ValuablesAssets.h"

namespace der2::main::view::header {

// The strip along the top of the screen, with a slimmer look at the table.
class HeaderAssets : public platform::Container, public common::HeaderModes {
 public:
  HeaderAssets();

  void setLobbyMode() override;
  void setGameMode() override;

  const Ref<ProfileAssets> profile;
  const Ref<ValuablesAssest> valuables;
  const Ref<gameElements::TitledGuiButton> freeChipsBtn;
  const Ref<RadiquelSpinAssets> radiquelSpinBtn;

 private:
  const Ref<platform::Container> lobbyBackground_;
  const Ref<platform::Bitmap> gameBackground_;
  bool isGameMode_ = false;
};

}  // namespace der2::main::view::header
