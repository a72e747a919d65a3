/*
 * Renders a text in one of three forms: a picture with a stroke, a plain picture or a live text
 * field. `draw` fills the field, takes the caption from it and replaces the children with the form
 * that applies. A stroke colour takes precedence over `bitmapCaching_`. The setters that change
 * the look store their value through `change`, which draws again at once, so several changes in a
 * row cost several renderings.
 */
#include "kit/guiModule/gui/text/GuiTextQuick.h"

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/textures/DrawingTools.h"
#include "kit/locale/LocaleManager.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gui {

using platform::make;
using platform::Ref;

namespace {

std::uint32_t scaledSize(std::uint32_t design) {
  // The added 1 keeps the size above zero: a size that scales to 0 gives 1, and 27 gives 28.
  return static_cast<std::uint32_t>(ScalingFactors::getScaleNum(design)) + 1;
}

}  // namespace

GuiTextQuick::GuiTextQuick(const QString& txt, std::uint32_t fSize, std::uint32_t fColor,
                           const QString& fName, std::uint32_t strokeColor, double strokeThickness,
                           const QString& id, bool bitmapCaching, bool selectable)
    : GuiElement(id),
      designSize_(fSize),
      strokeColor_(strokeColor),
      glowSize_(platform::toUint(strokeThickness) + 1),
      text_(txt),
      bitmapCaching_(bitmapCaching),
      selectable_(selectable) {
  const Settings& settings = GuiModuleSettings::get();
  fontSize_ = scaledSize(fSize == kDefault ? settings.TEXT_SIZE : fSize);
  color_ = fColor == kDefault ? settings.TEXT_COLOR : fColor;
  font_ = fName.isEmpty() ? settings.TEXT_FONT : fName;
  // During construction this reaches the `localised` of this class, even if a derived class
  // overrides it.
  draw();
}

void GuiTextQuick::fillField() {
  // The plain picture form releases the field after drawing, so it may have to be made again here.
  if (!field_) field_ = make<platform::TextField>();
  platform::TextFormat format =
      format_.value_or(platform::TextFormat{font_, fontSize_, color_, {}, {}, {}});
  // Bold and alignment come from this element even when `format_` is set, and overwrite the values
  // in it.
  format.bold = bold_;
  format.align = alignment_;
  // NaN stands for no maximum width, so the text stays unwrapped and the field gets no fixed
  // width.
  const bool wraps = !std::isnan(maxWidth_);
  field_->setMultiline(wraps);
  field_->setWordWrap(wraps);
  if (wraps) field_->setWidth(maxWidth_);
  field_->setEmbeddedFonts(true);
  field_->setAutoSize("left");
  field_->setDefaultFormat(format);

  // With caching, an empty text is replaced by a space so that the picture is not made from an
  // empty field. `blank_` tells `draw` and `appendText` that this fill put the space there.
  blank_ = text_.isEmpty() && bitmapCaching_;
  if (blank_) text_ = " ";
  // HTML takes precedence over the plain text and is not translated.
  if (!html_.isEmpty()) return field_->setHtmlText(html_);
  field_->setText(localised(text_));
}

QString GuiTextQuick::localised(const QString& text) const {
  const locale::LocaleManager& locales = locale::LocaleManager::Instance();
  const QString alternative = locales.enable() ? locales.getAlternativeString(text) : QString();
  return alternative.isEmpty() ? text : alternative;
}

void GuiTextQuick::showStroked() {
  const double glow = glowSize_;
  field_->setFilters({platform::Glow{strokeColor_, 1, glow, glow, glow, 3}});
  try {
    const Ref<platform::Pixels> line =
        utils::BitmapTools::ReturnFilteredBitmap(*field_, 4 * glow)->pixels();
    const Ref<platform::Bitmap> picture = utils::BitmapTools::trim(line);
    // With a glow of 2 the bitmap is requested with 8 as its second argument, and a visible box
    // that starts at y 11 gives 11 - 4 = 7.
    cutAbove_ = line->visibleBox().y() - 2 * glow;
    // The trimmed bitmap can come back without pixels, and then nothing is added.
    if (picture->pixels()) addChild(picture);
  } catch (const platform::Error&) {
    // A text that is too long for a picture is not shown, with or without a stroke.
  }
  // Runs after a caught error as well, so the field that `textField` returns does not keep the
  // glow.
  field_->setFilters({});
}

void GuiTextQuick::draw() {
  fillField();
  // Read before the field may be released below. The space that stands in for an empty text does
  // not reach the caption.
  setCaption(blank_ ? QString() : field_->text());
  removeChildren();
  if (strokeColor_ != kNoStroke) {
    showStroked();
  } else if (bitmapCaching_) {
    addChild(textures::DrawingTools::CreateBitmap(*field_));
    // The picture is finished, so the field is no longer needed until the next `fillField`.
    field_.reset();
  } else {
    addChild(field_);
  }
  if (debugMode()) redrawDebug();
}

void GuiTextQuick::setText(const QString& text) {
  // The same text may have a new translation.
  const bool isSame = text == text_ && html_.isEmpty();
  if (isSame && !locale::LocaleManager::Instance().enable()) return;
  // Must be emptied before drawing, because `fillField` would otherwise show the old HTML instead
  // of the new text.
  html_.clear();
  change(text_, text);
}
// Drops the space that stands in for an empty text, so appending "ab" gives "ab" and not " ab".
void GuiTextQuick::appendText(const QString& text) { setText(blank_ ? text : text_ + text); }
void GuiTextQuick::setHtmlText(const QString& html) { change(html_, html); }
void GuiTextQuick::setTextFormat(const std::optional<platform::TextFormat>& format) {
  change(format_, format);
}

void GuiTextQuick::setTextSize(std::uint32_t size) {
  // Compares design sizes, because `fontSize_` is already scaled and raised by 1.
  if (size == designSize_) return;
  designSize_ = size;
  change(fontSize_, scaledSize(size));
}

void GuiTextQuick::setTextColor(std::uint32_t color) { change(color_, color); }
void GuiTextQuick::setTextFont(const QString& font) { change(font_, font); }
void GuiTextQuick::setBold(bool bold) { change(bold_, bold); }
void GuiTextQuick::setStrokeColor(std::uint32_t color) { change(strokeColor_, color); }
void GuiTextQuick::setStrokeThickness(std::uint32_t thickness) { change(glowSize_, thickness); }
void GuiTextQuick::setSelectable(bool selectable) { change(selectable_, selectable); }
void GuiTextQuick::setMaxWidth(double width) { change(maxWidth_, width); }
void GuiTextQuick::setBitmapCaching(bool caching) {
  if (caching != bitmapCaching_) change(bitmapCaching_, caching);
}

void GuiTextQuick::setTextAlignment(const QString& alignment) {
  if (alignment != ALIGN_LEFT && alignment != ALIGN_CENTER && alignment != ALIGN_RIGHT) {
    BrisloGuiModule::logger().exception("Value '" + alignment + "' illegal for textAlignment",
                                        "GuiTextQuick");
  }
  change(alignment_, alignment);
}

void GuiTextQuick::destroy() {
  GuiElement::destroy();
  field_.reset();
}

}  // namespace kit::guiModule::gui
