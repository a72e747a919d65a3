#pragma once

#include "kit/guiModule/screens/GuiBasicScreen.h"
#include "kit/guiModule/screens/ScreenManagerCore.h"

namespace kit::guiModule::screens {

// The screens of the display list. Made when it is first asked for.
class ScreenManager : public ScreenManagerCore {
  // Only the manager can make one, and so only one manager.
  struct LKR {};

 public:
  explicit ScreenManager(LKR) {}
  static ScreenManager& Instance();
  // Whether there is one; makes none.
  static bool isSupported() { return managerOf(DISPLAY_LIST) != nullptr; }
  // Of whichever manager there is; empty without one.
  static QString globalCurrentScreenID();

 protected:
  platform::Ref<ITransition> transitionFor(const platform::Value& transition) const override {
    return ITransitionFactory::transition(transition);
  }
  platform::Ref<gui::GuiTextQuick> makeLabel(std::uint32_t size, std::uint32_t color,
                                             const QString& font) const override {
    return platform::make<gui::GuiTextQuick>(QString(), size, color, font);
  }
  bool groundsPopups() const override { return true; }
};

}  // namespace kit::guiModule::screens
