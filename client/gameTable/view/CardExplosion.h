#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

namespace der2::gameTable {

// The explosion over a card, about its origin.
class ExplosionAnimAssets : public platform::Container {
 public:
  ExplosionAnimAssets();
  // Once; then it leaves the screen.
  void play();

 private:
  Ref<kit::guiModule::gui::GuiAnimationSheet> explosion_;
};

}  // namespace der2::gameTable
