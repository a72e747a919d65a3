#pragma once

#include "platform/Object.h"

namespace kit::guiModule::gui {

// Keeps at most one tooltip open.
class TooltipManager : public platform::Object {
 public:
  static TooltipManager& Instance();

  // Closes the tooltip that is open, and remembers the element whose tooltip opens now. `carrier`
  // must be an `ITooltip`.
  void submitCurrentTooltip(platform::Object* carrier);
  void closeTooltips();

 private:
  platform::Weak<platform::Object> carrier_;
};

}  // namespace kit::guiModule::gui
