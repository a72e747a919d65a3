#pragma once

namespace kit::guiModule::gui {

// Something that code can click.
class IClickable {
 public:
  virtual ~IClickable() = default;
  // Works even while `ENABLE_MOUSE` is off.
  virtual void simulateClick() = 0;
  virtual void doClick() = 0;
  virtual void simulateDoubleClick() = 0;
  virtual void doDoubleClick() = 0;
};

}  // namespace kit::guiModule::gui
