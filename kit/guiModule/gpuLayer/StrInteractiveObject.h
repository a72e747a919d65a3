#pragma once

#include "kit/guiModule/gpuLayer/events/MouseEventStr.h"
#include "kit/guiModule/gui/GuiElement.h"

namespace kit::guiModule::gpuLayer {

// Makes touches of what the pointer does to an element. A press holds the touch until its release,
// also outside, and the element hears of no "mouse_out" before.
class StrInteractiveObject : public platform::Object {
 public:
  // Belongs to the element.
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
  // Since the last "mouse_out".
  bool wasPressed_ = false;
};

}  // namespace kit::guiModule::gpuLayer
