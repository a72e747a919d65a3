#pragma once

#include "kit/guiModule/textures/AssetsManager.h"

namespace kit::guiModule::gpuLayer {

// A texture of the GPU layer is a picture that images share.
using Texture = platform::Ref<platform::Pixels>;
using TextureDesc = textures::BitmapDataDesc;

class TextureTools {
 public:
  // What the object shows within the bounds, whose corner is nowhere left of or above its origin.
  static Texture createSubTexture(const platform::DisplayObject& object, const QRectF& bounds);
};

// The object's whole extent, with a margin.
Texture createTexture(const platform::DisplayObject& object, double xPad = 0, double yPad = 0);
// From the object's origin on, as wide and high as it is.
Texture getTexture(const platform::DisplayObject& object);
platform::Ref<platform::Bitmap> createImage(const platform::DisplayObject& object);
// No larger than the object.
Texture getSubTexture(const platform::DisplayObject& object, const QRectF& area);

// The pictures of an atlas whose names begin so, in the order of their names; nothing, after a
// fatal line, when the atlas is not registered.
std::optional<QList<TextureDesc>> getTextureSequence(const QString& prefix,
                                                     const QString& atlas = {},
                                                     bool autoDispose = true,
                                                     double factor = Settings::kDefault);

}  // namespace kit::guiModule::gpuLayer
