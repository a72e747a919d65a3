#pragma once

#include "client/assets/EmbeddedAssets.h"
#include "client/gameElements/LoopedSheet.h"

namespace der2::gameTable {

// The bomb on the seat of a player whose last card will explode.
class CardExplosionAssets : public gameElements::LoopedSheet {
 public:
  CardExplosionAssets() : LoopedSheet("cardExplosion", assets::EmbeddedAssets::BOMB_BOOST_ATLAS) {}
};

// The explosion of a card, centred on the origin.
class ExplosionAnimAssets : public platform::Container {
 public:
  ExplosionAnimAssets();
  // Plays once, then removes itself from the screen.
  void play();

 private:
  Ref<kit::guiModule::gui::GuiAnimationSheet> explosion_;
};

}  // namespace der2::gameTable
