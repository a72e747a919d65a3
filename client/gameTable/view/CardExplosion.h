#pragma once

#include "client/common/Names.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"

namespace der2::gameTable {

// The burning bomb on the seat of a player whose last card is going to explode.
class CardExplosionAssets : public platform::Container {
 public:
  CardExplosionAssets();
  // It burns while it can be seen.
  void setVisible(bool visible) override;

 private:
  Ref<kit::guiModule::gui::GuiAnimationSheet> bomb_;
};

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
