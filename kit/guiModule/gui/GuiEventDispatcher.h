#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/EventDispatcher.h"

namespace kit::guiModule::gui {

// An event dispatcher whose `destroy` removes all listeners.
class GuiEventDispatcher : public platform::EventDispatcher, public IDestroyable {
 public:
  using EventDispatcher::EventDispatcher;
  void destroy() override { removeEventListeners(); }
};

}  // namespace kit::guiModule::gui
