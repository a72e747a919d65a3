#pragma once

#include "kit/guiModule/gpuLayer/events/MouseEventStr.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace kit::guiModule::gpuLayer {

// Turns pointer events of an element into touch events. A touch lasts from the press to the
// release, even outside the element, which gets no "mouse_out" before that.
class StrInteractiveObject : public platform::Object {
 public:
  // The element owns this object.
  explicit StrInteractiveObject(gui::GuiElement& element);

 private:
  void onOver() {
    if (!held_) tell(MouseEventStr::MOUSE_OVER);
  }
  void onHover(platform::Event& event);
  void onDown();
  void onHeldMove() { tell(MouseEventStr::MOUSE_MOVE); }
  void onUp();
  void onOut();
  void tell(const QString& type);
  void hold(bool held);
  bool isUnderPointer() const;

  gui::GuiElement& element_;
  bool held_ = false;
  // Whether there was a press since the last "mouse_out".
  bool wasPressed_ = false;
};

}  // namespace kit::guiModule::gpuLayer
