/*
 * Plays an explosion once, centred on the origin, and takes it off its parent when the animation
 * reports "complete".
 */
#include "client/gameTable/view/CardExplosion.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using kit::guiModule::gui::GuiAnimationSheet;

ExplosionAnimAssets::ExplosionAnimAssets()
    : explosion_(
          GuiAnimationSheet::fromSingleAtlas("explosion_c", EmbeddedAssets::EXPLOSION_ANIM_ATLAS)) {
  setTakesPointer(false);
  setChildrenTakePointer(false);
  // Moves the sheet back by half its size: one 200 wide begins at -100.
  explosion_->setX(-explosion_->width() / 2);
  explosion_->setY(-explosion_->height() / 2);
  addChild(explosion_);
}

void ExplosionAnimAssets::play() {
  explosion_->addEventListener("complete", callback(this, [this] {
                                 // By now the parent may have removed this object itself.
                                 if (parent()) parent()->removeChild(Ref(this));
                               }));
  explosion_->play(false);
}

}  // namespace der2::gameTable
