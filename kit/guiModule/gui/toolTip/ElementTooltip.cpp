/*
 * Shows a picture of the tooltip's text near the pointer while it is over one element. `setText`
 * draws the picture and attaches the pointer listeners, `onOver` starts the delay, and `open` puts
 * the picture on the stage. From then on `follow` moves it with the pointer until `close`.
 */
#include "kit/guiModule/gui/toolTip/ElementTooltip.h"

#include "kit/guiModule/gui/GuiElement.h"
#include "kit/guiModule/gui/toolTip/TooltipFactory.h"
#include "kit/guiModule/gui/toolTip/TooltipManager.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gui {

using platform::callback;

ElementTooltip::ElementTooltip(GuiElement& element, bool waitsForRest)
    : element_(element), waitsForRest_(waitsForRest), margin_(ScalingFactors::getScaleNum(10)) {}

ElementTooltip::~ElementTooltip() { takeOffStage(); }

void ElementTooltip::setText(const QString& text) {
  if (text.isEmpty()) {
    element_.removeEventListener("pointerOver", callback(this, &ElementTooltip::onOver));
    element_.removeEventListener("mouseMove", callback(this, &ElementTooltip::onOver));
    element_.removeEventListener("mouseDown", callback(this, &ElementTooltip::onOut));
    element_.removeEventListener("pointerOut", callback(this, &ElementTooltip::onOut));
    return;
  }
  // The old picture must leave the stage before `picture_` is replaced, since `takeOffStage` knows
  // only the current one. An unchanged text keeps its picture.
  if (text != text_) {
    close();
    text_ = text;
    picture_ = TooltipFactory::drawTooltip(text);
  }
  element_.addEventListener("pointerOver", callback(this, &ElementTooltip::onOver));
  if (waitsForRest_) {
    element_.addEventListener("mouseMove", callback(this, &ElementTooltip::onOver));
    element_.addEventListener("mouseDown", callback(this, &ElementTooltip::onOut));
  }
  element_.addEventListener("pointerOut", callback(this, &ElementTooltip::onOut));
}

void ElementTooltip::onOver(platform::PointerEvent& event) {
  const Settings& settings = GuiModuleSettings::get();
  if (!settings.ENABLE_MOUSE) return;
  // Moves also arrive here when waiting for rest. They must not start a new delay during a press
  // or while the picture is already showing.
  if (waitsForRest_ && (event.buttonDown() || picture_->parent())) return;
  if (settings.TOOLTIPS_DELAY == 0) return open();
  // Leaves one pending timer at most. With a delay of 500, moves at 0 and 300 open the tooltip at
  // 800.
  platform::cancel(delay_);
  // The weak reference keeps the timer from extending the tooltip's life or calling it after its
  // destruction.
  delay_ = platform::after(settings.TOOLTIPS_DELAY, callback([self = platform::Weak(this)] {
                             if (const auto tooltip = self.hold()) tooltip->open();
                           }));
}

void ElementTooltip::onOut() {
  if (GuiModuleSettings::get().ENABLE_MOUSE) close();
}

void ElementTooltip::open() {
  // Comes first because the manager may still remember this same element, and closing its tooltip
  // later could undo the steps below.
  TooltipManager::Instance().submitCurrentTooltip(&element_);
  element_.addEventListener("mouseMove", callback(this, &ElementTooltip::follow));
  GuiModuleSettings::STAGE_REF()->addChild(picture_);
  follow();
}

void ElementTooltip::follow() {
  const QPointF pointer = GuiModuleSettings::STAGE_REF()->pointer();
  // Places the picture to the lower left of the pointer, but not beyond the left or top edge. With
  // a width of 80 and a margin of 10, a pointer at x 100 gives 10, and one at x 60 gives 0 instead
  // of -30.
  picture_->setX(std::max(platform::toInt(pointer.x() - picture_->width() - margin_), 0));
  picture_->setY(std::max(platform::toInt(pointer.y() + margin_), 0));
}

void ElementTooltip::close() {
  // Also stops a tooltip that is still waiting to open.
  platform::cancel(delay_);
  element_.removeEventListener("mouseMove", callback(this, &ElementTooltip::follow));
  takeOffStage();
}

void ElementTooltip::takeOffStage() {
  // The picture is null until a text is set, and has no parent while it is not shown.
  if (picture_ && picture_->parent()) picture_->parent()->removeChild(picture_);
}

}  // namespace kit::guiModule::gui
