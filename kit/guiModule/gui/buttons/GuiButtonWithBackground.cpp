/*
 * Runs a button whose face is a display object with a caption drawn over it as a bitmap. A pointer
 * click passes accepts() and then acts at once or, with double clicks enabled, waits on the timer
 * delay_ so that a double click can replace it. Simulated clicks take another path: they send the
 * event to listeners while simulating_ blocks the button's own handlers, then call the callback
 * directly.
 */
#include "kit/guiModule/gui/buttons/GuiButtonWithBackground.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/stageEvents/DraggingParsers.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/textures/DrawingTools.h"

namespace kit::guiModule::gui {

using platform::callback;
using platform::make;
using platform::Ref;

namespace {

// Checks the arguments before the base class registers the button.
const QString& checked(const QString& id, bool hasContent, bool hasClick) {
  log::Logger& logger = BrisloGuiModule::logger();
  if (!hasContent) {
    logger.exception("GuiButtonWithBackground content must be non-null!",
                     "GuiButtonWithBackground");
  }
  if (!hasClick) {
    logger.exception("GuiButtonWithBackground onClick function must be non-null!",
                     "GuiButtonWithBackground");
  }
  return id;
}

}  // namespace

GuiButtonWithBackground::GuiButtonWithBackground(const Ref<platform::DisplayObject>& Content,
                                                 const platform::Callback& onClick,
                                                 const QString& id, const QString& buttonText,
                                                 std::uint32_t textSize, std::uint32_t textColor,
                                                 const QString& textFont, std::uint32_t strokeColor,
                                                 int yDisplacementText, bool useEnableMouse)
    : GuiGeneralButton(checked(id, bool(Content), bool(onClick))),
      content_(Content),
      layer_(make<platform::Container>()),
      caption_(buttonText),
      size_(textSize == kDefault ? GuiModuleSettings::get().TEXT_SIZE : textSize),
      color_(textColor == kDefault ? GuiModuleSettings::get().TEXT_COLOR : textColor),
      font_(textFont.isEmpty() ? GuiModuleSettings::get().TEXT_FONT : textFont),
      strokeColor_(strokeColor),
      shift_(yDisplacementText),
      onClick_(onClick),
      obeysMouseSwitch_(useEnableMouse) {
  // draw() empties layer_ only, so other children of the button survive a redraw.
  addChild(layer_);
  draw();
  addEventListener("click", callback(this, &GuiButtonWithBackground::onMouseClick));
  setHandCursor(true);
}

void GuiButtonWithBackground::draw() {
  layer_->removeChildren();
  layer_->addChild(content_);
  if (caption_.isEmpty()) return;
  const auto label = make<GuiTextQuick>(caption_, size_, color_, font_, strokeColor_);
  const Ref<platform::Bitmap> picture = textures::DrawingTools::CreateBitmap(*label);
  label->destroy();
  layer_->addChild(picture);
  // Measured with the picture already in the layer. A 200 wide button and an 80 wide picture give
  // x 60.
  const double x = (width() - picture->width()) / 2;
  const double y = (height() - picture->height()) / 2 + shift_;
  picture->setX(x);
  picture->setY(y);
}

void GuiButtonWithBackground::setText(const QString& text) {
  caption_ = text;
  draw();
}

void GuiButtonWithBackground::setTextColor(std::uint32_t color) {
  // exchange() stores the new colour and hands back the old one, so an unchanged colour costs no
  // redraw.
  if (std::exchange(color_, color) != color) draw();
}

bool GuiButtonWithBackground::dragging() const {
  return dragSensitive_ && DraggingParsers::IsDragged();
}

bool GuiButtonWithBackground::accepts() const {
  if (simulating_ || !enabled_ || dragging()) return false;
  return !obeysMouseSwitch_ || GuiModuleSettings::get().ENABLE_MOUSE;
}

void GuiButtonWithBackground::onMouseClick() {
  if (!accepts()) return;
  if (!takesDoubleClick()) return doClick();
  // A further click restarts the wait, so clicks that follow each other within DOUBLE_CLICK_DELAY
  // end in one doClick() at most.
  platform::cancel(delay_);
  // The weak reference keeps a pending timer from extending the button's life.
  delay_ = platform::after(DOUBLE_CLICK_DELAY, callback([self = platform::Weak(this)] {
                             if (const auto button = self.hold()) button->doClick();
                           }));
}

void GuiButtonWithBackground::onDoubleClick() {
  // delay_ is 0 until a click has started a wait, so a double click before that is ignored.
  if (!accepts() || !delay_) return;
  platform::cancel(delay_);
  doDoubleClick();
}

void GuiButtonWithBackground::doClick() {
  // The callback may destroy the button, so the report and the sound come first.
  GuiGeneralButton::doClick();
  onClick_();
}

void GuiButtonWithBackground::doDoubleClick() {
  GuiGeneralButton::doDoubleClick();
  onDoubleClick_();
}

void GuiButtonWithBackground::simulateClick() { simulate("click", onClick_); }
void GuiButtonWithBackground::simulateDoubleClick() { simulate("doubleClick", onDoubleClick_); }

void GuiButtonWithBackground::simulate(const QString& type, platform::Callback act) {
  // Keeps the button alive in case a listener or act releases the last other reference.
  const Ref<GuiButtonWithBackground> self(this);
  simulating_ = true;
  // The event is placed at the centre: a 100 by 40 button sends local (50, 20), converted to stage
  // coordinates. doClick() is not called on this path, so the base class reports nothing and plays
  // no sound.
  dispatchEvent(
      make<platform::PointerEvent>(type, toStage({width() / 2, height() / 2}), false, 0, false));
  simulating_ = false;
  act();
}

void GuiButtonWithBackground::setEnableDoubleClick(bool enable) {
  setTakesDoubleClick(enable);
  setChildrenTakePointer(!enable);
  const platform::Callback listener = callback(this, &GuiButtonWithBackground::onDoubleClick);
  if (enable)
    addEventListener("doubleClick", listener);
  else
    removeEventListener("doubleClick", listener);
}

void GuiButtonWithBackground::destroy() {
  GuiGeneralButton::destroy();
  // A wait still running could otherwise reach doClick() after onClick_ has been cleared.
  platform::cancel(std::exchange(delay_, 0));
  layer_->removeChildren();
  onClick_ = onDoubleClick_ = nullptr;
}

}  // namespace kit::guiModule::gui
