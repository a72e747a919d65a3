/*
 * Shows the face of one card as a single filtered picture, which is replaced when the card
 * changes. `readPictures` prepares the pixels of the same atlas in advance, so it helps only if it
 * is called before the cards are shown.
 */
#include "client/gameTable/view/CardView.h"

#include "client/assets/EmbeddedAssets.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::gameTable {

using assets::EmbeddedAssets;
using kit::guiModule::textures::AssetsManager;

namespace {

// Cards overlap: a bright rim and a shadow to the left set them apart.
const QList<platform::Filter> kLook{
    platform::Glow{0xFFFFFF, 1, 1, 1, 1, 1, true},
    platform::Shadow{4, 160, 0x4D2C20, 1, 6, 3, 0.27, 1},
};

}  // namespace

CardView::CardView(const Ref<Card>& card) {
  setChildrenTakePointer(false);
  // Needed because `setCard` returns early for a null card: `card_` is null already, so nothing
  // else would hide the view.
  setVisible(false);
  setCard(card);
}

void CardView::setCard(const Ref<Card>& card) {
  if (card == card_) return;
  card_ = card;
  removeChildren();
  setVisible(card != nullptr);
  if (!card) return;
  const auto face = AssetsManager::getImg(card->id(), EmbeddedAssets::PLAYERCARDS_ASSETS_ATLAS);
  face->setFilters(kLook);
  addChild(face);
}

void CardView::readPictures() {
  const QString& cards = EmbeddedAssets::PLAYERCARDS_ASSETS_ATLAS;
  for (const QString& id : AssetsManager::getBitmapAtlas(cards)->getSubtextures()) {
    // Asks for each picture in the way `setCard` does, with the name in the atlas as the card's
    // id.
    AssetsManager::getImg(id, cards)->pixels()->prepare(false);
  }
}

}  // namespace der2::gameTable
