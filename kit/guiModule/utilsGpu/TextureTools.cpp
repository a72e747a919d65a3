/*
 * Draws display objects into pixels for the GPU layer. `createImage` builds on `getTexture`, which
 * in turn calls `getSubTexture` for an area at the origin. Only `createTexture` goes through
 * `DrawingTools`, and so follows the smoothing setting.
 */
#include "kit/guiModule/utilsGpu/TextureTools.h"

#include "kit/guiModule/textures/DrawingTools.h"
#include "kit/utils/BitmapTools.h"

namespace kit::guiModule::gpuLayer {

using platform::DisplayObject;
using platform::make;

Texture TextureTools::createSubTexture(const DisplayObject& object, const QRectF& bounds) {
  return utils::BitmapTools::CreateSubBitmapData(object, bounds);
}

Texture createTexture(const DisplayObject& object, double xPad, double yPad) {
  return textures::DrawingTools::CreateBitmap(object, xPad, yPad)->pixels();
}

Texture getTexture(const DisplayObject& object) {
  return getSubTexture(object, {0, 0, object.width(), object.height()});
}

platform::Ref<platform::Bitmap> createImage(const DisplayObject& object) {
  return make<platform::Bitmap>(getTexture(object));
}

Texture getSubTexture(const DisplayObject& object, const QRectF& area) {
  // Each side is the smaller of the two: an object 50 wide and an area 80 wide give 50.
  const auto texture = make<platform::Pixels>(std::min(object.width(), area.width()),
                                              std::min(object.height(), area.height()), true, 0);
  // Draws at full size, shifted so that the corner of the area lands on the texture's origin. An
  // area at 10, 20 moves the object by -10, -20.
  texture->draw(object, {1, 1, -area.x(), -area.y()});
  return texture;
}

std::optional<QList<TextureDesc>> getTextureSequence(const QString& prefix, const QString& atlas,
                                                     bool autoDispose, double factor) {
  return textures::AssetsManager::getAnimationSequenceDesc(prefix, atlas, autoDispose, factor);
}

}  // namespace kit::guiModule::gpuLayer
