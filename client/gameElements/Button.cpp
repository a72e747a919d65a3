/*
 * Makes a view a single pointer target and switches its look and its pointer handling together.
 */
#include "client/gameElements/Button.h"

#include "client/common/Names.h"

namespace der2::gameElements {

Button::Button(const Ref<platform::DisplayObject>& view) : DisplayObjectWrapper(view) {
  view->setHandCursor(true);
  if (auto* container = as<platform::Container>(view.get())) {
    // Events then land on the view itself, even over a picture or text inside it.
    container->setChildrenTakePointer(false);
  }
  turnMouseEventsRedispatchOn();
}

void EnablableButton::setEnabled(bool enabled) {
  if (auto* frames = dynamic_cast<platform::FrameView*>(viewComponent())) {
    frames->selectFrame(enabled ? defaultFrame() : disabledFrame());
  }
  viewComponent()->setTakesPointer(enabled);
}

}  // namespace der2::gameElements
