#pragma once

#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/utils/BitmapTools.h"

namespace kit::guiModule::utilsGpu {

// What the GPU layer shows: a texture is a shared picture, and an image a bitmap on one.
class TextureTools {
 public:
  using Texture = platform::Ref<platform::Pixels>;
  using Object = platform::DisplayObject;

  // Of the object's own bounds, with a margin around them.
  static Texture createTexture(const Object& object, double xPad = 0, double yPad = 0) {
    return utils::BitmapTools::createBitmapData(object, xPad, yPad);
  }
  // The pictures of an atlas whose names begin alike, with their names. Nothing, after a fatal
  // line, when the atlas is not registered.
  static std::optional<QList<textures::BitmapDataDesc>> getTextureSequence(
      const QString& prefix, const QString& atlas = {}) {
    return textures::AssetsManager::getAnimationSequenceDesc(prefix, atlas);
  }
  // From the object's origin on, in its size.
  static Texture getTexture(const Object& object) {
    return createSubTexture(object, {0, 0, object.width(), object.height()});
  }
  static platform::Ref<platform::Bitmap> createImage(const Object& object) {
    return platform::make<platform::Bitmap>(getTexture(object));
  }
  // No larger than the object.
  static Texture getSubTexture(const Object& object, const QRectF& bounds) {
    const QSizeF size(object.width(), object.height());
    return createSubTexture(object, {bounds.topLeft(), bounds.size().boundedTo(size)});
  }
  // A corner above or left of the object's origin counts as the origin.
  static Texture createSubTexture(const Object& object, const QRectF& bounds) {
    return utils::BitmapTools::CreateSubBitmapData(object, bounds);
  }
};

}  // namespace kit::guiModule::utilsGpu
