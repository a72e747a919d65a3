#pragma once

#include "kit/guiModule/screens/ScreenCore.h"
#include "kit/guiModule/screens/transitions/ITransitionFactory.h"

namespace kit::guiModule::screens {

// A screen of the display list. `transition` is a name, an `ITransition` or absent.
class GuiBasicScreen : public ScreenCore {
 public:
  explicit GuiBasicScreen(const QString& id, const QString& type = ScreenType::SCREEN,
                          const platform::Value& transition = {})
      : ScreenCore(id, type, ITransitionFactory::transition(transition)) {}
};

}  // namespace kit::guiModule::screens
