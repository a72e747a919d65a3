#pragma once

namespace kit::guiModule::gui {

// Whatever code may click.
class IClickable {
 public:
  virtual ~IClickable() = default;
  // Tells the click's listeners too, and acts once whatever the mouse switch says.
  virtual void simulateClick() = 0;
  virtual void doClick() = 0;
  virtual void simulateDoubleClick() = 0;
  virtual void doDoubleClick() = 0;
};

}  // namespace kit::guiModule::gui
