#pragma once

#include "kit/guiModule/textures/BitmapAtlas.h"

namespace kit::guiModule {

namespace gui {
class GuiBitmap;
}

namespace textures {

// The named atlases, and the one place to ask for a picture. An empty atlas name means the default
// atlas; a factor or padding of `Settings::kDefault` means that of the settings.
class AssetsManager {
 public:
  using Bitmap = platform::Ref<platform::Bitmap>;
  using Atlas = platform::Ref<BitmapAtlas>;
  using Bounds = std::optional<gui::Bounds>;
  static constexpr std::uint32_t kDefault = Settings::kDefault;

  // Multiplies the factor of every atlas picture.
  static double& IMAGE_AUTO_MULTIPLIER();

  // The first atlas becomes the default.
  static Atlas createSpriteAtlas(const QString& name, const SpriteSheet& sheet,
                                 const platform::Xml& descriptor, bool setAsDefault = false,
                                 const QString& url = {});
  static void deleteSpriteAtlas(const QString& name);
  // The atlas built last that declares the picture, unless it is gone.
  static Atlas getBitmapAtlasByTexture(const QString& imageName);
  static Bitmap getBitmapByName(const QString& imageName);
  static Atlas getBitmapAtlas(const QString& name);
  static void setDefaultAtlasName(const QString& name);
  static void purge();

  // Raises for a picture that a registered atlas lacks: ask `hasBitmap` first for names from
  // outside.
  static Bitmap getImg(const QString& name, const QString& atlas = {}, double factor = kDefault,
                       bool autoDispose = false, std::uint32_t xPadding = kDefault,
                       std::uint32_t yPadding = kDefault, const Bounds& bounds = std::nullopt);
  static platform::Ref<gui::GuiBitmap> getGuiImg(const QString& name, const QString& atlas = {},
                                                 double factor = kDefault, bool autoDispose = false,
                                                 std::uint32_t xPadding = kDefault,
                                                 std::uint32_t yPadding = kDefault,
                                                 const Bounds& bounds = std::nullopt);
  static bool hasBitmap(const QString& name, const QString& atlas = {});
  static Bitmap getImgFromLibrary(const QString& className, double factor = kDefault);

  // Nothing, after a fatal line, when the atlas is not registered.
  static QList<platform::Ref<platform::Pixels>> getAnimationSequence(const QString& prefix,
                                                                     const QString& atlas = {},
                                                                     bool autoDispose = true,
                                                                     double factor = kDefault);
  static std::optional<QList<BitmapDataDesc>> getAnimationSequenceDesc(const QString& prefix,
                                                                       const QString& atlas = {},
                                                                       bool autoDispose = true,
                                                                       double factor = kDefault);
  static void setAssetToCorrectSize(platform::DisplayObject& object, double factor = kDefault);
  static Bitmap getResizedBitmap(const platform::DisplayObject& object);
};

}  // namespace textures
}  // namespace kit::guiModule
