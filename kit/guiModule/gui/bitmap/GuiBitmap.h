/*
 * Declares an element that holds one Bitmap child. Callers pick the source through the constructor
 * or a factory, then swap pixels or smoothing in place. After destroy() the accessors give null
 * and the setters do nothing.
 */
#pragma once

#include "kit/guiModule/gui/GuiElement.h"
#include "kit/guiModule/gui/bounds/Bounds.h"
#include "platform/Bitmap.h"

namespace kit::guiModule::gui {

// Shows one picture: from an atlas by name, or that of a bitmap, whose pixels it shares.
class GuiBitmap : public GuiElement, public IClonable {
 public:
  static constexpr std::uint32_t kDefault = Settings::kDefault;

  // A non-null bitmapName wins over bitmap. The scaling, padding and bounds arguments are used for
  // the atlas lookup only.
  explicit GuiBitmap(const QString& bitmapName, const QString& atlasName = {},
                     double scalingFactor = kDefault, std::uint32_t xPadding = kDefault,
                     std::uint32_t yPadding = kDefault, const QString& id = {},
                     const platform::Ref<platform::Bitmap>& bitmap = nullptr,
                     const std::optional<Bounds>& bounds = std::nullopt);
  static platform::Ref<GuiBitmap> fromBitmap(const platform::Ref<platform::Bitmap>& bitmap,
                                             const QString& id = {});
  static platform::Ref<GuiBitmap> fromImage(const platform::Ref<platform::Bitmap>& bitmap,
                                            const QString& id = {},
                                            double scalingFactor = kDefault);

  const platform::Ref<platform::Bitmap>& bitmap() const { return bitmap_; }
  platform::Ref<platform::Pixels> bitmapData() const;
  // Replaces the pixels inside the existing child, so bitmap() keeps returning the same object.
  void setBitmapData(const platform::Ref<platform::Pixels>& pixels);
  void setSmoothing(bool smoothing);
  void destroy() override;
  platform::Ref<platform::Object> clone() override;

 private:
  platform::Ref<platform::Bitmap> bitmap_;
};

}  // namespace kit::guiModule::gui
