/*
 * Wraps an editable platform text field in an element, with an optional rounded box behind it. The
 * constructor settles size, colour and font from its arguments or the settings, and `redraw` then
 * writes the stored values into the field. Setters that affect the layout call `redraw`, while
 * size and colour only renew the format. Focus changes repaint the box and are sent on as events
 * of this element.
 */
#include "kit/guiModule/gui/text/GuiInputText.h"

#include <cmath>

namespace kit::guiModule::gui {

using platform::callback;
using platform::make;

GuiInputText::GuiInputText(double textFieldWidth, std::uint32_t fSize, std::uint32_t fColor,
                           const QString& fName, bool showBorder,
                           const GuiTextBoarderDesc& borderDesc, const QString& id,
                           double borderHeight)
    : GuiElement(id),
      field_(make<platform::TextField>()),
      background_(make<platform::Container>()),
      textLayer_(make<platform::Container>()),
      designSize_(fSize),
      colours_(borderDesc),
      showsBackground_(showBorder),
      sideMargin_(showBorder ? ScalingFactors::getScaleNum(25) : 0),
      fieldWidth_(ScalingFactors::getScaleNum(textFieldWidth) - sideMargin_),
      fieldHeight_(borderHeight) {
  const Settings& settings = GuiModuleSettings::get();
  fontSize_ =
      ScalingFactors::getScaleNum(fSize == Settings::kDefault ? settings.TEXT_SIZE : fSize) + 1;
  color_ = fColor == Settings::kDefault ? settings.TEXT_COLOR : fColor;
  font_ = fName.isEmpty() ? settings.TEXT_FONT : fName;
  field_->addEventListener("focusIn", callback(this, &GuiInputText::onFocusIn));
  field_->addEventListener("focusOut", callback(this, &GuiInputText::onFocusOut));
  // The background goes in first so that it lies beneath the text.
  addChild(background_);
  addChild(textLayer_);
  // An override in a derived class cannot run during this constructor, so the call names the
  // version that is used.
  GuiInputText::redraw();
}

platform::TextFormat GuiInputText::format() const {
  platform::TextFormat format{font_, fontSize_, color_, {}, {}, {}};
  // The alignment stays unset until one is chosen, so no empty string is passed on as an
  // alignment.
  if (!align_.isEmpty()) format.align = align_;
  return format;
}

void GuiInputText::redraw() {
  background_->graphics().clear();
  field_->setEmbeddedFonts(true);
  field_->setDefaultFormat(format());
  field_->setWidth(fieldWidth_);
  field_->setInput(true);
  field_->setMultiline(multiline_);
  field_->setWordWrap(multiline_);
  // Set after the format, width and wrapping, because the height below may be measured from the
  // laid-out text.
  field_->setText(text_);
  // Unless a height was given, the field has room for at least one line of the font.
  field_->setHeight(std::isnan(fieldHeight_) ? std::max(fontSize_, field_->textHeight()) + 4
                                             : fieldHeight_);
  // The box must be drawn before the field is placed, as centring reads its measured size. A box
  // 150 wide around a field of 125 puts the field at x 12.5.
  if (showsBackground_) {
    drawBackground(false);
    field_->setX((background_->width() - fieldWidth_) / 2);
    field_->setY((background_->height() - field_->height()) / 2);
  }
  textLayer_->addChild(field_);
  if (debugMode()) redrawDebug();
}

void GuiInputText::drawBackground(bool focused) {
  platform::Graphics& graphics = background_->graphics();
  graphics.clear();
  if (focused) graphics.line(0.5, colours_.outlineColor, 0.7, true);
  graphics.fill(focused ? colours_.focusBorderColor : colours_.regularBorderColor,
                focused ? 0.9 : 1);
  // Without a given height the box follows the font. If the font size is 21 and 13 scales to 13,
  // the box is 34 high, and a field at its minimum height of 25 sits 4.5 below the top.
  const double height =
      std::isnan(fieldHeight_) ? fontSize_ + ScalingFactors::getScaleNum(13) : fieldHeight_;
  graphics.roundRect(0, 0, fieldWidth_ + sideMargin_, height, ScalingFactors::getScaleNum(10));
}

void GuiInputText::onFocusIn(platform::Event& event) {
  if (showsBackground_) drawBackground(true);
  passOn(event);
}

void GuiInputText::onFocusOut(platform::Event& event) {
  if (showsBackground_) drawBackground(false);
  passOn(event);
}

// Sends the event again with this element as its target.
void GuiInputText::passOn(platform::Event& event) {
  // The original is stopped before the copy goes out, so that outer listeners do not get the same
  // focus change twice.
  event.stop();
  dispatchEvent(event.clone());
}

QString GuiInputText::text() const { return field_->text(); }
void GuiInputText::setText(const QString& text) {
  text_ = text;
  // Writes straight to the field without a redraw. The stored copy is what the next `redraw` puts
  // back.
  field_->setText(text);
}
void GuiInputText::setTextAlign(const QString& align) {
  // The exchange stores the new alignment and returns the old one, so only a real change causes a
  // redraw.
  if (std::exchange(align_, align) != align) redraw();
}
void GuiInputText::setWdt(double width) {
  fieldWidth_ = ScalingFactors::getScaleNum(width) - sideMargin_;
  redraw();
}
void GuiInputText::setSize(std::uint32_t size) {
  fontSize_ = ScalingFactors::getScaleNum(size);
  field_->setDefaultFormat(format());
}
void GuiInputText::setColor(std::uint32_t color) {
  color_ = color;
  field_->setDefaultFormat(format());
  // The default format does not restyle what is already in the field, so the colour is applied to
  // it separately. The other entries are left empty to keep the rest of its format.
  field_->applyFormat({{}, {}, color, {}, {}, {}});
}
void GuiInputText::setMultiline(bool multiline) {
  multiline_ = multiline;
  redraw();
}
void GuiInputText::setBackgroundColor(std::uint32_t color) {
  showsBackground_ = true;
  colours_.regularBorderColor = color;
  sideMargin_ = ScalingFactors::getScaleNum(25);
  drawBackground(false);
}
void GuiInputText::setResizeHeight(double height) {
  // `redraw` puts the stored text into the field, so the typed text is read first and written back
  // afterwards.
  const QString present = text();
  fieldHeight_ = height;
  redraw();
  field_->setText(present);
}

void GuiInputText::forceFocusIn() {
  platform::Stage* stage = GuiModuleSettings::STAGE_REF();
  stage->showKeyboard(true);
  stage->setFocus(field_.get());
}
void GuiInputText::clearforceFocusIn() { GuiModuleSettings::STAGE_REF()->setFocus(nullptr); }

void GuiInputText::destroy() {
  GuiElement::destroy();
  textLayer_->removeChildren();
}

}  // namespace kit::guiModule::gui
