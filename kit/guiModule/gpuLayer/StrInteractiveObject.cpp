/*
 * Maps raw pointer events of an element to touch events and keeps a touch going beyond the
 * element's edge. A press starts a hold, which adds stage listeners for moves and the release. The
 * release drops them, sends the up and click events and then makes up for an exit that was held
 * back. `held_` and `wasPressed_` carry this state between the handlers.
 */
#include "kit/guiModule/gpuLayer/StrInteractiveObject.h"

#include "kit/guiModule/gui/stageEvents/StageEventsManager.h"
#include "platform/InputEvents.h"

namespace kit::guiModule::gpuLayer {

using gui::StageEventsManager;
using platform::callback;
using platform::make;
using platform::Ref;

StrInteractiveObject::StrInteractiveObject(gui::GuiElement& element) : element_(element) {
  element.addEventListener("pointerOver", callback(this, &StrInteractiveObject::onOver));
  element.addEventListener("mouseMove", callback(this, &StrInteractiveObject::onHover));
  element.addEventListener("mouseDown", callback(this, &StrInteractiveObject::onDown));
  element.addEventListener("mouseUp", callback(this, &StrInteractiveObject::onUp));
  element.addEventListener("pointerOut", callback(this, &StrInteractiveObject::onOut));
}

void StrInteractiveObject::tell(const QString& type) {
  // Spares making an event that has no listener.
  if (!element_.hasEventListener(type)) return;
  element_.dispatchEvent(make<MouseEventStr>(type, QPointF(element_.mouseX(), element_.mouseY())));
}

void StrInteractiveObject::hold(bool held) {
  held_ = held;
  const auto onMove = callback(this, &StrInteractiveObject::onHeldMove);
  const auto onRelease = callback(this, &StrInteractiveObject::onUp);
  if (held) {
    StageEventsManager::registerStageMove(onMove);
    StageEventsManager::registerStageUp(onRelease);
  } else {
    StageEventsManager::unregisterStageMove(onMove);
    StageEventsManager::unregisterStageUp(onRelease);
  }
}

void StrInteractiveObject::onHover(platform::Event& event) {
  const auto& move = static_cast<const platform::PointerEvent&>(event);
  // While pressed, the stage's moves are sent as `MOUSE_MOVE` instead.
  if (!move.buttonDown()) tell(MouseEventStr::MOUSE_HOVER);
}

void StrInteractiveObject::onDown() {
  hold(true);
  wasPressed_ = true;
  tell(MouseEventStr::MOUSE_DOWN);
}

// Listens to the element and, while it is held, to the stage. A release over the element reaches
// the element first. `hold` then removes the stage's listener, so that this runs only once.
void StrInteractiveObject::onUp() {
  // Keeps the element, and with it this object, alive if a listener lets go of it.
  const Ref<gui::GuiElement> element(&element_);
  // Must precede `onOut`, which returns early while `held_` is true.
  hold(false);
  tell(MouseEventStr::MOUSE_UP);
  if (wasPressed_) tell(MouseEventStr::CLICK);
  if (!isUnderPointer()) onOut();
}

void StrInteractiveObject::onOut() {
  if (held_) return;
  wasPressed_ = false;
  if (element_.hasEventListener(MouseEventStr::MOUSE_OUT)) {
    element_.dispatchEvent(make<MouseEventStr>(MouseEventStr::MOUSE_OUT, std::nullopt));
  }
}

bool StrInteractiveObject::isUnderPointer() const {
  platform::Stage* stage = element_.stage();
  // Without a stage the answer is false, so a release then also ends in `onOut`.
  return stage && element_.hasChild(stage->objectUnder(stage->pointer()));
}

}  // namespace kit::guiModule::gpuLayer
