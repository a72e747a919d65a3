/*
 * Wraps display objects so that they can turn about their centre or show through a mask. The
 * turning sprite nests two shifts that cancel out at rest, and passes rotation and scale to the
 * inner container only.
 */
#include "client/assets/CSprite.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/common/Names.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Error.h"

namespace der2::assets {

using kit::guiModule::textures::AssetsManager;
using platform::Error;

CSprite::CSprite(const QString& id, const Ref<DisplayObject>& containedObject)
    : GuiElement(id), inner_(make<platform::Container>()), object_(containedObject) {
  if (!object_) throw Error("CSprite needs an object to show");
  // An object of 100 by 60 goes to (-50, -30) inside a container at (50, 30), so its corner stays
  // at (0, 0) and its centre becomes the pivot.
  const QPointF middle(object_->width() / 2, object_->height() / 2);
  object_->moveTo(-middle.x(), -middle.y());
  inner_->moveTo(middle.x(), middle.y());
  inner_->addChild(object_);
  // Names the base class, because this class's own `addChild` throws.
  Container::addChild(inner_);
}

Ref<platform::DisplayObject> CSprite::addChild(const Ref<DisplayObject>&) {
  throw Error("CSprite shows one object: nothing else can be added");
}
Ref<platform::DisplayObject> CSprite::addChildAt(const Ref<DisplayObject>& child, int) {
  return addChild(child);
}

LoadingChip::LoadingChip()
    : CSprite({}, AssetsManager::getImg("image3", EmbeddedAssets::LOADING_SCREEN_ATLAS)) {}

bool LoadingChip::advance() {
  // At 5 degrees a frame, a full turn takes 72 frames.
  setRotation(rotation() + 5);
  return true;
}

void LoadingChip::destroy() {
  // Leaves the animator first, so that it does not advance a destroyed chip.
  stop();
  CSprite::destroy();
}

MaskedSprite::MaskedSprite(const Part& maskedObject, const Part& mask, const Part& back) {
  if (!maskedObject) {
    throw Error("MaskedSprite needs an object to show");
  }
  if (!mask) throw Error("MaskedSprite needs a mask");
  if (back) addChild(back);
  add(maskedObject, mask);
  maskedObject->setMask(mask);
}

}  // namespace der2::assets
