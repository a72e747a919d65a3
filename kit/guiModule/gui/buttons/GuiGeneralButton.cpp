/*
 * Turns a click or double click into its side effects. Both entry points meet in act(), which
 * writes to the flow log, reports to the analytics engines and then plays the sound. Derived
 * buttons call these methods as one step of their own click handling.
 */
#include "kit/guiModule/gui/buttons/GuiGeneralButton.h"

#include "kit/analyticsSolutions/Analytics.h"
#include "kit/utils/GeometricTools.h"

namespace kit::guiModule::gui {

using analyticsSolutions::Analytics;
using analyticsSolutions::AnalyticsEnum;
using platform::callback;
using utils::GeometricTools;

GuiGeneralButton::GuiGeneralButton(const QString& id)
    : GuiElement(id), track_(GuiModuleSettings::get().GOOGLE_ANALYTICS_TRACK_BUTTONS) {}

void GuiGeneralButton::doClick() { act(AnalyticsEnum::CLICK); }
void GuiGeneralButton::doDoubleClick() { act(AnalyticsEnum::DOUBLE_CLICK); }

void GuiGeneralButton::act(const QString& state) {
  analyticsSolutions::FlowLogger::click(id(), state, GeometricTools::getStageX(*this),
                                        GeometricTools::getStageY(*this),
                                        Analytics::engines().screenId());
  reportState(state);
  sound_.play();
}

void GuiGeneralButton::reportState(const QString& state) {
  // The switch covers the two engines below, not the flow log written in act().
  if (!track_) return;
  // The first argument is CLICK for double clicks too; state tells them apart.
  if (Analytics::isReady()) Analytics::trackEvent(AnalyticsEnum::CLICK, state, id());
  if (const auto engine = Analytics::brisloAnalytics()) {
    engine->click(id(), state, GeometricTools::getStageX(*this), GeometricTools::getStageY(*this),
                  Analytics::engines().screenId());
  }
}

void GuiGeneralButton::setOnHover(const platform::Callback& hover) {
  hover_ = hover;
  addEventListener("pointerOver", callback(this, &GuiGeneralButton::onPointerOver));
}

void GuiGeneralButton::destroy() {
  GuiElement::destroy();
  hover_ = nullptr;
}

}  // namespace kit::guiModule::gui
