/*
 * Remembers where the pointer was at the last press on the stage and, when asked, compares that
 * point with where the pointer is now. `init` registers the press callback that keeps the point up
 * to date, and the two queries only read it. All of them share one state object, whose `started`
 * flag makes both queries answer false until `init` has run.
 */
#include "kit/guiModule/gui/stageEvents/DraggingParsers.h"

#include <cmath>

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"
#include "kit/utils/GeometricTools.h"
#include "platform/PerRun.h"

namespace kit::guiModule::gui {

namespace {

struct State : platform::Object {
  void press() { pressedAt = GuiModuleSettings::STAGE_REF()->pointer(); }

  bool started = false;
  QPointF pressedAt;
};

State& state() {
  static platform::PerRun<platform::Ref<State>> instance;
  if (!*instance) *instance = platform::make<State>();
  return **instance;
}

}  // namespace

void DraggingParsers::init() {
  if (std::exchange(state().started, true)) return;
  state().pressedAt = QPointF();
  StageEventsManager::registerStageDown(platform::callback(&state(), &State::press));
}

bool DraggingParsers::IsDragged() {
  if (!state().started) return false;
  const double radius = GuiModuleSettings::get().MOUSE_DELTA_MAX_FOR_CLICK;
  // Compares squared distances, rounded down. With a limit of 5, a squared distance of 25.9
  // becomes 25 and is still a click, while 26 is a drag.
  return std::floor(utils::GeometricTools::DistanceSqure(
             state().pressedAt, GuiModuleSettings::STAGE_REF()->pointer())) > radius * radius;
}

bool DraggingParsers::IsSideDragged() {
  if (!state().started) {
    BrisloGuiModule::logger().warn("side dragging not initiated", "DraggingParsers");
    return false;
  }
  const Settings& settings = GuiModuleSettings::get();
  const QPointF way = GuiModuleSettings::STAGE_REF()->pointer() - state().pressedAt;
  return std::floor(std::abs(way.x())) > settings.MOUSE_DELTA_X_MIN_FOR_SIDE_DRAG &&
         std::floor(std::abs(way.y())) < settings.MOUSE_DELTA_Y_MAX_FOR_SIDE_DRAG;
}

void DraggingParsers::disableDraggingDetection() {
  // Clears the flag and unregisters only if detection was running, so repeated calls do nothing.
  if (!std::exchange(state().started, false)) return;
  StageEventsManager::unregisterStageDown(platform::callback(&state(), &State::press));
}

}  // namespace kit::guiModule::gui
