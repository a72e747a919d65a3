#pragma once

#include "client/assets/EmbeddedAssets.h"
#include "client/gameElements/LoopedSheet.h"

namespace der2::gameTable {

// On the seat of a player whose last card is going to explode.
class CardExplosionAssets : public gameElements::LoopedSheet {
 public:
  CardExplosionAssets() : LoopedSheet("cardExplosion", assets::EmbeddedAssets::BOMB_BOOST_ATLAS) {}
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
