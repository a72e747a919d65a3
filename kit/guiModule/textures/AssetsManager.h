#pragma once

#include "kit/guiModule/textures/BitmapAtlas.h"

namespace kit::guiModule {

namespace gui {
class GuiBitmap;
}

namespace textures {

// Keeps the atlases by name, and finds pictures in them. An empty atlas name means the default
// atlas; a factor or padding of `Settings::kDefault` means that of the settings.
class AssetsManager {
 public:
  using Bitmap = platform::Ref<platform::Bitmap>;
  using Atlas = platform::Ref<BitmapAtlas>;
  using Bounds = std::optional<gui::Bounds>;
  static constexpr std::uint32_t kDefault = Settings::kDefault;

  // An additional scaling factor of all atlas pictures.
  static double& IMAGE_AUTO_MULTIPLIER();

  // The first atlas becomes the default.
  static Atlas createSpriteAtlas(const QString& name, const SpriteSheet& sheet,
                                 const platform::Xml& descriptor, bool setAsDefault = false,
                                 const QString& url = {});
  static void deleteSpriteAtlas(const QString& name);
  // The latest atlas with such a picture; null if it has been deleted.
  static Atlas getBitmapAtlasByTexture(const QString& imageName);
  static Bitmap getBitmapByName(const QString& imageName);
  static Atlas getBitmapAtlas(const QString& name);
  static void setDefaultAtlasName(const QString& name);
  static void purge();

  // Throws if a registered atlas has no such picture. For names from outside, check `hasBitmap`
  // first.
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

  // These log a fatal error and return nothing if the atlas is not registered.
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
