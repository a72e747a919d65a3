#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/DisplayObjectWrapper.h"
#include "platform/FrameView.h"

namespace der2::gameElements {

// Turns a view into a button: shows the hand cursor over it and forwards its pointer events.
class Button : public devlib::display::DisplayObjectWrapper {
 public:
  explicit Button(const Ref<platform::DisplayObject>& view);
  void dispose() { tearDown(); }
};

// A button whose view shows frame 1, or frame 2 while the button is disabled.
class EnablableButton : public Button {
 public:
  using Button::Button;
  void setEnabled(bool enabled);

 protected:
  virtual int defaultFrame() const { return 1; }
  virtual int disabledFrame() const { return 2; }
};

}  // namespace der2::gameElements
