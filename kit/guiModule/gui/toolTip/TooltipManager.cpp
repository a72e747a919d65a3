/*
 * Remembers the element whose tooltip was submitted last and closes that tooltip before accepting
 * another.
 */
#include "kit/guiModule/gui/toolTip/TooltipManager.h"

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/PerRun.h"

namespace kit::guiModule::gui {

using platform::Ref;

TooltipManager& TooltipManager::Instance() {
  static platform::PerRun<Ref<TooltipManager>> instance;
  if (!*instance) *instance = platform::make<TooltipManager>();
  return **instance;
}

void TooltipManager::submitCurrentTooltip(platform::Object* carrier) {
  closeTooltips();
  carrier_ = carrier;
}

void TooltipManager::closeTooltips() {
  // Holding the carrier keeps it alive during the call. If it is already gone, the cast yields
  // null and nothing happens.
  const Ref<platform::Object> present = carrier_.hold();
  if (ITooltip* tooltip = dynamic_cast<ITooltip*>(present.get())) tooltip->closeTooltip();
}

}  // namespace kit::guiModule::gui
