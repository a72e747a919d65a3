/*
 * Gives the plain widgets their variants for the GPU layer. Each class wraps a `gui` class in
 * `OnGpuLayer` and passes its id through `idOr` on the way to the base; nearly all other behaviour
 * comes from the wrapped class. Clones are made through the constructors here, without the
 * source's id, and reuse its picture or frames.
 */
#pragma once

#include "kit/guiModule/gpuLayer/OnGpuLayer.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace kit::guiModule::gpuLayer {

using StrObserver = gui::GuiObserver;
using FrameEvent = gui::GuiFrameEvent;

class StrElement : public OnGpuLayer<gui::GuiElement> {
 public:
  explicit StrElement(const QString& id = {}) : OnGpuLayer(idOr(id)) {}
};

class StrBitmap : public OnGpuLayer<gui::GuiBitmap> {
 public:
  // The paddings stay at `kDefault`; this constructor offers no way to set them.
  explicit StrBitmap(const QString& bitmapName, const QString& atlasName = {},
                     double scalingFactor = kDefault, const QString& id = {})
      : OnGpuLayer(bitmapName, atlasName, scalingFactor, kDefault, kDefault, idOr(id)) {}
  // Shares the picture.
  explicit StrBitmap(const platform::Ref<platform::Bitmap>& image, const QString& id = {})
      : OnGpuLayer(QString(), QString(), kDefault, kDefault, kDefault, idOr(id), image) {}
  platform::Ref<platform::Object> clone() override { return platform::make<StrBitmap>(bitmap()); }
};

// Made of a sheet of the display list, whose builders serve both layers:
//
//   make<StrAnimationSheet>(*GuiAnimationSheet::fromSingleAtlas("chip", atlas))
class StrAnimationSheet : public OnGpuLayer<gui::GuiAnimationSheet> {
 public:
  explicit StrAnimationSheet(const gui::GuiAnimationSheet& sheet, const QString& id = {})
      : OnGpuLayer(sheet.frames(), withId(sheet.options(), idOr(id))) {}
  platform::Ref<platform::Object> clone() override {
    // The second argument selects the constructor above; with `*this` alone the copy constructor
    // would be chosen.
    return platform::make<StrAnimationSheet>(*this, QString());
  }

 private:
  // Takes a copy, so the options of the source sheet keep their id.
  static Options withId(Options options, const QString& id) {
    options.id = id;
    return options;
  }
};

// Asks the locale only for the text that it is made with.
class StrTextQuick : public OnGpuLayer<gui::GuiTextQuick> {
 public:
  explicit StrTextQuick(const QString& text = {}, std::uint32_t fSize = kDefault,
                        std::uint32_t fColor = kDefault, const QString& fName = {},
                        std::uint32_t strokeColor = kNoStroke, double strokeThickness = 1,
                        const QString& id = {})
      : OnGpuLayer(localised(text), fSize, fColor, fName, strokeColor, strokeThickness, idOr(id)) {}

 protected:
  // Returning the text as it is keeps later texts away from the locale; the constructor does the
  // first lookup itself.
  QString shownFor(const QString& text) const override { return text; }
};

}  // namespace kit::guiModule::gpuLayer
