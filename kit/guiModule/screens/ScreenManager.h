#pragma once

#include "kit/guiModule/screens/GuiBasicScreen.h"
#include "kit/guiModule/screens/ScreenManagerCore.h"

namespace kit::guiModule::screens {

// Manages the screens of the display list. Created on first use.
class ScreenManager : public ScreenManagerCore {
  // The constructor requires this key, which only `Instance` can create.
  struct LKR {};

 public:
  explicit ScreenManager(LKR) {}
  static ScreenManager& Instance();
  // Whether the manager exists. Does not create it.
  static bool isSupported() { return managerOf(DISPLAY_LIST) != nullptr; }
  // The current screen of whichever manager exists; empty without one.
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
