/*
 * Keeps the registered atlases in one shared state and serves scaled pictures from them. `getImg`
 * resolves the atlas name, factor and padding, and then asks the atlas, or the integrator if no
 * atlas has that name. The default atlas is stored as a name and looked up at each request. A
 * second index leads from a picture's name to its atlas.
 */
#include "kit/guiModule/textures/AssetsManager.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"
#include "kit/utils/BitmapTools.h"
#include "kit/utils/MemoryTracker.h"
#include "platform/ClassRegistry.h"
#include "platform/PerRun.h"

namespace kit::guiModule::textures {

using platform::make;
using platform::Ref;
using utils::BitmapTools;

namespace {

const QString kClass = QStringLiteral("AssetsManager");

struct State {
  double multiplier = 1;
  QHash<QString, Ref<BitmapAtlas>> atlases;
  // Weak references, so that this index doesn't keep an atlas alive after it is deleted.
  QHash<QString, platform::Weak<BitmapAtlas>> byPicture;
  QString defaultAtlas;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

// The result is still empty if no default atlas has been set.
QString nameOf(const QString& atlas) { return atlas.isEmpty() ? state().defaultAtlas : atlas; }

// Only `kDefault` is replaced; another factor is used as it is, without the factor of the
// settings.
double factorOf(double factor) {
  return factor == AssetsManager::kDefault ? GuiModuleSettings::SCALING_FACTOR() : factor;
}

std::uint32_t paddingOf(std::uint32_t padding, std::uint32_t standard) {
  return padding == AssetsManager::kDefault ? standard : padding;
}

// Pictures that are in no atlas may have been submitted to the integrator.
AssetsManager::Bitmap fromIntegrator(const QString& name, double factor) {
  // The name is tried as an ID first and then as a URL. The result is scaled by `factor` alone,
  // without `IMAGE_AUTO_MULTIPLIER`.
  const Ref<IAssetIntegrator> integrator = BrisloGuiModule::AssetIntegrator();
  if (!integrator) return nullptr;
  AssetsManager::Bitmap found = integrator->getBitmapByID(name, false);
  if (!found) found = integrator->getBitmapByURL(name, false);
  return found ? BitmapTools::CreateScaledBitmap(*found, factor) : nullptr;
}

}  // namespace

// Returns a reference, so callers set the multiplier by assigning to it. The scale is part of an
// atlas's cache key, so later requests get newly cut pixels, while bitmaps handed out before keep
// their size.
double& AssetsManager::IMAGE_AUTO_MULTIPLIER() { return state().multiplier; }

AssetsManager::Atlas AssetsManager::createSpriteAtlas(const QString& name, const SpriteSheet& sheet,
                                                      const platform::Xml& descriptor,
                                                      bool setAsDefault, const QString& url) {
  BrisloGuiModule::validateInitialization();
  if (name.isEmpty()) {
    BrisloGuiModule::logger().exception(
        "a name must be given to the sprite sheet in order to use it", kClass);
  }
  // One of the two is enough: with only a URL, the atlas downloads its sheet when pictures are
  // requested.
  if (!sheet && url.isEmpty()) {
    BrisloGuiModule::logger().exception("spriteBitmap and bitmapURL can't both be null", kClass);
  }
  if (descriptor.name().isEmpty())
    BrisloGuiModule::logger().exception("spriteXML can't be null", kClass);
  // The warning doesn't end the call; the new atlas takes over the name.
  if (state().atlases.contains(name)) {
    BrisloGuiModule::logger().warn(
        "A sprite atlas named '" + name + "' already exists! overwriting a new one.", kClass);
  }
  const Atlas atlas = make<BitmapAtlas>(sheet, descriptor, url);
  atlas->AtlasName = name;
  state().atlases.insert(name, atlas);
  // A later atlas replaces the entry of an earlier one. If `a` and then `b` are created with a
  // picture `icon`, the index leads to `b`.
  for (const QString& picture : atlas->getSubtextures()) {
    state().byPicture.insert(picture, platform::Weak<BitmapAtlas>(atlas));
  }
  // True for the first atlas, and also when the default one has been deleted, since its name is
  // then no longer registered.
  if (!state().atlases.contains(state().defaultAtlas)) {
    BrisloGuiModule::logger().info("Setting atlas named '" + name + "' as the default atlas.");
    state().defaultAtlas = name;
  }
  // Must follow the insertion, because `setDefaultAtlasName` refuses names that are not
  // registered.
  if (setAsDefault) setDefaultAtlasName(name);
  return atlas;
}

void AssetsManager::deleteSpriteAtlas(const QString& name) {
  // An unknown name gives null and does nothing. Entries in `byPicture` stay behind, and
  // `getBitmapAtlasByTexture` copes with them.
  if (const Atlas atlas = state().atlases.take(name)) atlas->destroy();
}

AssetsManager::Atlas AssetsManager::getBitmapAtlasByTexture(const QString& imageName) {
  const Atlas atlas = state().byPicture.value(imageName).hold();
  // A destroyed atlas may still be held elsewhere, so that its weak reference works. Destroying
  // clears its pictures, and `hasBitmap` then rules it out.
  return atlas && atlas->hasBitmap(imageName) ? atlas : nullptr;
}

AssetsManager::Bitmap AssetsManager::getBitmapByName(const QString& imageName) {
  const Atlas atlas = getBitmapAtlasByTexture(imageName);
  // Passing the atlas's name makes `getImg` use this atlas instead of the default one, with the
  // factor and padding of the settings.
  return atlas ? getImg(imageName, atlas->AtlasName) : nullptr;
}

AssetsManager::Atlas AssetsManager::getBitmapAtlas(const QString& name) {
  return state().atlases.value(name);
}

void AssetsManager::setDefaultAtlasName(const QString& name) {
  BrisloGuiModule::validateInitialization();
  // For an unknown name, the previous default stays in force.
  if (!state().atlases.contains(name)) {
    return BrisloGuiModule::logger().warn(
        "atlas named " + name + " does not exists! the default atlas name was not replaced!",
        kClass);
  }
  BrisloGuiModule::logger().info("Setting default atlas to '" + name + "'.");
  state().defaultAtlas = name;
}

void AssetsManager::purge() {
  BrisloGuiModule::validateInitialization();
  // Affects only pixels marked with `autoDispose`. The atlases stay registered and cut such
  // pictures again on request.
  for (const Atlas& atlas : state().atlases) atlas->disposeAllBitmaps();
}

AssetsManager::Bitmap AssetsManager::getImg(const QString& name, const QString& atlas,
                                            double factor, bool autoDispose, std::uint32_t xPadding,
                                            std::uint32_t yPadding, const Bounds& bounds) {
  BrisloGuiModule::validateInitialization();
  const Settings& settings = GuiModuleSettings::get();
  const QString from = nameOf(atlas);
  const double scale = factorOf(factor);
  Bitmap found;
  // Once the atlas is registered, the integrator is not asked, even if the atlas lacks the
  // picture; `getBitmap` throws then.
  if (const Atlas registered = getBitmapAtlas(from)) {
    // With a multiplier of 1.5 and a factor of 2, the atlas receives 3, which it multiplies by the
    // scale in its own descriptor.
    found = registered->getBitmap(name, autoDispose, IMAGE_AUTO_MULTIPLIER() * scale,
                                  paddingOf(xPadding, settings.SPRITE_ATLAS_DEF_X_PADDING),
                                  paddingOf(yPadding, settings.SPRITE_ATLAS_DEF_Y_PADDING), bounds);
  } else {
    found = fromIntegrator(name, scale);
  }
  // Only the integrator's branch can lead here with null, as `getBitmap` either returns a new
  // bitmap or throws.
  if (!found) {
    BrisloGuiModule::logger().fatal("Cant locate image with id '" + name +
                                        "' in AssetsIntegrator and in atlas named '" + from + "'",
                                    kClass);
  } else if (settings.USE_MEMORY_TRACKER) {
    utils::MemoryTracker::track(found, name);
  }
  return found;
}

Ref<gui::GuiBitmap> AssetsManager::getGuiImg(const QString& name, const QString& atlas,
                                             double factor, bool /*autoDispose*/,
                                             std::uint32_t xPadding, std::uint32_t yPadding,
                                             const Bounds& bounds) {
  // Looks only in the atlas, so a picture known just to the integrator gives null here, although
  // `getImg` would find it.
  if (!hasBitmap(name, atlas)) return nullptr;
  // The atlas name, factor and padding are passed on unresolved, with `kDefault` still in place.
  return make<gui::GuiBitmap>(name, atlas, factor, xPadding, yPadding, QString(), nullptr, bounds);
}

bool AssetsManager::hasBitmap(const QString& name, const QString& atlas) {
  const Atlas registered = getBitmapAtlas(nameOf(atlas));
  return registered && registered->hasBitmap(name);
}

AssetsManager::Bitmap AssetsManager::getImgFromLibrary(const QString& className, double factor) {
  const Ref<platform::DisplayObject> object =
      platform::as<platform::DisplayObject>(platform::create(className));
  if (!object) {
    throw platform::Error("Class named '" + className +
                          "' was not found. Can't create bitmap from a null class.");
  }
  // Scaled by the factor alone; `IMAGE_AUTO_MULTIPLIER` applies to atlas pictures and
  // `setAssetToCorrectSize`.
  return BitmapTools::CreateScaledBitmap(*object, factorOf(factor));
}

std::optional<QList<BitmapDataDesc>> AssetsManager::getAnimationSequenceDesc(const QString& prefix,
                                                                             const QString& atlas,
                                                                             bool autoDispose,
                                                                             double factor) {
  const Atlas registered = getBitmapAtlas(nameOf(atlas));
  if (!registered) {
    BrisloGuiModule::logger().fatal("Sprite atlas named '" + nameOf(atlas) + "' does not exists!",
                                    kClass);
    // Tells a missing atlas from a prefix that matches nothing, which gives an empty list.
    return std::nullopt;
  }
  return registered->bitmapSequenceDesc(prefix, autoDispose,
                                        IMAGE_AUTO_MULTIPLIER() * factorOf(factor));
}

QList<Ref<platform::Pixels>> AssetsManager::getAnimationSequence(const QString& prefix,
                                                                 const QString& atlas,
                                                                 bool autoDispose, double factor) {
  QList<Ref<platform::Pixels>> pixels;
  const auto sequence = getAnimationSequenceDesc(prefix, atlas, autoDispose, factor);
  // A missing atlas becomes an empty list here, so callers of this method can't tell it from a
  // prefix without matches.
  for (const BitmapDataDesc& picture : sequence.value_or(QList<BitmapDataDesc>())) {
    pixels += picture.bitmapdata;
  }
  return pixels;
}

void AssetsManager::setAssetToCorrectSize(platform::DisplayObject& object, double factor) {
  BrisloGuiModule::validateInitialization();
  // Sets the scale instead of multiplying the present one, so repeated calls don't add up.
  object.setScale(IMAGE_AUTO_MULTIPLIER() * factorOf(factor));
}

AssetsManager::Bitmap AssetsManager::getResizedBitmap(const platform::DisplayObject& object) {
  BrisloGuiModule::validateInitialization();
  return BitmapTools::CreateScaledBitmap(object, GuiModuleSettings::SCALING_FACTOR());
}

}  // namespace kit::guiModule::textures
