#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/EventDispatcher.h"

namespace kit::guiModule::gui {

// A dispatcher that can take all its listeners off.
class GuiEventDispatcher : public platform::EventDispatcher, public IDestroyable {
 public:
  using EventDispatcher::EventDispatcher;
  void destroy() override { removeEventListeners(); }
};

}  // namespace kit::guiModule::gui
