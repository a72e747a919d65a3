/*
 * Drives a two-state button whose layer holds one of two pictures. A pointer click passes the
 * checks in onLayerClick() and reaches doClick(), which flips the state or hands over to the group
 * hook. show() changes state and picture together, and turn() adds the callback of the new state.
 */
#include "kit/guiModule/gui/buttons/GuiOnOffButton.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/guiModule/BrisloGuiModule.h"

namespace kit::guiModule::gui {

using analyticsSolutions::AnalyticsEnum;
using platform::callback;

namespace {

const GuiOnOffButton::Visual& checked(const GuiOnOffButton::Visual& visual, const QString& name) {
  if (!visual) {
    BrisloGuiModule::logger().exception("GuiOnOffButton " + name + " must be non-null!",
                                        "GuiOnOffButton");
  }
  return visual;
}

const QString& checked(const QString& id, const GuiOnOffButton::Visual& onGui,
                       const GuiOnOffButton::Visual& offGui) {
  checked(onGui, "onGui");
  checked(offGui, "offGui function");
  return id;
}

}  // namespace

GuiOnOffButton::GuiOnOffButton(const Visual& onGui, const Visual& offGui,
                               const platform::Callback& onClick,
                               const platform::Callback& offClick, const QString& id, bool isOn,
                               bool useEnableMouse, const platform::Callback& checkCanClick)
    : GuiGeneralButton(checked(id, onGui, offGui)),
      onGui_(onGui),
      offGui_(offGui),
      layer_(platform::make<platform::Container>()),
      onClick_(onClick),
      offClick_(offClick),
      canClick_(checkCanClick),
      on_(isOn),
      obeysMouseSwitch_(useEnableMouse) {
  setHandCursor(true);
  addChild(layer_);
  // This is show() and not turn(), so construction calls neither callback.
  show(isOn);
  layer_->addEventListener("click", callback(this, &GuiOnOffButton::onLayerClick));
}

void GuiOnOffButton::show(bool on) {
  on_ = on;
  layer_->removeChildren();
  layer_->addChild(on ? onGui_ : offGui_);
}

void GuiOnOffButton::turn(bool on) {
  // The state changes first, so the callback already sees the new isOn().
  show(on);
  (on ? onClick_ : offClick_)();
}

void GuiOnOffButton::onLayerClick() {
  if (!enabled_ || (obeysMouseSwitch_ && !GuiModuleSettings::get().ENABLE_MOUSE)) return;
  // Without a check, clicks are allowed. simulateClick() goes straight to doClick() and skips
  // these tests.
  if (canClick_ && !canClick_().toFlag()) return;
  doClick();
}

void GuiOnOffButton::doClick() {
  const bool tracked = trackButton();
  // Tracking is off during the base call so that the engines get ON or OFF from below instead of
  // CLICK. The flow log and the sound are not affected.
  setTrackButton(false);
  GuiGeneralButton::doClick();
  setTrackButton(tracked);
  // The hook receives a button that is still off. Unless the hook turns it on, it stays off, and
  // no state is reported here.
  if (!on_ && turnAllOff_) {
    turnAllOff_(platform::Ref<GuiOnOffButton>(this));
    return;
  }
  setIsOn(!on_);
  // on_ is read after the flip: a click on a button that is on runs offClick_ and reports OFF.
  reportState(on_ ? AnalyticsEnum::ON : AnalyticsEnum::OFF);
}

void GuiOnOffButton::setContentOn(const Visual& visual) {
  onGui_ = checked(visual, "onGui");
  show(on_);
}

void GuiOnOffButton::setContentOff(const Visual& visual) {
  offGui_ = checked(visual, "offGui function");
  show(on_);
}

void GuiOnOffButton::destroy() {
  GuiGeneralButton::destroy();
  layer_->removeEventListener("click", callback(this, &GuiOnOffButton::onLayerClick));
  layer_->removeChildren();
  onClick_ = offClick_ = canClick_ = turnAllOff_ = nullptr;
}

}  // namespace kit::guiModule::gui
