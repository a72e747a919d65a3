/*
 * Follows a touch on an element, from the pointer events to the `MouseEventStr` events that it
 * dispatches. A press sets the flags and adds stage listeners, so that moves and the release
 * arrive from outside the element too. The release removes these listeners, sends the up and click
 * events and, if the pointer has left meanwhile, the delayed exit. `isOver_`, `isPressed_` and
 * `clickStarted_` link the handlers.
 */
#include "kit/guiModule/gpuLayer/Touches.h"

#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"

namespace kit::guiModule::gpuLayer {

using gui::StageEventsManager;
using platform::callback;

Touches::Touches(gui::GuiElement& element) : element_(element) {
  element.addEventListener("mouseDown", callback(this, &Touches::onDown));
  element.addEventListener("mouseMove", callback(this, &Touches::hover));
  element.addEventListener("pointerOver", callback(this, &Touches::onOver));
  element.addEventListener("pointerOut", callback(this, &Touches::onOut));
}

void Touches::end() {
  // A touch may still be in progress, so the stage listeners go as well.
  StageEventsManager::unregisterStageMove(callback(this, &Touches::onMove));
  StageEventsManager::unregisterStageUp(callback(this, &Touches::onUp));
  element_.removeEventListener("mouseDown", callback(this, &Touches::onDown));
  element_.removeEventListener("mouseMove", callback(this, &Touches::hover));
  element_.removeEventListener("pointerOver", callback(this, &Touches::onOver));
  element_.removeEventListener("pointerOut", callback(this, &Touches::onOut));
}

void Touches::send(const QString& type, bool hasLocation) {
  if (!element_.hasEventListener(type)) return;
  const platform::Stage& stage = *GuiModuleSettings::STAGE_REF();
  // During a press the pointer may be outside the element, so the location can lie beyond its
  // bounds.
  const auto location =
      hasLocation ? std::optional(element_.fromStage(stage.pointer())) : std::nullopt;
  element_.dispatchEvent(platform::make<MouseEventStr>(type, location));
}

void Touches::hover() {
  if (!isPressed_) send(MouseEventStr::MOUSE_HOVER);
}

void Touches::onDown() {
  isPressed_ = clickStarted_ = true;
  StageEventsManager::registerStageMove(callback(this, &Touches::onMove));
  StageEventsManager::registerStageUp(callback(this, &Touches::onUp));
  send(MouseEventStr::MOUSE_DOWN);
}

void Touches::onMove() { send(MouseEventStr::MOUSE_MOVE); }

void Touches::onUp() {
  // Listeners may release this object or the element; both are needed until the last line.
  const platform::Ref<Touches> self(this);
  isPressed_ = false;
  StageEventsManager::unregisterStageMove(callback(this, &Touches::onMove));
  StageEventsManager::unregisterStageUp(callback(this, &Touches::onUp));
  const platform::Ref<gui::GuiElement> element(&element_);
  send(MouseEventStr::MOUSE_UP);
  if (clickStarted_) send(MouseEventStr::CLICK);
  // `onOut` sends nothing during a press, so the exit is made up for here.
  if (!isOver_) leave();
}

void Touches::onOut() {
  isOver_ = false;
  if (!isPressed_) leave();
}

void Touches::leave() {
  clickStarted_ = false;
  send(MouseEventStr::MOUSE_OUT, false);
}

}  // namespace kit::guiModule::gpuLayer
