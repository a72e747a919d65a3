/*
 * Delivers an event, in order of registration, to the observers that still exist.
 */
#include "kit/guiModule/gui/GuiObserver.h"

namespace kit::guiModule::gui {

void GuiObserver::notify(const QString& eventID, const platform::Value& params) {
  // Iterating over a copy lets a callback register or unregister observers without invalidating
  // the loop.
  const std::vector<Observer> present = observers_;
  for (const Observer& entry : present) {
    const platform::Ref<platform::Object> held = entry.object.hold();
    if (held) entry.observer->onNotify(eventID, params);
  }
}

void GuiObserver::unregisterObserver(const IObserver* observer) {
  std::erase_if(observers_, [&](const Observer& entry) { return entry.observer == observer; });
}

}  // namespace kit::guiModule::gui
