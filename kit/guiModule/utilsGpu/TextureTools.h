#pragma once

#include "kit/guiModule/textures/AssetsManager.h"

namespace kit::guiModule::gpuLayer {

// A texture of the GPU layer is a picture that images share.
using Texture = platform::Ref<platform::Pixels>;
using TextureDesc = textures::BitmapDataDesc;

class TextureTools {
 public:
  // The part of the object within the bounds. A negative x or y of the bounds counts as 0.
  static Texture createSubTexture(const platform::DisplayObject& object, const QRectF& bounds);
};

// The whole object, with a margin.
Texture createTexture(const platform::DisplayObject& object, double xPad = 0, double yPad = 0);
// An area of the object's size, starting at its origin.
Texture getTexture(const platform::DisplayObject& object);
platform::Ref<platform::Bitmap> createImage(const platform::DisplayObject& object);
// A part of the object, no larger than it.
Texture getSubTexture(const platform::DisplayObject& object, const QRectF& area);

// The pictures of an atlas whose names begin with the prefix, sorted by name. Logs a fatal error
// and returns nothing if the atlas is not registered.
std::optional<QList<TextureDesc>> getTextureSequence(const QString& prefix,
                                                     const QString& atlas = {},
                                                     bool autoDispose = true,
                                                     double factor = Settings::kDefault);

}  // namespace kit::guiModule::gpuLayer
