/*
 * Provides the bitmap widget of the GPU layer, made either by name or around an existing image.
 * The constructor serves both forms; `fromImage` and `fromBitmap` spare callers the arguments that
 * an image does not need, and `clone` goes through `fromImage` as well.
 */
#pragma once

#include "kit/guiModule/gpuLayer/OnGpuLayer.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/guiModule/utilsGpu/TextureTools.h"

namespace kit::guiModule::gpuLayer {

class StrBitmap : public OnGpuLayer<gui::GuiBitmap> {
 public:
  using Image = platform::Ref<platform::Bitmap>;

  explicit StrBitmap(const QString& bitmapName, const QString& atlasName = {},
                     double scalingFactor = kDefault, std::uint32_t xPadding = kDefault,
                     std::uint32_t yPadding = kDefault, const QString& id = {},
                     const Image& image = nullptr,
                     const std::optional<gui::Bounds>& bounds = std::nullopt)
      : OnGpuLayer(bitmapName, atlasName, scalingFactor, xPadding, yPadding, idFor(id), image,
                   bounds) {}
  // Shares the texture.
  static platform::Ref<StrBitmap> fromImage(const Image& image, const QString& id = {}) {
    return platform::make<StrBitmap>(QString(), QString(), kDefault, kDefault, kDefault, id, image);
  }
  // Both factories take the same type, so this one only forwards.
  static platform::Ref<StrBitmap> fromBitmap(const Image& bitmap, const QString& id = {}) {
    return fromImage(bitmap, id);
  }

  // Handing this to `fromImage` shares the bitmap instead of copying it.
  const Image& image() const { return bitmap(); }
  void setTexture(const Texture& texture) { setBitmapData(texture); }
  platform::Ref<platform::Object> clone() override;
};

}  // namespace kit::guiModule::gpuLayer
