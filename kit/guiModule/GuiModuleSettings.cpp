/*
 * Keeps the settings, the stage and the scaling factors in one state that the whole framework
 * shares. A factor of NaN means that it isn't known yet. Reading a factor goes through
 * SCALING_FACTOR(), which throws until setScalingFactor() has supplied a number; the factors of
 * the two axes are then worked out from the stored and the target size.
 */
#include "kit/guiModule/GuiModuleSettings.h"

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"
#include "platform/PerRun.h"

namespace kit::guiModule {

using platform::DisplayObject;
using platform::Ref;

namespace {

// The stage and the tutorial layers are held weakly: storing them here doesn't keep them alive,
// and they can turn null.
struct State {
  Settings settings;
  platform::Weak<platform::Stage> stage;
  double factor = std::nan("");
  double widthFactor = std::nan("");
  double heightFactor = std::nan("");
  platform::Weak<DisplayObject> tutorialWindow;
  platform::Weak<DisplayObject> tutorialUtilities;
};

State& state() {
  static platform::PerRun<State> instance;
  return *instance;
}

void showTutorialLayers(bool visible) {
  State& all = state();
  // The layers are switched as a pair; if one is unset or gone, the other stays as it is.
  if (!all.tutorialWindow || !all.tutorialUtilities) return;
  all.tutorialWindow->setVisible(visible);
  all.tutorialUtilities->setVisible(visible);
}

}  // namespace

Settings& GuiModuleSettings::get() { return state().settings; }
platform::Stage* GuiModuleSettings::STAGE_REF() { return state().stage.get(); }

void GuiModuleSettings::setStage(platform::Stage* stage) {
  // The order matters: the disposal runs while STAGE_REF() still gives the old stage, the reset
  // when it gives the new one.
  gui::StageEventsManager::disposePrevStageEvents();
  state().stage = stage;
  gui::StageEventsManager::resetStage();
}

double GuiModuleSettings::SCALING_FACTOR() {
  const double factor = state().factor;
  if (std::isnan(factor)) {
    BrisloGuiModule::validateInitialization();
    BrisloGuiModule::logger().exception("gui module not initiated!", "GuiModuleSettings");
  }
  return factor;
}

void GuiModuleSettings::setScalingFactor(double factor) {
  // NaN is unequal to every number, so the first factor also causes a reset.
  if (factor != state().factor) ScalingFactors::reset();
  state().factor = factor;
}

double GuiModuleSettings::W_SCALING_FACTOR() {
  // Called only for its check, which throws before the framework has started.
  SCALING_FACTOR();
  double& factor = state().widthFactor;
  if (std::isnan(factor))
    factor = static_cast<double>(get().STAGE_WIDTH) / get().STAGE_TARGET_WIDTH;
  return factor;
}

double GuiModuleSettings::H_SCALING_FACTOR() {
  SCALING_FACTOR();
  double& factor = state().heightFactor;
  if (std::isnan(factor)) {
    factor = static_cast<double>(get().STAGE_HEIGHT) / get().STAGE_TARGET_HEIGHT;
  }
  return factor;
}

void GuiModuleSettings::setTutorialLayers(const Ref<DisplayObject>& window,
                                          const Ref<DisplayObject>& utilities) {
  state().tutorialWindow = window;
  state().tutorialUtilities = utilities;
}
void GuiModuleSettings::disableTutorialLayer() { showTutorialLayers(false); }
void GuiModuleSettings::enableTutorialLayer() { showTutorialLayers(true); }

}  // namespace kit::guiModule
