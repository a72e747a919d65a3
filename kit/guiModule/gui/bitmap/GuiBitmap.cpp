/*
 * Wraps a picture in a GUI element. The constructor takes an atlas image when a name is given and
 * otherwise the supplied bitmap, then builds its own Bitmap around the same pixels and adds it as
 * a child. The factories and clone() reach that constructor with a null name. The other methods
 * act on bitmap_, which destroy() drops.
 */
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace kit::guiModule::gui {

using platform::Bitmap;
using platform::make;
using platform::Ref;

GuiBitmap::GuiBitmap(const QString& bitmapName, const QString& atlasName, double scalingFactor,
                     std::uint32_t xPadding, std::uint32_t yPadding, const QString& id,
                     const Ref<Bitmap>& bitmap, const std::optional<Bounds>& bounds)
    : GuiElement(id) {
  log::Logger& logger = BrisloGuiModule::logger();
  Ref<Bitmap> shown = bitmap;
  // The test is isNull() and not isEmpty(), so a name that is empty but not null still goes to the
  // atlas lookup.
  if (!bitmapName.isNull()) {
    shown = textures::AssetsManager::getImg(bitmapName, atlasName, scalingFactor, true, xPadding,
                                            yPadding, bounds);
  } else if (!bitmap) {
    logger.exception("No bitmap data supplied in GuiBitmap constructor.", "GuiBitmap");
  }
  if (!shown || !shown->pixels()) {
    logger.exception("Bitmap data supplied in GuiBitmap constructor was invalid.", "GuiBitmap");
  }
  // Smoothing starts from the settings, not from the bitmap that was passed in.
  bitmap_ = make<Bitmap>(shown->pixels(), GuiModuleSettings::get().USE_SMOOTHING);
  addChild(bitmap_);
}

Ref<GuiBitmap> GuiBitmap::fromBitmap(const Ref<Bitmap>& bitmap, const QString& id) {
  return make<GuiBitmap>(QString(), QString(), kDefault, kDefault, kDefault, id, bitmap);
}

Ref<GuiBitmap> GuiBitmap::fromImage(const Ref<Bitmap>& bitmap, const QString& id,
                                    double /*scalingFactor*/) {
  return fromBitmap(bitmap, id);
}

Ref<platform::Pixels> GuiBitmap::bitmapData() const {
  return bitmap_ ? bitmap_->pixels() : nullptr;
}
void GuiBitmap::setBitmapData(const Ref<platform::Pixels>& pixels) {
  if (bitmap_) bitmap_->setPixels(pixels);
}
void GuiBitmap::setSmoothing(bool smoothing) {
  if (bitmap_) bitmap_->setSmoothing(smoothing);
}

void GuiBitmap::destroy() {
  GuiElement::destroy();
  bitmap_.reset();
}

Ref<platform::Object> GuiBitmap::clone() {
  // After destroy() bitmapData() is null, so a destroyed element ends here. A clone shares the
  // pixels but gets an empty id.
  if (!bitmapData()) {
    throw platform::Error(
        "This item cant be cloned. Current GuiBitmap has been previously destroyed or does not "
        "contain any BitmapData object.");
  }
  return fromBitmap(bitmap_);
}

}  // namespace kit::guiModule::gui
